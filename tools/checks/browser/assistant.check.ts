/*
 * Checks what the assistant and the marks of new entries do under taps, and what the placement
 * service is told about it. `open` starts a bundle and keeps its requests, from which `clicks`
 * reads the reported plans afresh at each call. The tests tap first, wait for the visible result,
 * and then compare the whole list, so a missing, doubled or misplaced report fails them. One test
 * covers the bar alone; the others run once by day on iOS and once by night on Android.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TRADING_DAY } from '../../../host/circumstances'
import { toStartParams } from '../../../host/server/services/placements/opening'
import { ASSISTANT } from '../../../host/server/services/placements/samples/assistant'
import { openPreview, takePicture, type Phone } from './preview'

/**
 * `phone` is spread last, so a caller may replace the trading day's time as well as add to it.
 */
async function open(bundle: string, phone: Phone) {
  const { page, requests } = await openPreview(bundle, { time: TRADING_DAY, ...phone })
  const find = (text: string) => page.locator('#screen').getByText(text)
  return {
    page,
    find,
    /** The plans whose clicks the placement service has heard of. */
    clicks: () =>
      requests
        .filter(({ url }) => url.includes('furecom_sumbit_check_value'))
        .flatMap(({ body }) => JSON.parse(body).report_items)
        .filter(({ action }) => action === 2)
        .map(({ dp_id }) => dp_id),

    // Leads out and back: after the tap it presses the button in the `.outside` box that shows the
    // address. If another address was opened, no box matches and the step times out.
    async follow(text: string, address: string) {
      await find(text).click()
      await page.locator('.outside', { hasText: address }).getByRole('button').click()
    },

    /** An entry's box holds its icon, its title and, while it is new, its mark. */
    markOf: (title: string) => find(title).first().locator('xpath=../*[3]'),
  }
}

const TIP = '已连涨5天'

test("a tap on the assistant's bar is reported and opens its address", async () => {
  // The bar is not found by browsing: the start parameters are made from the sample of that name,
  // and the `!` relies on the sample being there.
  const startParams = toStartParams(ASSISTANT.find(({ name }) => name === 'assistant-label')!)
  const { clicks, follow } = await open('preLook', { startParams })
  await follow('稳健型的你，本周关注红利板块', 'chat/index?topic=dividend')
  assert.deepEqual(clicks(), [65801])
})

const looks: Record<string, Phone> = {
  'ios-day': { platform: 'ios' },
  'android-night': { platform: 'android', night: true },
}

for (const [look, phone] of Object.entries(looks)) {
  test(`the assistant comes, goes and leads on, ${look}`, async () => {
    const { clicks, find, follow, page } = await open('gallery', phone)
    /** The card is as wide as it gets when no view around its sentence is scaled. */
    const whenGrown = async () =>
      page.waitForFunction(
        (view) => view!.getBoundingClientRect().width >= (view as HTMLElement).offsetWidth - 1,
        await find(TIP).and(page.locator(':visible')).elementHandle(),
      )
    // Waits for the growing to end before the next tap, here and again after the card is unfolded.
    await whenGrown()
    await find('收起助手').click()
    await find(TIP).waitFor({ state: 'hidden' })
    await find('展开助手').click()
    await whenGrown()
    await find('已连涨6周').evaluate((view) => view.scrollIntoView({ block: 'center' }))
    await takePicture(page, `assistant-${look}`)

    await follow(TIP, 'chat/index?fund_code=910201')
    await follow('林女士', 'hold/detail/index?fund_code=910102')
    await follow('1.26元收益', 'product/detail/index?fund_code=910101')
    await follow('申购费率优惠券', 'coupon/list')
    // Four addresses were followed, but just two plans are reported, in the order of the taps; the
    // other taps must add nothing.
    assert.deepEqual(clicks(), [100401, 100402])
  })

  test(`taps clear the marks of new entries for good, ${look}`, async () => {
    const { clicks, find, markOf, page } = await open('gallery', phone)
    await markOf('全部工具').scrollIntoViewIfNeeded()
    await takePicture(page, `red-dots-${look}`)
    // This entry has no mark from the start. The count is meaningful because the marks beside it
    // have been drawn by now, as the scroll to one of them shows.
    assert.equal(await markOf('导入持仓').count(), 0)

    // For these two the mark goes by the tap alone. It is awaited before the tap, so that its
    // going is a real change.
    for (const title of ['涨跌提醒', '业绩比拼']) {
      await markOf(title).waitFor()
      await find(title).click()
      await find(`打开${title}`).waitFor()
      await markOf(title).waitFor({ state: 'detached' })
    }
    await find('全部工具').click()
    await find('打开全部工具').waitFor()
    // Here the tap alone leaves the mark in place; it goes after the list is fetched again by the
    // next click.
    assert.equal(await markOf('全部工具').count(), 1)
    await find('重新获取').click()
    await markOf('全部工具').waitFor({ state: 'detached' })
    // The tap on 全部工具 does not appear among the reports, although its mark has gone.
    assert.deepEqual(clicks(), [60102, 60103])

    await page.reload()
    // A mark that was never tapped must come back first. Its arrival shows that the marks are
    // drawn, so the zero counts below are not just early.
    await markOf('热门走势').waitFor()
    for (const title of ['涨跌提醒', '业绩比拼', '全部工具']) {
      assert.equal(await markOf(title).count(), 0, title)
    }
  })
}
