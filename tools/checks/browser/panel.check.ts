import { test } from 'node:test'
import { openPreview } from './preview'

test('what the page did is listed, with the answers', async () => {
  const { page } = await openPreview('message')
  await page.setViewportSize({ width: 1200, height: 800 })
  await page.goto(page.url().replace('&bare=1', ''))
  const requests = page.locator('li.request', { hasText: 'GetCategoryBrief' })
  await requests.filter({ hasText: '200' }).first().click()
  await requests.getByText('"category_name": "平台通知"').waitFor()

  await page.getByText('Offline').click()
  await page.getByText('Start the page again').click()
  await requests.filter({ hasText: 'failed' }).first().waitFor()
})

test('a page that fails before it shows anything says why', async () => {
  const { page } = await openPreview('message')
  await page.route('**/message.ios.js', (route) => route.fulfill({ body: 'throw "no such file"' }))
  await page.reload()
  await page.locator('#screen', { hasText: 'no such file' }).waitFor()
})

test('the servers fail as the panel says', async () => {
  const { page } = await openPreview('message')
  await page.setViewportSize({ width: 1200, height: 800 })
  await page.goto(page.url().replace('bare=1', 'fault=expired'))
  const data = page.locator('#screen').getByText('平台通知')
  await page.locator('li', { hasText: 'yg.login' }).waitFor()
  await data.waitFor()

  const requests = page.locator('li.request', { hasText: 'GetCategoryBrief' })
  await page.getByText('HTTP 500').click()
  await page.getByText('Start the page again').click()
  await requests.getByText('500', { exact: true }).first().waitFor()

  await page.getByText('Broken JSON').click()
  await page.getByText('Start the page again').click()
  await data.waitFor()
})
