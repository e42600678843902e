/*
 * Shows the card of a new fund in a feed and checks the state of its sale, its tags, links and
 * reports. Nearly every case goes through show, which fixes the server's time at 10:30 on the 25th
 * before it mounts the card, so all sale times in the tables are to be read against that moment.
 * Later states are reached by letting fake time pass, or by moving the clock without running any
 * timers.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { changeFeed, ON_SCREEN, opened, pass, reported } from '@/tools/checks/fixtures/feed'
import { showFeed, shown, viewOf } from '@/tools/checks/fixtures/feed'
import { loadServerTime } from '@/vrn-api/app/server-time'
import CNewFundCard from './c-new-fund-card-1.vue'

const MANAGER = 'new-fund-card-1.new_fund_content'
const ROW = 'new-fund-card-1.new_fund'
const CARDS = { 'c-new-fund-card-1': CNewFundCard }
const FUND = { fund_code: '1', spid: '2', fund_brief_name: 'Fund' }

/**
 * Fills up to 11 characters: "27 09:30" gets ":00" for its seconds, while "25 10:30:02" is long
 * enough and stays. Empty text stays empty and stands for a time that is not given.
 */
const at = (time: string) => time && `2026-12-${time.padEnd(11, ':00')}`
const sale = (start: string, end: string) => ({
  subscribe_start_time: at(start),
  subscribe_end_time: at(end),
})

const record = (fund: object, base?: object, more?: object) => ({
  component_id: 142,
  data: {
    dpId: 5,
    opId: '71',
    contentBaseData: { fund_manager_title: 'Title', ...base },
    itemData: [
      { product_id: 'i', product_data: JSON.stringify({ ...FUND, ...fund }), qvs_data: 'q' },
    ],
    ...more,
  },
})

/** By the servers it is the 25th, 10:30, whatever the device says. */
async function show(fund: object, base?: object, more?: object) {
  host.choose({ time: '2026-12-25T10:30' })
  await loadServerTime(false)
  await showFeed([record(fund, base, more)], {}, CARDS)
  await pass(0)
}

/** The status line, and the button. */
const state = () => shown().slice(2).join('').split('Fund')

// The cases sit on the limits. An end exactly three days away is counted down, one minute more
// shows its date. An end at this very moment is over, even with a start still to come. A sale of
// exactly 24 hours has no status line, yet the same end without a start has one.
it.each([
  ['27 09:30', '31 15:00', '即将开售12月27日 09:30', '立即查看'],
  ['20 09:30', '28 10:31', '认购中12月28日 10:31 截止', '立即认购'],
  ['20 09:30', '28 10:30', '认购中 距结束03天00时00分', '立即认购'],
  ['20 09:30', '26 10:30', '认购中 距结束01天00时00分', '立即认购'],
  ['23 10:30', '26 09:35', '认购中 距结束23时05分00秒', '立即认购'],
  ['24 16:30', '25 16:30', '', '立即认购'],
  ['27 09:30', '25 10:30', '认购结束12月25日 10:30 已结束', '认购结束'],
  ['', '25 16:30', '认购中 距结束06时00分00秒', '立即认购'],
  ['27 09:30', '', '即将开售12月27日 09:30', '立即查看'],
  ['', '', '', '立即认购'],
])('shows a sale from "%s" to "%s"', async (start, end, status, button) => {
  await show(sale(start, end))
  expect(state()).toEqual([status, button])
})

it('takes an end that cannot be read for a past one, and shows no date', async () => {
  // The mock keeps the warning about the unreadable time out of the test's output.
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  await show({ subscribe_end_time: 'soon' })
  expect(state()).toEqual(['认购结束', '认购结束'])
  warn.mockRestore()
})

it("counts down to the end, which overrules the operator's button", async () => {
  // Views without an opacity drop out, because undefined < 1 is false.
  const dimmed = () => host.findAll(({ props }) => props.style?.opacity < 1).map(host.text)
  // The sale ends two seconds from now. After one second the operator's text still stands, after
  // the second one it has given way and the button is dimmed.
  await show(sale('20 09:30', '25 10:30:02'), { bnt_text: 'Hurry' })
  expect(dimmed()).toEqual([])
  await pass(1000)
  expect(state()).toEqual(['认购中 距结束00时00分01秒', 'Hurry'])
  await pass(1000)
  expect(state()).toEqual(['认购结束12月25日 10:30 已结束', '认购结束'])
  expect(dimmed()).toEqual(['认购结束'])
})

describe('a sale that ends while the phone sleeps', () => {
  const HOURS = 3600000
  const over = ['认购结束12月25日 12:00 已结束', '认购结束']
  beforeEach(() => show(sale('20 09:30', '25 12:00')))

  it('is over at the next tick', async () => {
    // Moving the clock runs no timer, just as in a phone that sleeps. The one second that passes
    // next is the first tick to see the new time.
    vi.setSystemTime(Date.now() + 14 * HOURS)
    await pass(1000)
    expect(state()).toEqual(over)
  })

  it('is over at once when the page is shown again', async () => {
    await host.appEvent('onHide')
    // It is now 13:30, after the end at 12:00. No second passes before the check, so coming back
    // has to refresh the state by itself.
    vi.setSystemTime(Date.now() + 3 * HOURS)
    await host.appEvent('onShow')
    await pass(0)
    expect(state()).toEqual(over)
  })

  it('is over though the clock of the phone was set back', async () => {
    await host.appEvent('onHide')
    // By the phone it is only 11:30, when the sale would still run. The server answers 13:30, so
    // the card has to take its time from there again on return.
    vi.setSystemTime(Date.now() + HOURS)
    host.server.services['/static/inc/time.shtml'] = () => '20261225133000'
    await host.appEvent('onShow')
    await pass(1000)
    expect(state()).toEqual(over)
  })
})

