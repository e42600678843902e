// The new fund and the comparison in the home feed, where Android loads them late.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TRADING_DAY } from '../../../host/circumstances'
import { complaintsOf, openPreview, takePicture } from './preview'

test('the home feed offers a new fund and a lead over cash, and a click opens the fund', async () => {
  const { page } = await openPreview('index', { platform: 'android', time: TRADING_DAY })
  const screen = page.locator('#screen')
  const text = (wanted: string) => screen.getByText(wanted, { exact: true })

  // The window of the day lies over the feed.
  const offer = screen.locator('[style*="/images/window-"]').first()
  await offer.waitFor()
  await page.locator('[data-action=back]').dispatchEvent('click')
  await offer.waitFor({ state: 'detached' })

  await text('认购中 距结束').scrollIntoViewIfNeeded()
  await takePicture(page, 'home-new-fund')
  await text('108%').scrollIntoViewIfNeeded()
  await takePicture(page, 'home-comparison')

  await text('108%').click()
  await page.locator('.outside', { hasText: 'product/detail/index?fund_code=910102' }).waitFor()
  assert.deepEqual(await complaintsOf(page).allTextContents(), [])
})
