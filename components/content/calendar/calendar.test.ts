/*
 * Checks the earnings calendar on three levels: the function that builds the row of cells, the
 * full component fed with a bill in its record, and the simple one that asks the servers for its
 * sentence. The bills are put together from a few kinds of day and dated from 1 October 2026.
 * Where the day matters to a component, the test sets the clock before mounting it and then lets
 * time pass.
 */
import { afterEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { opened, pass, reported, sent, showAlone, shown } from '@/tools/checks/fixtures/feed'
import { TEXT } from '@/ui/theme/palette'
import { setServerClock } from '@/vrn-api/common/server-clock'
import { toBeijingTime } from '@/vrn-api/utils/dates'
import { buildEarningsCalendarCells } from './cells'
import Simple from './p-newuser-earnings-calendar-simple.vue'
import Calendar from './p-newuser-earnings-calendar.vue'
import type { ProfitBillDay } from './profit-bill'

const PLACED = { dpId: 9, opId: '71', qvsColumnData: { qvs_data: '{}' } }
const PAGE = expect.stringContaining('/h5/v6/pages/action/earnings-calendar/index')

/**
 * Without a profit_show_type the number is NaN, which counts as open.
 */
const OPEN = {}
const WEEKEND = { profit_show_type: 1, is_weekend: true }
/**
 * Also flagged as a weekend, to show that type 3 wins: the cell reads 节假日, not 周末.
 */
const HOLIDAY = { profit_show_type: 3, is_weekend: true }
const earns = (profit: number) => ({ has_profit: true, profit })
const first = (day: ProfitBillDay) => ({ ...day, first_profit_credited: true })
/**
 * Repeats one shared object, which `dated` then copies into a record for each day.
 */
const times = (count: number, day: ProfitBillDay) => Array<ProfitBillDay>(count).fill(day)

/** From Thursday, 1 October. */
const dated = (days: ProfitBillDay[]) =>
  days.map((day, index) => ({ day: String(20261001 + index), ...day }))

/**
 * Months count from 0, so 9 is October.
 */
const setToday = (day: number) => vi.setSystemTime(new Date(2026, 9, day, 12))

// The same link isn't followed twice in a moment.
afterEach(() => pass(2000))

describe('the cells', () => {
  // In each row 今 stands in place of today's title. The long bill has its credit at index 3 and
  // ends on 10-12, so 10-13 is added as today; of 13 cells the last six stay, from 10-8 on. The
  // merged one that loses today has seven cells: the first two go, and of the other five only four
  // fit, which drops 10-10.
  it.each<[string, ProfitBillDay[], number, string]>([
    [
      'five closed days are one cell',
      [OPEN, ...times(5, HOLIDAY), first(OPEN)],
      7,
      '10-1 买入|10-2 ~ 10-6 买入确认|今 收益到账|10-8 待更新',
    ],
    [
      'three in a row are not',
      [OPEN, HOLIDAY, WEEKEND, { profit_show_type: 2 }, first(earns(0))],
      5,
      '10-1 买入|10-2 节假日|10-3 周末|10-4 节假日|今 0.00|10-6 待更新',
    ],
    [
      'nor are four with an open day between them; six days begin at the credit',
      [OPEN, ...times(2, WEEKEND), OPEN, ...times(2, WEEKEND), first(earns(5))],
      7,
      '今 +0.05|10-8 待更新|10-9 待更新|10-10 待更新|10-11 待更新|10-12 待更新',
    ],
    [
      'a long bill ends with today',
      [...times(3, OPEN), first(earns(1)), ...times(7, earns(2)), WEEKEND],
      13,
      '10-8 +0.02|10-9 +0.02|10-10 +0.02|10-11 +0.02|10-12 周末|今 待更新',
    ],
    [
      'a merged one may cut today off',
      [OPEN, ...times(4, HOLIDAY), first(earns(1)), ...times(4, earns(2))],
      10,
      '10-6 +0.01|10-7 +0.02|10-8 +0.02|10-9 +0.02',
    ],
    [
      'without a credit nothing is merged',
      [OPEN, ...times(5, HOLIDAY), OPEN],
      7,
      '10-2 节假日|10-3 节假日|10-4 节假日|10-5 节假日|10-6 节假日|今 待更新',
    ],
    [
      'days after one without a date have none',
      [...times(4, OPEN), { day: undefined }],
      1,
      '今 买入|10-2 待更新|10-3 待更新|10-4 待更新|-- 待更新|-- 待更新',
    ],
  ])('%s', (_name, days, today, row) => {
    const cells = buildEarningsCalendarCells(dated(days), true, String(20261000 + today))
    const texts = cells.map(({ content, isToday, title }) => `${isToday ? '今' : title} ${content}`)
    expect(texts.join('|')).toBe(row)
  })

  // From 100000 cents on an amount is small, and from 10000000 on it is given in 万: 12345678 /
  // 10000 rounds to 1235, shown as 12.35. Without amounts the tone still tells gain from loss, but
  // isSmall isn't set.
  it.each([
    [12345678, true, '+12.35万', 'gain', true],
    [-10000000, true, '-10.00万', 'loss', true],
    [-150000, true, '-1500.00', 'loss', true],
    [99999, true, '+999.99', 'gain', false],
    [0, true, '0.00', 'plain', false],
    [-150000, false, '已更新', 'loss', undefined],
  ])('show %i cents, with amounts %s, as %s', (cents, hasAmounts, ...wanted) => {
    // The first cell is the purchase, whatever that day earned, so the amount goes on the second.
    const [, cell] = buildEarningsCalendarCells(dated([OPEN, first(earns(cents))]), hasAmounts, '')
    expect([cell.content, cell.tone, cell.isSmall]).toEqual(wanted)
  })
})

describe('the calendar', () => {
  const DAYS = dated([OPEN, OPEN, WEEKEND, WEEKEND, first(earns(123))])

  function show(bill: object, profit_bill_details: unknown = DAYS) {
    const data = { ...bill, profit_bill_detail: { profit_bill_details } }
    const thirdData = { vrn_query_account_profit_bill_v2: data }
    return showAlone(Calendar, { toufangData: { ...PLACED, thirdData } })
  }

  const redTexts = () =>
    host
      .findAll(({ props }) => props.text && props.style.color === TEXT.red[0])
      .map(({ props }) => props.text)

  // Five days make five cells, and 10-6 is added to fill the row. Two closed days are too few to
  // be merged.
  it('leads from a purchase on Thursday to the profit of Monday', async () => {
    setToday(5)
    await show({})
    expect(shown().join(' ')).toBe(
      '收益日历 您的昨日收益已更新 10-1 买入 10-2 买入确认 10-3 周末 10-4 周末 今 +1.23 10-6 待更新 查看详情',
    )
    expect(redTexts()).toEqual(['+1.23'])
    await host.tap(host.find('查看详情'))
    expect(opened()).toEqual([PAGE])
  })

  it('marks highlights literally, and reports a tap on its sentence twice', async () => {
    const column_title = '赚+1.5元，1x5，共5天'
    // Read as a pattern, 1.5 would also match 1x5. It lies inside +1.5, so both give one red
    // piece, while 5 adds one in 1x5 and one in 共5天. The empty text and null have to be dropped
    // before the search, which would never get past an empty text.
    await show({ column_title, column_title_highlights: ['+1.5', '1.5', '5', '', null, '无'] })
    expect(redTexts()).toEqual(['+1.5', '5', '5', '+1.23'])
    expect(shown().join('')).toContain(column_title)

    // The tap lands on one piece, yet v1 carries the whole sentence.
    await host.tap(host.find('赚'))
    for (const part of ['subTitle', 'column']) {
      expect(reported('click', `p-newuser-earnings-calendar.IncomeCalendar_${part}`)).toMatchObject(
        [{ v1: column_title, tg_id: 9, sub_type2: '71' }],
      )
    }
    expect(opened()).toEqual([PAGE])
  })

  it("speaks of no other day's profit to who looks on over midnight", async () => {
    vi.setSystemTime('2026-10-05T23:59:58+08:00')
    await show({ column_title: '昨日收益+1.23元' })
    expect(shown().join(' ')).toContain('昨日收益+1.23元 10-1 买入')
    // Leads one second into 10-6: 今 moves to the added cell, and the sentence about yesterday
    // gives way to the plain one.
    await pass(3000)
    expect(shown().join(' ')).toBe(
      '收益日历 查看你的收益日历 10-1 买入 10-2 买入确认 10-3 周末 10-4 周末 10-5 +1.23 今 待更新 查看详情',
    )
  })

  it("keeps its sentence when the phone's day turns out to be wrong", async () => {
    setToday(1)
    await show({ column_title: '昨日收益+1.23元' })
    // The correction moves 今 from 10-1 to 10-5, but no midnight has passed, so the sentence still
    // holds.
    setServerClock(new Date(2026, 9, 5, 12))
    // Runs even if an expectation fails, so that the set clock doesn't stay on for later tests.
    onTestFinished(() => setServerClock(toBeijingTime()))
    await pass(1000)
    expect(shown().join(' ')).toMatch(/昨日收益\+1\.23元.* 今 \+1\.23/)
  })

  it('keeps the blanks beside a highlight', async () => {
    await show({ column_title: '昨日 +1.23 元', column_title_highlights: ['+1.23'] })
    expect(shown().join('')).toMatch(/昨日\s\+1\.23\s元/)
  })

  it('prefers the bill under the older key, and hides amounts that could not be had', async () => {
    // The newer key holds an empty bill, so the cells can come only from the older one. 已更新 is
    // still red, as the tone follows the profit even when amounts are hidden.
    const profit_bill_detail = { profit_bill_details: DAYS, get_profit_succ: false }
    const thirdData = {
      vrn_query_account_profit_bill: { profit_bill_detail },
      vrn_query_account_profit_bill_v2: {},
    }
    const contentBaseData = { column_title: '我的收益' }
    await showAlone(Calendar, { toufangData: { contentBaseData, thirdData } })
    expect([shown()[0], redTexts()]).toEqual(['我的收益', ['已更新']])
  })

  it.each([[[]], [null], [[null]]])('is not there with the days %j', async (days) => {
    await show({}, days)
    expect(shown()).toEqual([])
  })
})

describe('the simple calendar', () => {
  const METHOD = 'QueryFirstProfitBillThirdDataV2'
  const content = (third_data_content: string) => ({ third_data_content: [{ third_data_content }] })

  // The answer comes at 23:59:59 or half a second after midnight. After 1500 ms only the early one
  // is on show; after 3000 ms both cases have the plain sentence, so a late answer doesn't bring
  // back the day before.
  it.each([1000, 2500])(
    "speaks of no other day's profit after midnight, answered after %i ms",
    async (delay) => {
      vi.setSystemTime('2026-10-05T23:59:58+08:00')
      host.serve(METHOD, async () => {
        await new Promise((resolve) => setTimeout(resolve, delay))
        return { retcode: 0, ...content('{"column_title":"昨日收益+1.23元"}') }
      })
      await showAlone(Simple, { toufangData: PLACED })
      await pass(1500)
      expect(shown().includes('昨日收益+1.23元')).toBe(delay === 1000)
      await pass(1500)
      expect(shown()[0]).toBe('查看你的收益日历')
    },
  )

  // A successful answer without content yields the plain sentence, whereas a failed or unreadable
  // one yields no text at all. The page opens in each case.
  it.each<[string, unknown, string]>([
    ['a sentence', { retcode: 0, ...content('{"column_title":"赚了"}') }, '赚了'],
    ['no content', { retcode: 0 }, '查看你的收益日历'],
    ['what is unreadable', { retcode: 0, ...content('busy') }, ''],
    ['no answer', new Response('', { status: 500 }), ''],
  ])('opens the calendar page after %s', async (_name, answer, sentence) => {
    host.serve(METHOD, () => answer)
    await showAlone(Simple, { toufangData: PLACED })
    await pass(0)
    expect(sent(METHOD)[0].third_req_info).toEqual([
      { third_data_key: 'vrn_query_account_profit_bill_v2', third_data_param: '{"contentType":2}' },
    ])
    // The last text is the arrow.
    expect(shown().slice(0, -1).join()).toBe(sentence)

    await host.tap(host.find({ name: 'Image' }))
    const [click] = reported(
      'click',
      'p-newuser-earnings-calendar-simple.IncomeCalendar_column_simple',
    )
    expect([click.v1 ?? '', click.tg_id, opened()]).toEqual([sentence, 9, [PAGE]])
  })
})