it('says that a sale has opened, and counts down from three days before its end', async () => {
  // The sale opens in one minute. At 10:31 its end is still three days and one minute away, so the
  // date is shown; at 10:32 it is exactly three days, and the countdown begins.
  await show(sale('25 10:31', '28 10:32'))
  const states = []
  for (let minute = 0; minute < 3; minute++) {
    states.push(state())
    await pass(60000)
  }
  expect(states).toEqual([
    ['即将开售12月25日 10:31', '立即查看'],
    ['认购中12月28日 10:32 截止', '立即认购'],
    ['认购中 距结束03天00时00分', '立即认购'],
  ])
})

it('leaves no timer when it is removed', async () => {
  await show(sale('20 09:30', '28 10:30'))
  await pass(10000)
  const running = vi.getTimerCount()
  await changeFeed({ componentsList: [] })
  // The card has two timers of its own. The others belong to the rest of the page and may run on,
  // hence the comparison with the earlier count.
  expect(vi.getTimerCount()).toBe(running - 2)
})

// The second tag is the fund's type if it has one, and the least amount only otherwise. A given
// type name wins over the one looked up, and the limit for a first purchase wins over the general
// one: 100000 fen read as "1千元起购".
it.each([
  [{ risk_level: 5, ui_type: '3', buy_lower_limit: 100 }, ['中高风险', '混合型']],
  [{ ui_type: '3', ui_type_name: 'Own' }, ['Own']],
  [{ risk_level: 1, buy_first_lower_limit: 100000, buy_lower_limit: 100 }, ['低风险', '1千元起购']],
])('tags %j', async (fund, tags) => {
  await show(fund)
  expect(shown()).toEqual(['新发基金', 'Title', 'Fund', ...tags, '立即认购'])
})

it('reports each of its three targets once, and opens their pages', async () => {
  await show(
    { risk_level: 1, ...sale('20 09:30', '31 15:00') },
    {
      fund_manager: 'Lin',
      jump_url: '/pages/manager/index',
      fund_more_jump_url: '/pages/more/index',
    },
    { rankType: 3, qvsColumnData: { item_id1: 'c' }, reportInfo: '{"a":1}' },
  )
  // The row has to be laid out on the screen to be reported as seen, and stay there for a while.
  await host.layout(viewOf(ROW), ON_SCREEN)
  await pass(4000)
  for (const text of ['Lin', '立即认购', '查看更多']) {
    await host.tap(host.find(text))
    await pass(2000)
  }
  expect(opened().map((url) => url.replace(/^.*\/pages\//, ''))).toEqual([
    'manager/index',
    'product/detail/index?fund_code=1&partner_id=2&spid=2',
    'more/index',
  ])
  const placed = { tg_id: 5, sub_type2: '71', item_id1: 'c' }
  expect(reported('click', MANAGER)).toMatchObject([
    { ...placed, v1: 'Title', v2: 'Lin', v4: '2026-12-20 09:30:00-2026-12-31 15:00:00' },
  ])
  // One record serves for both the click and the exposure, as the two have to carry the same
  // fields.
  const row = { ...placed, fu_cd: '1', v1: '低风险', v3: '立即认购', item_id2: 'i' }
  expect(reported('click', ROW)).toMatchObject([row])
  expect(reported('click', 'new-fund-card-1.more_btn')).toMatchObject([{ ...placed, type: 3 }])
  expect(reported('exposure', ROW)).toMatchObject([row])
})

it('is reported as seen when it comes after the page has measured, with its fields in order', async () => {
  // The feed starts empty and gets its card only after three seconds, so the card can't rely on a
  // measurement made at the start.
  await showFeed([], {}, CARDS)
  await pass(3000)
  const more = { qvsColumnData: { v1: 'column', qvs_data: 'column' }, reportInfo: '{"a":1}' }
  await changeFeed({ componentsList: [record({ ui_type: 3 }, { fund_manager: 'Lin' }, more)] })
  await pass(0)
  await host.layout(viewOf(MANAGER), ON_SCREEN)
  await pass(5000)
  expect(reported('exposure', MANAGER)).toHaveLength(1)
  // The texts also show who wins: v1 of the column replaces that of the card in both areas, while
  // the item's qvs_data "q" replaces the column's in the row. Fields that are undefined, such as
  // v3 of the manager, are missing from the text.
  expect([MANAGER, ROW].map((stat) => viewOf(stat).props['data-stat_conf'])).toEqual([
    '{"tg_id":5,"sub_type2":"71","v1":"column","v2":"Lin","v4":"-","qvs_data":"column","report_info":{"a":1}}',
    '{"tg_id":5,"sub_type2":"71","fu_cd":"1","spid":"2","pro_cd":"","un_id":"","v1":"column","v2":"混合型","v3":"立即认购","item_index2":1,"item_id2":"i","qvs_data":"q","report_info":{"a":1}}',
  ])
})

it("opens the fund's own address from the manager's area when that has none", async () => {
  await show({ url: '/pages/own/index' })
  await host.tap(host.find('Title'))
  await pass(0)
  expect(opened()).toEqual([expect.stringContaining('/pages/own/index')])
})

// Without an item or without the operators' content there is no card. An item whose text can't be
// parsed still leaves the header, the title and the button.
it.each([
  [{ itemData: [] }, []],
  [{ contentBaseData: null }, []],
  [{ itemData: [{ product_data: '{busy' }] }, ['新发基金', 'Title', '立即认购']],
])('stands with %j', async (more, texts) => {
  await show({}, {}, more)
  expect(shown()).toEqual(texts)
})
