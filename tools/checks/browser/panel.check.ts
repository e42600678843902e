/*
 * Drives the preview page in a real browser with its panel beside the phone, and checks what the
 * panel lists, what it can change and what the address keeps of it. Each test opens its own page
 * through `openPreview`, which starts with the phone alone, so a test that needs the panel widens
 * the window and loads the page again without `bare`. What the page under test shows is read
 * inside `#screen`, and the choices are read back from the address. Most steps wait for a text, so
 * a step that reads at once has to follow one that waits.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Page } from 'playwright-core'
import { TRADING_DAY } from '../../../host/circumstances'
import { openPreview, picturePath, showPanel } from './preview'

test('what the page did is listed, with the answers', async () => {
  const { page } = await openPreview('message')
  await showPanel(page)
  const requests = page.locator('li.request', { hasText: 'GetCategoryBrief' })
  // The answer stands inside the row of its request, and the next line looks for it there after
  // this click.
  await requests.filter({ hasText: '200' }).first().click()
  await requests.getByText('"category_name": "平台通知"').waitFor()

  await page.getByText('Offline').click()
  await page.getByText('Start the page again').click()
  await requests.filter({ hasText: 'failed' }).first().waitFor()
})

test('a page that fails before it shows anything says why', async () => {
  const { page } = await openPreview('message')
  // The script is replaced before the reload, and it throws a bare string instead of an Error, so
  // the message has to come through without a `message` property to read.
  await page.route('**/message.ios.js', (route) => route.fulfill({ body: 'throw "no such file"' }))
  await page.reload()
  await page.locator('#screen', { hasText: 'no such file' }).waitFor()
})

test('the servers fail as the panel says', async () => {
  const { page } = await openPreview('message', { fault: 'expired' })
  await showPanel(page)
  const data = page.locator('#screen').getByText('平台通知')
  await page.locator('li', { hasText: 'yg.login' }).waitFor()
  await data.waitFor()

  const requests = page.locator('li.request', { hasText: 'GetCategoryBrief' })
  await page.getByLabel('Calls get').selectOption('HTTP 500')
  await page.getByText('Start the page again').click()
  // Exact, so that a longer text in the row that merely contains 500 doesn't count as the status.
  await requests.getByText('500', { exact: true }).first().waitFor()

  await page.getByLabel('Calls get').selectOption('Broken JSON')
  await page.getByText('Start the page again').click()
  await data.waitFor()
})

/**
 * A query resolved against the current address replaces the old one whole, so `bare=1` goes too
 * and the panel comes up beside the phone.
 */
const visit = (page: Page, query: string) => page.goto(new URL(`?${query}`, page.url()).href)
const see = (page: Page, text: string) => page.locator('#screen').getByText(text).waitFor()
const addressOf = (page: Page) => Object.fromEntries(new URL(page.url()).searchParams)

/** The servers' time as the page's script is told it. */
const askTime = (page: Page) =>
  page
    .workers()
    .at(-1)!
    .evaluate<string>(`fetch('/static/inc/time.shtml').then(({ body }) => body)`)

test('an address alone says who looks at a page, and when', async () => {
  const { page } = await openPreview('message')
  await page.setViewportSize({ width: 1360, height: 900 })
  await visit(page, 'bundle=message&tab=1&user=second&host=3.1.9&time=2027-03-06T21:05')
  await see(page, '已确认 370.00 元')
  // `count` doesn't wait, so this has to come after the amount is seen; on an empty screen it
  // would pass for nothing.
  assert.equal(await page.locator('#screen').getByLabel('返回').count(), 0)
  // Older hosts start every page by this name.
  await page.locator('li.call', { hasText: /regist.*Demo/ }).waitFor()
  // The address says 21:05, and the pattern leaves the last digit of the minute open: 21:05 to
  // 21:09 all match, so the clock may run on while the page loads.
  assert.match(await askTime(page), /^20270306210/)

  await visit(page, 'bundle=message&user=nobody&level=9&host=new&time=noon')
  await see(page, '已确认 1,000.00 元')
  await page.locator('#screen').getByLabel('返回').waitFor()
  // The values for user, level, host and time are all unusable here. The page falls back on its
  // defaults and drops them from the address, so only the bundle is left.
  assert.deepEqual(addressOf(page), { bundle: 'message' })
})

test('the panel changes the user, and forgets what was stored', async () => {
  const { page } = await openPreview('message', { startParams: { from: 'push' } })
  await showPanel(page)
  await page.locator('select[name=user]').selectOption('Second')
  await page.getByText('Trading day').click()
  await see(page, '已确认 370.00 元')
  assert.match(await askTime(page), /^20261225103/)
  const chosen = { user: 'second', time: TRADING_DAY }
  assert.deepEqual(addressOf(page), { bundle: 'message', params: 'from=push', ...chosen })
  for (const look of ['Night', 'Day']) {
    await page.getByText(look, { exact: true }).click()
    await page.screenshot({
      path: picturePath(`panel-${look.toLowerCase()}`),
      animations: 'disabled',
    })
  }

  await page.getByText('Offline').click()
  // Offline the amount can only come from what the page stored during its earlier start. This step
  // must precede the forgetting, after which the same offline page has nothing left to show.
  await page.getByText('Start the page again').click()
  await see(page, '已确认 370.00 元')
  await page.getByText('Forget what is stored').click()
  await see(page, '页面加载失败')
  assert.equal(await page.locator('#screen').getByText('已确认').count(), 0)
  await page.getByText('Online').click()

  await page.getByText('natives', { exact: true }).click()
  // Another bundle keeps the user and the time, but not the start parameters, which belonged to
  // the page before.
  assert.deepEqual(addressOf(page), { bundle: 'natives', ...chosen })
})

test('a visitor gets no messages', async () => {
  const { page } = await openPreview('message', { user: 'visitor' })
  await see(page, '页面加载失败')
})
