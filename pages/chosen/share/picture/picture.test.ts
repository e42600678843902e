// From the card to the host's share panel. The drawing itself: share-picture.check.ts.
import { describe, expect, it } from 'vitest'
import { CAPTURED_PICTURE } from '@/host/test'
import type { NativeView } from '@/host/tree'
import {
  calls,
  fire,
  hold,
  host,
  isLoading,
  longPress,
  names,
  pass,
  reports,
  tap,
  tell,
  visit,
} from '@/tools/checks/fixtures/watchlist-page'

const CAPTURE = 'yg.generateDravoViewData'
const PANEL = 'yg.showSharePanel'
/**
 * Just below the 3.2.6 with which the capture starts by itself; here the card stays and waits for
 * a long press.
 */
const OLD_HOST = { hostVersion: '3.2.5' }

/**
 * The views around the card contain its words too, so the long-click handler is needed to tell the
 * card itself.
 */
const isCard = (view: NativeView) =>
  view.events.has('longclick') && host.text(view).includes('长按扫描二维码')
const card = () => host.find(isCard)
const hasCard = () => host.findAll(isCard).length > 0
const cardTexts = () => host.text(card()).split('\n')
const charts = () => host.findAll({ name: 'StaticWebView' })

const offering = (...scenes: string[]) =>
  scenes.map((scene) => ({ scene, config: { type: 'picture', imgUrl: CAPTURED_PICTURE } }))

async function shareFirstRow() {
  await longPress(0)
  await tap('分享')
}

/**
 * Leaves the sheet open. A count of 0 ticks nothing and keeps whatever ticks there are.
 */
async function tickRows(tab: string, count: number) {
  await tap(tab)
  await tap({ accessibilityLabel: '分享' })
  await tap(({ props }) => /^分享..产品$/.test(props.text))
  await pass(300)
  // A name stands both in the page's list and in the sheet over it; the last match is the sheet's.
  for (const name of names().slice(0, count)) await host.tap(host.findAll(name).at(-1)!)
}

async function shareRows(tab: string, count: number) {
  await tickRows(tab, count)
  // The label carries the count, so the button is found only if exactly that many rows are ticked.
  await tap(`分享(${count})`)
}

