/*
 * Shows the amounts on the mine page and checks how they are laid out: today's profit slides up to
 * rest close below the total, and two asset titles share a left edge with their amounts. Each
 * platform runs with its own user, one of them by night.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TRADING_DAY } from '../../../../host/circumstances'
import { complaintsOf, openPreview, takePicture, whenStill } from '../preview'

for (const [platform, user, night] of [
  ['ios', 'existing', false],
  ['android', 'second', true],
] as const) {
  test(`the ${user} user opens the eye and sees today's profit on ${platform}`, async () => {
    const { page } = await openPreview('mine', { time: TRADING_DAY, platform, user, night })
    const boxOf = async (text: string | RegExp) =>
      (await page.locator('#screen').getByText(text, { exact: true }).first().boundingBox())!
    await page.getByRole('button', { name: '显示金额' }).click()

    // Measured from top to top, so the gap includes the height of the total itself.
    const underTotal = async () => (await boxOf('今日收益')).y - (await boxOf(/^\d{3},\d{3}\./)).y
    const deadline = Date.now() + 20_000
    while ((await underTotal()) > 50) {
      assert(Date.now() < deadline, "today's chip slides in")
      await page.waitForTimeout(100)
    }
    assert((await whenStill(page, underTotal)) > 30, "today's chip rests under the total")

    for (const [title, amount] of [
      ['活期资产', /^(52,544|38,353)\./],
      ['稳健资产', /^(150,046|67,595)\./],
    ] as const) {
      // One pixel is allowed for rounding: 16.4 against 16 passes, 18 against 16 doesn't.
      const offset = (await boxOf(title)).x - (await boxOf(amount)).x
      assert(Math.abs(offset) <= 1, `${title} stands ${offset} off its amount`)
    }
    await takePicture(page, `mine-assets-${platform}`)
    assert.deepEqual(await complaintsOf(page).allTextContents(), [])
  })
}
