/*
 * Opens the gallery in two looks and works through its feed by clicks: one that must add a
 * blank-hit line to the log, a guide of two steps, and a tab with a table. Steps wait for a text
 * or a log line before the next click, and pictures are kept on the way.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { openPreview, takePicture, type Phone } from './preview'

const looks: Record<string, Phone> = {
  'ios-day': { platform: 'ios' },
  'android-night': { platform: 'android', night: true },
}

for (const [look, phone] of Object.entries(looks)) {
  test(`the gallery's feed has a late blank, a guide and tabs, ${look}`, async () => {
    const { page } = await openPreview('gallery', phone)
    const find = (text: string) => page.locator('#screen').getByText(text, { exact: true })
    async function keepPicture(text: string, name: string) {
      await find(text).evaluate((view) => view.scrollIntoView({ block: 'center' }))
      await takePicture(page, `columns-${look}-${name}`)
    }
    await find('+2.35%').waitFor()

    const hits = page.locator('#lines li', { hasText: 'develop.check.blank-hit' })
    await hits.first().waitFor({ state: 'attached' })
    const before = await hits.count()
    await find('延迟空白').click()
    // nth counts from zero, so with two hits beforehand nth(2) is the third: only a new line ends
    // this wait.
    await hits.nth(before).waitFor({ state: 'attached' })

    await find('新手引导').click()
    for (const [step, button] of ['下一步', '我知道了'].entries()) {
      await keepPicture(button, `guide-${step + 1}`)
      await find(button).click()
    }

    await find('业绩对比').click()
    await keepPicture('最大回撤', 'table')
    assert.equal(await find('立即认购').count(), 0)
    assert.equal(await find('我知道了').count(), 0)
  })
}
