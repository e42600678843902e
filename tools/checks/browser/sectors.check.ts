// The hot topics and the industry ranking under real clicks.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Page } from 'playwright-core'
import { TRADING_DAY } from '../../../host/circumstances'
import { closeWindow, complaintsOf, openPreview, takePicture } from './preview'

/**
 * Exact, so that a longer text which only contains the wanted one isn't taken for it.
 */
const text = (page: Page, wanted: string) =>
  page.locator('#screen').getByText(wanted, { exact: true })

/**
 * Being attached is enough: the preview opens with the phone alone, and the lists beside it are
 * hidden.
 */
const logged = (page: Page, hasText: string) =>
  page.locator('#lines li', { hasText }).first().waitFor({ state: 'attached' })

test('the home feed has the hot list and the ranking, whose missing picture is replaced', async () => {
  const { page } = await openPreview('index', { platform: 'android', time: TRADING_DAY })
  // The window lies over the feed and would take the taps, so it goes first.
  await closeWindow(page)
  await text(page, '创新药出海提速').scrollIntoViewIfNeeded()
  await takePicture(page, 'hot-list-at-home')

  await text(page, '行业估值').click()
  await page.locator('#screen [style*="industry-default"]').scrollIntoViewIfNeeded()
  await takePicture(page, 'industry-ranking-at-home')
  await text(page, '计算机').click()
  await logged(page, 'industryid=01801750&curtab=valuate')
  // Read at the end, so that complaints caused by the scrolling and the taps count as well.
  assert.deepEqual(await complaintsOf(page).allTextContents(), [])
})

test('the single card of a new user opens its index', async () => {
  const { page } = await openPreview('index', { time: TRADING_DAY, user: 'new' })
  // Finds the element that has the name exactly two levels below it, then the button inside that
  // element, so the button of another card can't be clicked.
  const button = page.locator('#screen :has(> * > :text-is("绿色能源"))').getByText('查看详情')
  await button.scrollIntoViewIfNeeded()
  await takePicture(page, 'hot-single-at-home')
  await button.click()
  await logged(page, 'stock-index/detail?indexCode=399711&market=0')
})
