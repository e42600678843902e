// The index column under real clicks.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TRADING_DAY } from '../../../host/circumstances'
import { toStartParams } from '../../../host/server/services/placements/opening'
import { INDICES } from '../../../host/server/services/placements/samples/indices'
import { complaintsOf, openPreview, takePicture } from './preview'

test('a tab without enough rates says so, and the last tab outlives a restart', async () => {
  // The test depends on a sample of this name in INDICES: without it, find gives undefined.
  const startParams = toStartParams(INDICES.find(({ name }) => name === 'index-caps')!)
  const { page } = await openPreview('preLook', { time: TRADING_DAY, startParams })
  const text = (wanted: string) => page.locator('#screen').getByText(wanted, { exact: true })

  await text('盘中异动').click()
  await text('暂无内容').waitFor()
  await takePicture(page, 'index-empty')
  await text('本周自选').click()
  await text('电子').click()
  await page
    .locator('#lines li', { hasText: 'industry/detail?indexCode=801080' })
    .first()
    .waitFor({ state: 'attached' })
  assert.deepEqual(await complaintsOf(page).allTextContents(), [])

  // Nothing is clicked after the reload, so the page itself must bring back the tab that was open.
  await page.reload()
  await text('电子').waitFor()
})

test('coming back from an index to the home page asks for fresh values', async () => {
  const { page, requests } = await openPreview('index', { time: TRADING_DAY, user: 'new' })
  // Takes a recorded address as well as a request's body, which is null when nothing was posted.
  const isWanted = (text?: string | null) => Boolean(text?.includes('ConstituentStockQuote'))
  const strip = page.locator('#screen').getByText('成分股').nth(1)
  await strip.scrollIntoViewIfNeeded()
  await takePicture(page, 'index-column-at-home')
  // Exactly one request so far: scrolling to the strip and taking the picture must not have asked
  // again.
  assert.equal(requests.filter(({ url }) => isWanted(url)).length, 1)

  await strip.click()
  // The wait stands first in the array, so it is already listening when the click sends the page
  // back.
  await Promise.all([
    page.waitForRequest((request) => isWanted(request.postData())),
    page.getByText('Back to the page').click(),
  ])
})
