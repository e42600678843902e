import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Locator } from 'playwright-core'
import type { Platform } from '../../../../host/bundles'
import {
  complaintsOf,
  drag,
  expectSoon,
  goOnline,
  openPreview,
  takePicture,
  whenStill,
  type Phone,
} from '../preview'

async function openToolbox(phone: Phone) {
  const { page } = await openPreview('vaz', phone)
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
const onBoth = (check: (platform: Platform) => Promise<void>) => async () => {
  await Promise.all([check('ios'), check('android')])
}

test(
  'tabs, tools and the way back',
  onBoth(async (platform) => {
    const toolbox = await openToolbox({ platform, isOffline: true })
    const { comeBack, find, goTo, page } = toolbox
    await goTo('选基金', '多维选基')
    await takePicture(page, `vaz/built-in-${platform}`)

    await goOnline(page)
    await page.reload()
    await toolbox.takesTaps()
    await find('持仓透视').click()
    assert.match(await comeBack(), /OChannel=\w{15}&token=\w+&unique=[\da-f]{64}$/)
    await find('最近使用').waitFor()
    await takePicture(page, `vaz/top-${platform}-day`)
    await goTo('看行情', '微观行情')
    await takePicture(page, `vaz/scrolled-${platform}-day`)
    await toolbox.reachEnd()
    await toolbox.hasNoFaults()
  }),
)

test(
  'banner and desktop, at night on a large phone',
  onBoth(async (platform) => {
    const toolbox = await openToolbox({ platform, night: true, width: 430 })
    const { comeBack, find, goTo, page, screen } = toolbox
    const banner = screen.locator('.pager')
    const leftOf = async (target: Locator) => (await target.boundingBox())!.x
    const offCentre = async () =>
      (await leftOf(screen.getByLabel('复利计算'))) - (await leftOf(banner))
    async function isTurnedByHand() {
      const before = await offCentre()
      await drag(banner, before > 0 ? -220 : 220)
      return Math.abs((await whenStill(page, offCentre)) - before) > 300
    }
    await toolbox.takesTaps()
    // It also turns by itself, which may undo one swipe.
    assert((await isTurnedByHand()) || (await isTurnedByHand()))
    await banner.click()
    assert.match(await comeBack(), /from=banner|compound|thirdEntry=banner/)
    await find('最近使用').waitFor()
    await takePicture(page, `vaz/top-${platform}-night`)
    await goTo('看行情', '微观行情')
    await takePicture(page, `vaz/scrolled-${platform}-night`)
    await toolbox.reachEnd()
    await takePicture(page, `vaz/end-${platform}-night`)

    await screen.getByLabel('分享').click()
    await page.getByTitle('addShortcut').click()
    await find('将更多功能钉至桌面').waitFor()
    await takePicture(page, `vaz/widget-${platform}`)
    await find('添加到桌面').click()
    assert.match(await comeBack(), platform === 'ios' ? /app-guide/ : /func_finance/)
    await toolbox.hasNoFaults()
  }),
)
