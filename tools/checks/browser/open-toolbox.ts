import assert from 'node:assert/strict'
import type { Locator } from 'playwright-core'
import type { Platform } from '../../../host/bundles'
import { complaintsOf, drag, expectSoon, openPreview, whenStill, type Phone } from './preview'

/** Opens one of the page bundles that show the toolbox. */
export async function openToolbox(bundle: string, phone: Phone) {
  const { page } = await openPreview(bundle, phone)
  const screen = page.locator('#screen')
  const list = screen.locator('.scroll.y')
  const tabBar = screen.locator('.sticky')
  const find = (text: string) => screen.getByText(text, { exact: true })
  const boxOf = async (target: Locator) => (await target.boundingBox())!
  const bottomOf = (target: Locator) => boxOf(target).then(({ y, height }) => y + height)
  const missing: string[] = []
  // For a drawing that isn't there the preview answers with its own page.
  page.on('response', (response) => {
    const isPage = response.headers()['content-type']?.includes('html')
    if (isPage && response.url().includes('/images/')) missing.push(response.url())
  })
  const chosenTab = () => tabBar.locator('[style*="font-weight: 500"]').textContent()

  return {
    page,
    screen,
    find,

    /** A click that the loading layer keeps off would scroll the list to try again. */
    async takesTaps() {
      await find('持仓透视').waitFor()
      await screen.locator('[style*="z-index: 100;"]').waitFor({ state: 'detached' })
    },

    /** Taps a tab, and waits for the card with this first group to stand right below the bar. */
    async goTo(tab: string, group: string) {
      const card = find(group).locator('../..')
      const gap = async () => (await boxOf(card)).y - (await bottomOf(tabBar))
      // Cards that have just moved are measured a moment later.
      await whenStill(page, gap)
      await tabBar.getByText(tab).click()
      await expectSoon(page, async () => Math.abs(await whenStill(page, gap)) <= 1.5, true)
      await expectSoon(page, chosenTab, tab)
    },

    /** Answers what the app has opened, and comes back. */
    async comeBack() {
      const target = await page.locator('.outside p').textContent()
      await page.getByText('Back to the page').click()
      return target!
    },

    async reachEnd() {
      const last = screen.getByText('本页面中工具服务')
      const isReached = async () => (await bottomOf(last)) < (await bottomOf(screen)) - 30
      await expectSoon(page, () => drag(list, 0, -330).then(isReached), true)
      await expectSoon(page, chosenTab, '享生活')
      const ground = tabBar.locator('[style*="background-color"]').first()
      assert.match(
        await ground.evaluate(({ style }) => style.backgroundColor),
        /^rgb\(/,
        'the tab bar is opaque',
      )
    },

    async hasNoFaults() {
      const complaints = complaintsOf(page).filter({ hasNotText: 'Network Error' })
      assert.deepEqual([...(await complaints.allTextContents()), ...missing], [])
    },
  }
}

/** Side by side, to save time. */
export const onBoth = (check: (platform: Platform) => Promise<void>) => async () => {
  await Promise.all([check('ios'), check('android')])
}
