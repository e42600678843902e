/*
 * Opens the toolbox page on both platforms and uses it as a person would: by tabs, tools, the
 * banner and the window for the desktop. Each test gets its helpers from `openToolbox`, leaves the
 * page by a tap, and checks the address that `comeBack` answers before it goes on. Faults are
 * asked for last, so that they cover the whole visit.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Locator } from 'playwright-core'
import { onBoth, openToolbox } from '../open-toolbox'
import { drag, goOnline, takePicture, whenStill } from '../preview'

test(
  'tabs, tools and the way back',
  onBoth(async (platform) => {
    const toolbox = await openToolbox('vaz', { platform, isOffline: true })
    const { comeBack, find, goTo, page } = toolbox
    await goTo('选基金', '多维选基')
    await takePicture(page, `vaz/built-in-${platform}`)

    await goOnline(page)
    // Going online only lifts the block on later requests; the reload makes the page ask again.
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
    const toolbox = await openToolbox('vaz', { platform, night: true, width: 430 })
    const { comeBack, find, goTo, page, screen } = toolbox
    const banner = screen.locator('.pager')
    const leftOf = async (target: Locator) => (await target.boundingBox())!.x
    // How far the card lies from the left edge of the banner: 0 when it is in place, more than 0
    // when it waits to the right.
    const offCentre = async () =>
      (await leftOf(screen.getByLabel('复利计算'))) - (await leftOf(banner))
    async function isTurnedByHand() {
      const before = await offCentre()
      // A card on the right is pulled in by a drag to the left, otherwise the drag goes right. The
      // finger moves 220, so a banner that merely followed it stays under the 300 asked for below;
      // only a real turn goes beyond.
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
    // The two platforms lead to different places from the same button.
    assert.match(await comeBack(), platform === 'ios' ? /app-guide/ : /func_finance/)
    await toolbox.hasNoFaults()
  }),
)
