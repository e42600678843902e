/*
 * Opens the home page in the preview and checks how the amounts are hidden, unlocked and locked
 * again, and where the asset cards come to rest. `openHome` gives each test the same helpers:
 * `find` and `restOf` look inside the phone's screen, while `press` looks over the whole page. An
 * amount counts as hidden when its text is not in the screen at all, so the tests count the text
 * or wait for it to be detached.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TRADING_DAY } from '../../../host/circumstances'
import {
  closeWindow,
  complaintsOf,
  drag,
  openPreview,
  showPanel,
  takePicture,
  whenStill,
  type Phone,
} from './preview'

const TOTAL = '286,348.52'

async function openHome(phone: Phone) {
  const { page } = await openPreview('index', { time: TRADING_DAY, ...phone })
  const screen = page.locator('#screen')
  const find = (text: string) => screen.getByText(text, { exact: true })
  // The last match is taken, since a name may occur more than once; looking over the whole page
  // also reaches buttons that stand outside the screen.
  const press = (name: string) => page.getByRole('button', { name }).last().click()
  /** How far from the screen's left edge a text comes to rest. */
  const restOf = (text: string) =>
    whenStill(
      page,
      async () => (await find(text).boundingBox())!.x - (await screen.boundingBox())!.x,
    )
  // A new user's page gets no such call, so a test for one starts with whatever is on the screen.
  if (phone.user !== 'new') await closeWindow(page)
  return { page, find, press, restOf }
}

for (const [platform, night] of [
  ['ios', false],
  ['android', true],
] as const) {
  test(`a person unlocks the amounts and swipes to the trial card on ${platform}`, async () => {
    const { page, find, press, restOf } = await openHome({
      platform,
      night,
      hasGesturePassword: true,
    })
    await find('今日收益(元)').waitFor()
    await press('显示金额')
    await takePicture(page, `assets-prompt-${platform}`)
    await press('Refuse')
    await find('验证未通过').waitFor()
    // The refusal's message is awaited first; a count taken right after the press would be zero in
    // any case and prove nothing.
    assert.equal(await find(TOTAL).count(), 0)

    await press('显示金额')
    await press('Unlock')
    // `restOf` waits until the card stands still, so the boxes measured next are not those of a
    // moving card.
    assert.equal(await restOf(TOTAL), 20)
    // It follows the market.
    const today = page
      .locator('#screen')
      .getByText(/^[+-]\d+\.\d\d$/)
      .last()
    // Both boxes are read together, after the card has come to rest; equal `y` values mean that
    // the two figures stand on one line.
    const [total, profit] = await Promise.all(
      [find(TOTAL), today].map((text) => text.boundingBox()),
    )
    assert.equal(profit!.y, total!.y, "today's profit has rolled into its place")
    await takePicture(page, `assets-own-${platform}`)

    // The drag goes 240 to the right, and the trial card must then rest at 20, the same distance
    // from the edge as the own card before.
    await drag(find(TOTAL), 240)
    assert.equal(await restOf('8,000.00'), 20)
    await takePicture(page, `assets-trial-${platform}`)
    assert.deepEqual(await complaintsOf(page).allTextContents(), [])
  })
}

test('the panel locks the app again, and a face opens it', async () => {
  const { page, find, press } = await openHome({ hasGesturePassword: true })
  await showPanel(page)
  await find('我的理财金(元)').waitFor()
  await press('显示金额')
  await press('Unlock')
  await find(TOTAL).waitFor()
  await press('Lock again')
  // Locking has to take the amount out of the screen again; without this wait the last one could
  // be met by the amount from the first unlocking.
  await find(TOTAL).waitFor({ state: 'detached' })
  await press('Authorise by face')
  await find(TOTAL).waitFor()
})

test("a new user's trial card offers its gold", async () => {
  const { page, find, restOf } = await openHome({ user: 'new' })
  await find('领取赚收益').waitFor()
  // On a busy machine the user type comes too late for the card to come by itself.
  await page.getByRole('button', { name: '新人理财金(元)' }).click()
  assert.equal(await restOf('新人理财金(元)'), 20)
  await page.getByRole('button', { name: '显示金额' }).first().click()
  await find('8,888.00').waitFor()
  await takePicture(page, 'assets-offer')
})
