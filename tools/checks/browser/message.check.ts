/*
 * Drives the message page with drags, clicks and a network that goes and comes back, then compares
 * what it shows with what it asked of the servers. openMessages opens the page and gives each test
 * its tools: some find and measure rows, others read the recorded requests, so that a test can
 * tell a request that was sent from one that never left. Rows are measured against each other or
 * against their own earlier place, once they have come to rest.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import {
  drag,
  expectSoon,
  goOffline,
  goOnline,
  openPreview,
  showPanel,
  takePicture,
  whenStill,
  type Phone,
} from './preview'

async function openMessages(phone?: Phone) {
  const { page, requests } = await openPreview('message', phone)
  // hasText looks for a part of the row's whole text, so a name used here must not turn up inside
  // another row's message.
  const row = (name: string) => page.locator('.scroll.x', { hasText: name })
  const find = (text: string) => page.getByText(text, { exact: true })
  const placeOf = async (name: string) => (await find(name).boundingBox())!
  return {
    page,
    row,
    placeOf,
    find,
    /** Waits for the refresh header, which pushes the rows down, to close. */
    headerCloses: (y: number) => expectSoon(page, async () => (await placeOf('平台通知')).y, y),

    /** What the servers were asked so far. */
    calls: (method: string) =>
      requests
        .filter(({ url }) => url.includes(`FuaplMsgboxAoService.${method}?`))
        .map(({ body }) => JSON.parse(body)),

    /** Which buttons of rows were tapped, as reports number them. */
    taps: () =>
      requests
        .map(({ url }) => new URL(url).searchParams)
        .filter((query) => query.get('url')?.endsWith('.p-msg-class.item_button'))
        .map((query) => JSON.parse(query.get('r5')!))
        .flatMap(({ evt, v9 }) => (evt === 'click' ? v9 : [])),

    /** Waits for a row to rest so far aside; the last one never slides here. */
    async restsAt(name: string, x: number) {
      // Names start at the same x in closed rows, so the difference is how far this row has moved
      // to the left: 0 when closed, 164 when it rests at 88 + 76.
      const measure = async () => (await placeOf('理财助理')).x - (await placeOf(name)).x
      await expectSoon(page, () => whenStill(page, measure), x)
    },
  }
}

for (const platform of ['ios', 'android'] as const) {
  test(`messages are there at once on the next visit, ${platform}`, async () => {
    const { calls, find, page, row } = await openMessages({ platform, isOffline: true })
    await find('页面加载失败').waitFor()
    await goOnline(page)
    await find('点击重试').click()
    await row('平台通知').waitFor()

    await goOffline(page)
    await page.reload()
    await row('平台通知').waitFor()
    assert.equal(await find('页面加载失败').count(), 0)
    // More than two means at least three calls over the failed opening, the retry and the reload.
    // The page still asks on the reload, though its rows are there without an answer.
    assert.ok(calls('GetCategoryBrief').length > 2)
  })

  test(`rows slide open to their buttons, one at a time, ${platform}`, async () => {
    const { calls, find, page, restsAt, row, taps } = await openMessages({ platform })
    await row('平台通知').waitFor()
    await drag(row('平台通知'), -90)
    // The finger moves 90 but the row rests at 164: a drag that goes far enough opens the row to
    // its full width of buttons.
    await restsAt('平台通知', 88 + 76)
    await drag(row('账户与交易'), -300)
    // Opening the second row must close the first. Its own drag of 300 is longer than the 190 at
    // which it stops.
    await restsAt('平台通知', 0)
    await restsAt('账户与交易', 88 + 102)

    await row('账户与交易').getByText('不支持删除').click()
    await row('账户与交易').getByText('标记已读').click()
    await restsAt('账户与交易', 0)
    await row('账户与交易').getByText('标记已读').waitFor({ state: 'detached' })
    // Taps are listed in the order of the clicks: 不支持删除 reports itself as 2 and 标记已读 as 0.
    await expectSoon(page, taps, [2, 0])
    assert.equal(await find('确定删除吗').count(), 0)

    await drag(row('账户与交易'), -60)
    // With 标记已读 gone, its 88 is gone too: the row that rested at 190 now opens to 102.
    await restsAt('账户与交易', 102)
    await drag(row('账户与交易'), 40)
    await restsAt('账户与交易', 0)
    assert.equal(calls('DeleteMsg').length, 0)
    // A drag is no tap: the page is still there.
    assert.equal(await page.locator('.outside').count(), 0)
  })

  test(`a deleted row stays away, ${platform}`, async () => {
    const { calls, find, page, row } = await openMessages({ platform })
    await row('平台通知').waitFor()
    await drag(row('平台通知'), -90)
    await goOffline(page)
    await row('平台通知').getByText('删除').click()
    await find('确认').click()
    await find('删除失败').waitFor()
    await goOnline(page)
    // The row is not dragged again, so after the failed try it must still be there with its button
    // in reach.
    await row('平台通知').getByText('删除').click()
    await find('确认').click()
    await find('删除成功').waitFor()
    assert.equal(await row('平台通知').count(), 0)
    // Reads the first recorded DeleteMsg, and the row must be named by both its category and its
    // detail id.
    const [{ category, category_detail_id }] = calls('DeleteMsg')
    assert.deepEqual([category, category_detail_id], [1, '1001'])
    await page.reload()
    // Another row must be there first: on a page that is still empty, the wait for the deleted row
    // to be gone would end at once.
    await row('互动消息').waitFor()
    await row('平台通知').waitFor({ state: 'detached' })
  })

  test(`all messages are marked as read after a question, ${platform}`, async () => {
    const { calls, find, page, row } = await openMessages({ platform })
    await row('互动消息').getByText('99+').waitFor()
    const sweep = page.getByLabel('清除未读')

    await sweep.click()
    await find('取消').click()
    // The question alone sends nothing; only 确认 may lead to a SetMsgRead.
    assert.equal(calls('SetMsgRead').length, 0)

    await sweep.click()
    await find('确认').click()
    await find('清除成功').waitFor()
    const [{ category, seq }] = calls('SetMsgRead')
    // JSON has no undefined, so this wants a request that names no category at all, unlike the
    // deletion of a single row.
    assert.deepEqual([category, seq], [undefined, 1])
    assert.equal(await find('标记已读').count(), 0)
    assert.equal(await row('互动消息').getByText('99+').count(), 0)

    await sweep.click()
    await find('暂无未读消息').waitFor()
    // With nothing left unread, the same button answers with a notice and does not ask.
    assert.equal(await find('确认').count(), 0)
  })

  test(`a pull refreshes, time and again, ${platform}`, async () => {
    const { calls, headerCloses, page, placeOf, row } = await openMessages({ platform })
    await row('平台通知').waitFor()
    const { y } = await placeOf('平台通知')
    // Two pulls in a row show that the first leaves the page ready for another. The third has no
    // network, and the header must close all the same.
    for (const isOffline of [false, false, true]) {
      if (isOffline) await goOffline(page)
      const before = calls('GetCategoryBrief').length
      await drag(row('平台通知'), 0, 250)
      // Measured right after the drag, while the refresh header still holds the rows down. Later
      // it would be back at y.
      assert.ok((await placeOf('平台通知')).y > y)
      await headerCloses(y)
      // Exactly one more call for each pull; the one made offline counts too, as it is recorded
      // when it is sent.
      assert.equal(calls('GetCategoryBrief').length, before + 1)
    }
  })
}