describe('the capture', () => {
  it.each([
    { platform: 'ios', dialogs: 0 },
    { platform: 'android', dialogs: 1 },
  ] as const)('comes after 1200 ms and is previewed, on $platform', async (expected) => {
    await visit({ platform: expected.platform, hostVersion: '3.2.6' })
    await shareFirstRow()
    // Read now, because the card is gone by the time the capture is compared.
    const nodeId = card().id
    // iOS can capture a view that nobody sees and needs no dialog, while Android has to show the
    // card in one.
    expect(host.findAll({ name: 'Modal' })).toHaveLength(expected.dialogs)
    // Stops 1 ms short, so that the next step pins the delay at exactly 1200 ms.
    await pass(1199)
    expect([calls(CAPTURE), isLoading()]).toEqual([[], true])

    await pass(1)
    expect(calls(CAPTURE)).toEqual([[{ nodeId, imgType: 'png' }]])
    const info = offering('appMessage', 'timeline', 'xiaohongshu', 'savePicture', 'systemShare')
    const preview = { maskColor: '#ffffff', imageUrl: CAPTURED_PICTURE }
    expect(calls(PANEL)).toEqual([[{ info, preview }]])
    expect([hasCard(), isLoading()]).toEqual([false, false])
  })

  it('waits on an older host for a long press, on the card or on a curve', async () => {
    await visit(OLD_HOST)
    await shareRows('指数/板块', 1)
    await fire('Modal', 'show')
    expect(reports('share-picture.zs_share_sharepic')).toHaveLength(1)
    // The curve hasn't reported yet, so this press ends without a panel and without a loading
    // layer left behind.
    await host.fire(card(), 'longclick')
    await pass(1200)
    expect([calls(PANEL), isLoading()]).toEqual([[], false])

    await host.fire(card(), 'longclick')
    await fire('StaticWebView', 'complete', { data: '0' })
    await fire('StaticWebView', 'complete', { data: 'longClick' })
    const info = offering('appMessage', 'timeline', 'savePicture', 'systemShare')
    // Three long presses leave two panels: one for the second press on the card and one for the
    // curve's own message. Neither has a preview.
    expect(calls(PANEL)).toEqual([[{ info }], [{ info }]])

    await tap({ accessibilityLabel: '关闭' })
    expect(hasCard()).toBe(false)
  })

  // After 1000 ms the capture hasn't begun and must not begin; after 1200 ms it is under way, and
  // its late answer must be dropped.
  it.each([
    { wait: 1000, captures: 0 },
    { wait: 1200, captures: 1 },
  ])('opens no panel for a card that is closed after $wait ms', async ({ wait, captures }) => {
    await visit({ platform: 'android' })
    // Does nothing by default, because in the first case no capture ever replaces it.
    let finish = () => {}
    const answer = { retcode: 0, data: CAPTURED_PICTURE }
    host.answer(CAPTURE, () => new Promise((resolve) => (finish = () => resolve(answer))))
    await shareFirstRow()
    await pass(wait)
    await fire('Modal', 'requestclose')
    expect([hasCard(), isLoading()]).toEqual([false, false])
    finish()
    // Gives a timer that had survived the closing the time to show itself.
    await pass(1200)
    expect([calls(CAPTURE).length, calls(PANEL)]).toEqual([captures, []])
  })

  it.each(['ios', 'android'] as const)(
    'opens no panel over the page to which people have gone, on %s',
    async (platform) => {
      await visit({ platform })
      await shareFirstRow()
      await pass(1000)
      await tell('onHide')
      expect([hasCard(), isLoading()]).toEqual([false, false])
      await pass(5000)
      await tell('onShow')
      expect(calls(PANEL)).toEqual([])
      // Leaving the page must cancel one share only, so the next has to reach its panel.
      await shareFirstRow()
      await pass(1200)
      expect(calls(PANEL)).toHaveLength(1)
    },
  )

  it('leaves the loading layer to the next share when the panel answers late', async () => {
    await visit()
    let finish = () => {}
    host.answer(PANEL, () => new Promise<void>((resolve) => (finish = resolve)))
    await shareFirstRow()
    await pass(3000)
    // The second share has its card up but is still short of its 1200 ms when the first panel
    // answers. That answer may not take away a layer or a card that now belong to the second,
    // hence one panel call and both still there.
    await shareFirstRow()
    finish()
    await pass()
    expect([calls(PANEL).length, hasCard(), isLoading()]).toEqual([1, true, true])
  })

  // Three ways to get no picture: an error code, success without data and a rejected promise. Each
  // has to clear the card and the loading layer.
  it.each([
    ['is refused', { retcode: -1, data: 'why' }],
    ['is empty', { retcode: 0 }],
    ['rejects', () => Promise.reject(new Error('no memory'))],
  ])("that %s doesn't stop the next share", async (_, failure) => {
    await visit()
    host.answer(CAPTURE, failure)
    await shareFirstRow()
    await pass(1200)
    expect([calls(PANEL), hasCard(), isLoading()]).toEqual([[], false, false])

    host.answer(CAPTURE, { retcode: 0, data: CAPTURED_PICTURE })
    await shareFirstRow()
    await pass(1200)
    expect(calls(PANEL)).toHaveLength(1)
  })
})

