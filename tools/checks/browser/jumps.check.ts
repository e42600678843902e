/*
 * Calls goTo in the running app and checks where it leads: to another bundle, to a notice that
 * shows the address, or, for a visitor, to the login. The bundle parameter of the browser's
 * address tells which bundle is open, and an element of class outside is there while a jump's
 * notice is shown.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Page } from 'playwright-core'
import { openPreview, takePicture } from './preview'

/** Follows a link as the page's own code would, in its script engine. */
async function goTo(page: Page, target: object) {
  // The worker below is taken at once and not waited for, so some text must first show that the
  // page has been drawn.
  await page.locator('#screen').getByText(/\S/).first().waitFor()
  // The target becomes part of the script's source as JSON, so it can carry plain data only.
  await page.workers()[0].evaluate(`getApp().goTo(${JSON.stringify(target)})`)
}

for (const platform of ['ios', 'android'] as const) {
  test(`a jump to a page that is built opens it, ${platform}`, async () => {
    const { page } = await openPreview('gallery', { platform })
    await goTo(page, { path: '/pages/basic-product/message/index/index' })
    await page.getByText('平台通知', { exact: true }).waitFor()
    assert.equal(new URL(page.url()).searchParams.get('bundle'), 'message')
  })

  test(`any other jump shows its address until the person returns, ${platform}`, async () => {
    const { page } = await openPreview('message', { platform })
    await goTo(page, { path: 'pages/fund/index', query: { name: '基金' } })
    const address = 'https://www.kelmorawm.example.com/h5/v6/pages/fund/index?name=基金'
    await page.getByText(address, { exact: true }).waitFor()
    await takePicture(page, `jump-${platform}`)
    await page.getByText('Back to the page').click()
    assert.equal(await page.locator('.outside').count(), 0)

    await goTo(page, { type: 'app.openMiniApp', appId: 'a1', path: 'pages/a' })
    // The path went in as pages/a and is shown with a leading slash.
    await page.getByText('a1 /pages/a').waitFor()
  })

  test(`on the visitors' page a jump leads to the login, ${platform}`, async () => {
    const { page } = await openPreview('newUser', { platform, user: 'visitor' })
    await goTo(page, { path: '/pages/basic-product/message/index/index' })
    await page.getByText('The app asks for the login').waitFor()
    assert.equal(new URL(page.url()).searchParams.get('bundle'), 'newUser')
  })
}