test('the list tells what was seen and tapped, and each return loads anew', async () => {
  const { calls, page, row } = await openMessages()
  await showPanel(page)
  const lines = (kind: string, text: string | RegExp) =>
    page.locator(`li.${kind}`, { hasText: text })
  await lines('report', /exposure.*sort_list\.person/).waitFor()

  await row('互动消息').click()
  await page.locator('.outside', { hasText: '/message/list/index?category=3' }).waitFor()
  await lines('report', /click.*sort_list\.person.*v4=99\+\s+v5=0\s+v6=互动消息/).waitFor()
  // Leaving the page is what brings this report, so it is awaited only after the jump has been
  // seen.
  await lines('report', /stay time.*fst=\d/).waitFor()

  // Counted while the page is left, so that the one further load can only come from the return.
  const loads = calls('GetCategoryBrief').length
  await page.getByText('Back to the page').click()
  // The first call came with the opening, so nth(1) waits for a second one, and likewise for the
  // page view below.
  await lines('call', 'messageNumShouldUpdate').nth(1).waitFor()
  await lines('report', 'page view').nth(1).waitFor()
  await expectSoon(page, () => calls('GetCategoryBrief').length, loads + 1)
})

const looks: Record<string, Phone> = {
  'ios-day': { platform: 'ios', width: 375 },
  'ios-night': { platform: 'ios', width: 430, night: true },
  'android-day': { platform: 'android', width: 430 },
  'android-night': { platform: 'android', width: 375, night: true },
}

for (const [look, phone] of Object.entries(looks)) {
  test(`pictures are kept of ${look}`, async () => {
    const { find, headerCloses, page, placeOf, row } = await openMessages(phone)
    const keep = (state: string) => takePicture(page, `message-${look}-${state}`)
    await row('平台通知').waitFor()
    const { y } = await placeOf('平台通知')
    await keep('rows')
    await drag(row('平台通知'), 0, 200)
    // The text may have come and gone by the time a picture is taken.
    await Promise.all([page.getByText('数据更新至').waitFor(), keep('refresh')])
    await headerCloses(y)
    await drag(row('账户与交易'), -90)
    await keep('undeletable')
    // Opening this row closes the one before it, so the next picture shows a single open row.
    await drag(row('平台通知'), -90)
    await keep('buttons')
    await row('平台通知').getByText('删除').click()
    await keep('dialog')
    await find('确认').click()
    await find('删除成功').waitFor()
    await keep('toast')
    // The toast has to go before the next picture, which is meant to show the question alone.
    await find('删除成功').waitFor({ state: 'hidden' })
    await page.getByLabel('清除未读').click()
    await keep('clear')

    // A page that has loaded once shows its rows even offline, so the failure needs an opening
    // that has no network from the start.
    const offline = await openMessages({ ...phone, isOffline: true })
    await offline.find('点击重试').waitFor()
    await takePicture(offline.page, `message-${look}-failure`)
  })
}