describe('the card', () => {
  // Five rows fill the card, so the sixth brings the tip, which counts all 6 ticked rows and not
  // the one left out.
  it.each([
    { count: 5, tips: [] },
    { count: 6, tips: ['共分享6只产品，剩余可以长按识别查看'] },
  ])('draws five of $count rows', async ({ count, tips }) => {
    await visit()
    await shareRows('基金', count)
    expect(cardTexts().filter((text) => names().includes(text))).toEqual(names().slice(0, 5))
    expect(cardTexts().filter((text) => text.startsWith('共分享'))).toEqual(tips)
    expect(cardTexts()[0]).toBe('林间小鹿的自选')
  })

  // Two indices get large curves and lose the curve column; three get the column and no large
  // curves. On 3.3.4 the column is missing as well. Only Android draws large curves for funds and
  // holdings, and its holdings show the estimate in place of the net value.
  it.each([
    ['ios', '3.3.5', '指数/板块', 2, ['今日涨跌'], 2],
    ['ios', '3.3.5', '指数/板块', 3, ['分时曲线', '今日涨跌'], 0],
    ['ios', '3.3.4', '指数/板块', 3, ['今日涨跌'], 0],
    ['ios', '3.3.5', '基金', 2, ['净值'], 0],
    ['ios', '3.3.5', '持仓', 2, ['最新收益(元)', '净值'], 0],
    ['android', '3.3.5', '基金', 2, ['净值估算', '净值'], 2],
    ['android', '3.3.5', '持仓', 1, ['收益估算(元)', '净值估算'], 1],
  ] as const)(
    'on %s %s, of %s with %i rows, has %j and %i large curves',
    async (platform, hostVersion, tab, count, titles, curves) => {
      await visit({ platform, hostVersion })
      await shareRows(tab, count)
      const isTitle = (text: string) => /^(净值|今日|分时|最新收益|收益估算)/.test(text)
      expect(cardTexts().filter(isTitle)).toEqual(titles)
      expect(charts()).toHaveLength(curves)
    },
  )

  it('dates its columns, and older figures, as the table does', async () => {
    // With the `m` flag `$` matches at each line's end, so this collects every day that closes a
    // line, in the order drawn.
    const days = (view: NativeView) => host.text(view).match(/\d\d-\d\d$/gm)
    await visit({ platform: 'android', time: '2026-12-25T19:59:50' })
    await shareRows('持仓', 1)
    // Over the income and the estimate, and in the strip of quotes.
    expect(days(card())).toEqual(Array(3).fill('12-25'))

    // Takes the clock from 19:59:50 past 20:00.
    await pass(15_000)
    await tap('近1年')
    // With the answer held back the fund rows keep their earlier figures, so the first has to tell
    // its own day, 12-24, under headings of 12-25.
    hold('queryFavorList')
    await tickRows('基金', 1)
    // Over the estimate and the net value, and in the first row.
    const dates = ['12-25', '12-25', '12-24']
    // Cut to three because the sheet lists rows beyond the ticked one, and they may carry days
    // too.
    expect(days(host.find({ name: 'Modal' }))?.slice(0, 3)).toEqual(dates)
    await tap('分享(1)')
    expect(days(card())).toEqual(['12-25', ...dates])
  })

  it('holds no amount of income with the eye closed', async () => {
    await visit()
    // The anchors leave out rates such as "+10.23%", which end in a percent sign.
    const amounts = () => cardTexts().filter((text) => /^[+-][\d,]+\.\d\d$/.test(text))
    await shareRows('持仓', 2)
    expect(amounts()).toHaveLength(2)
    // Lets the first card be captured and closed, so that the later checks read the second.
    await pass(1200)

    // Ticks nothing new: the two rows from before are still ticked, as the label "分享(2)" below
    // requires.
    await tickRows('持仓', 0)
    await tap('展示收益')
    await tap('分享(2)')
    expect([amounts(), cardTexts()[0]]).toEqual([[], '林间小鹿的持仓'])
    // The heading must go with the amounts, since the card drops the column where the sheet would
    // mask it.
    expect(host.text(card())).not.toContain('收益')
  })

  it('does without a curve whose page has failed', async () => {
    // On this host no capture closes the card by itself, so it stays to be looked at.
    await visit(OLD_HOST)
    await shareRows('指数/板块', 2)
    const [, second] = charts()
    await fire('StaticWebView', 'complete', { data: '-1' })
    expect(charts()).toEqual([second])
  })
})
