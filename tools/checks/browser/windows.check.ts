// Real taps on windows. The pictures of those that the preview page opens: placements.check.ts.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Locator, Page } from 'playwright-core'
import { toStartParams } from '../../../host/server/services/placements/opening'
import { WINDOWS } from '../../../host/server/services/placements/samples/windows'
import { complaintsOf, openPreview, takePicture } from './preview'

/**
 * Locators look things up only when they are used, so these can be made before any window is open
 * and serve for one window after another.
 */
function partsOf(page: Page) {
  const dialog = page.locator('#screen .modal')
  return {
    dialog,
    // Windows are told apart by the file name of their picture, which stands in the style of a
    // view.
    picture: (name: string) => dialog.locator(`[style*="${name}.svg"]`),
    close: dialog.locator('[style*="data:image"]'),
    closed: () => dialog.waitFor({ state: 'detached' }),
    // An empty address matches whatever was opened outside, so a count of 0 for it means that
    // nothing was.
    outside: (address: string) => page.locator('.outside', { hasText: address }),
    // The panel is hidden beside a bare phone, but it works.
    pressBack: () => page.locator('[data-action=back]').dispatchEvent('click'),
  }
}

/**
 * A view that isn't visible has no box, so callers wait for it first.
 */
const boxOf = async (view: Locator) => (await view.boundingBox())!

// Each platform is paired with one look, so two runs cover both platforms as well as day and
// night.
for (const [platform, night] of [
  ['ios', false],
  ['android', true],
] as const) {
  test(`windows take taps where they should, ${platform}`, async () => {
    const { page } = await openPreview('gallery', { platform, night })
    const { close, closed, dialog, outside, picture, pressBack } = partsOf(page)
    const press = (text: string) => page.locator('#screen').getByText(text, { exact: true }).click()
    // The last to come in; after them the page lies still.
    await page.locator('#screen [style*=fund-line]').nth(1).waitFor()

    await press('公告窗')
    await picture('window-notice').waitFor()
    await takePicture(page, `window-notice-${platform}`)
    const { x, y } = await boxOf(dialog)
    // A tap 100 right of and 80 below the corner of the dialog must leave the window open: the
    // next line still has to find its picture, whose click is what closes it.
    await page.mouse.click(x + 100, y + 80)
    await picture('window-notice').click()
    await closed()

    await press('动画兜底图')
    await picture('window-gold-still').waitFor()
    await pressBack()
    await closed()

    await press('升级黑金')
    await dialog.getByText('黑金会员').waitFor()
    await close.click()
    await closed()

    await press('播放入场')
    for (const text of ['卡片', '弹窗']) {
      // The entrance is over once the parent of each text has reached full opacity.
      await page.locator(`#screen [style*="opacity: 1"] > :text-is("${text}")`).waitFor()
    }
    // None of the taps so far may have opened an address. This has to stand before the birthday
    // window, whose button does open one.
    assert.equal(await outside('').count(), 0)

    await press('生日礼物')
    await dialog.getByText('去拆礼物').click()
    await outside('/h5/v6/pages/vip/birthday/index?prize_id=B2026').waitFor()
    await closed()
    // On a busy machine the calls of the page's start may time out; no window waits for them.
    const faults = complaintsOf(page).filter({ hasNotText: 'timeout of' })
    assert.deepEqual(await faults.allTextContents(), [])
  })
}

/**
 * The name must be one of the window samples; the start parameters made from it open that window
 * at once.
 */
function open(name: string, hostVersion: string) {
  const sample = WINDOWS.find((each) => each.name === name)!
  return openPreview('preLook', { startParams: toStartParams(sample), hostVersion })
}

test("the preview page's dialog has the picture's proportions, and opens its link", async () => {
  const { page } = await open('window-picture', '2.15.6')
  const { closed, dialog, outside, picture } = partsOf(page)
  const { width, height } = await boxOf(picture('window-saving'))
  // Rounded to three places, so a fraction of a pixel doesn't matter: a share from about 0.7865 to
  // 0.7875 passes.
  assert.equal((width / (await boxOf(dialog)).width).toFixed(3), '0.787')
  assert.equal((width / height).toFixed(2), '0.75')
  await picture('window-saving').click()
  await outside('saving-plan').waitFor()
  await closed()
})

test('an older host draws the window itself', async () => {
  const { page } = await open('window-animation-at-home', '2.15.5')
  // At this version the window is a `.popup` with an `img`, not the `.modal` that `partsOf` looks
  // into, so only `outside` is of use from there.
  await page.locator('.popup img[src*=window-gold-week]').waitFor()
  await takePicture(page, 'window-host-popup')
  await page.getByLabel('Hotspot 1').click()
  await partsOf(page).outside('fund/gold').waitFor()
})
