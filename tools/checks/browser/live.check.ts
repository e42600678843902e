import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TRADING_DAY } from '../../../host/circumstances'
import { complaintsOf, openPreview, takePicture, type Phone } from './preview'

const looks: Record<string, Phone> = {
  'ios-day': { platform: 'ios' },
  'android-night': { platform: 'android', night: true },
}

for (const [look, phone] of Object.entries(looks)) {
  test(`the gallery's live card lets its hearts rise, ${look}`, async () => {
    const { page } = await openPreview('gallery', { ...phone, time: TRADING_DAY })
    const find = (text: string) => page.locator('#screen').getByText(text, { exact: true })
    await find('12月26日 19:30').waitFor()

    const like = await page.locator('#screen [style*="7367c233"]').elementHandle()
    const shownHearts = (icon: Element) =>
      [...icon.parentElement!.children].filter(
        (view) => view !== icon && Number(getComputedStyle(view).opacity) > 0.1,
      ).length
    assert.equal(await like!.evaluate(shownHearts), 0)
    await find('点赞动画').click()
    await page.waitForFunction(shownHearts, like!)

    await find('直播中').evaluate((view) => view.scrollIntoView({ block: 'center' }))
    await takePicture(page, `live-${look}`)
    assert.deepEqual(await complaintsOf(page).allTextContents(), [])
  })
}
