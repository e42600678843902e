// The mine page as a whole.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TRADING_DAY } from '../../../../host/circumstances'
import { complaintsOf, drag, openPreview, takePicture, whenStill, type Phone } from '../preview'

const TIP = /已连涨5天/

/**
 * The phone's settings are spread last, so a test may override the fixed trading time. All helpers
 * returned here work on this one page and share isNight.
 */
async function openMine(phone: Phone) {
  const { page } = await openPreview('mine', { time: TRADING_DAY, ...phone })
  const screen = page.locator('#screen')
  const find = (text: string | RegExp) => screen.getByText(text, { exact: true })
  const list = screen.locator('.scroll.y').first()
  // Starts as day because no phone in these tests sets night. Each keepPictures call flips it
  // once, so the first call takes day then night, and the next one night then day.
  let isNight = false

  /** In both looks, beginning with the one that the phone has. */
  async function keepPictures(name: string) {
    const keep = () =>
      takePicture(page, `mine/${name}-${phone.platform}-${isNight ? 'night' : 'day'}`)
    await keep()
    isNight = !isNight
    // The event is sent straight to the input, whose value is "1" for night and "0" for day, so it
    // needn't be in view.
    await page.locator(`[name=night][value="${Number(isNight)}"]`).dispatchEvent('click')
    await keep()
    assert.doesNotMatch((await screen.textContent())!, /undefined|NaN/)
  }

  async function reveal(total: string) {
    await find(TIP).waitFor()
    await page.getByRole('button', { name: '显示金额' }).click()
    // A locator can't be handed to a function that runs in the page, but element handles can.
    // Their order decides which one is above and which below.
    const views = await Promise.all([total, '今日收益'].map((text) => find(text).elementHandle()))
    // Today's profit has slid up under the total.
    await page.waitForFunction(
      ([above, below]) =>
        below!.getBoundingClientRect().top - above!.getBoundingClientRect().bottom < 10,
      views,
    )
  }

  const signs = () => page.locator('#phone').getAttribute('data-signs')
  const complaints = () => complaintsOf(page).allTextContents()
  return { page, find, list, keepPictures, reveal, signs, complaints }
}

for (const [name, phone] of Object.entries<Phone>({
  'level-3': { platform: 'ios' },
  older: { platform: 'android', hostVersion: '3.2.5' },
})) {
  test(`the page stands from head to foot: ${name}`, async () => {
    const mine = await openMine({ ...phone, newerVersion: '9.1.0' })
    await mine.reveal('286,348.52')
    await mine.keepPictures(name)
    await mine.page.getByLabel('有新版本').scrollIntoViewIfNeeded()
    await mine.keepPictures(`${name}-foot`)
    assert.deepEqual(await mine.complaints(), [])
  })
}

for (const [name, phone] of Object.entries<Phone>({
  'level-1': { platform: 'android', memberLevel: 1, user: 'second' },
  'level-4': { platform: 'ios', memberLevel: 4, user: 'second' },
  'level-6': { platform: 'android', memberLevel: 6, user: 'second' },
  'new-user': { platform: 'ios', user: 'new' },
})) {
  test(`the look of ${name}`, async () => {
    const mine = await openMine(phone)
    // The new user's amounts stay hidden, so the wait for the tip that reveal would do is done
    // here.
    if (phone.user === 'new') await mine.find(TIP).waitFor()
    else await mine.reveal('105,948.95')
    await mine.keepPictures(name)
    assert.deepEqual(await mine.complaints(), [])
  })
}

test('the guide holds the page of a diamond member still, until it is closed', async () => {
  const mine = await openMine({ platform: 'ios', memberLevel: 5 })
  const offset = () => whenStill(mine.page, () => mine.list.evaluate((view) => view.scrollTop))
  await mine.find('我知道了').waitFor()
  // The same drag is made again after the guide is closed, where it has to scroll. That shows that
  // the guide is what holds the list at 0 here.
  await drag(mine.find('点此查看新版会员权益'), 0, -200)
  assert.equal(await offset(), 0)
  assert.equal(await mine.signs(), 'light')
  await mine.keepPictures('guide')

  await mine.find('我知道了').click()
  await mine.reveal('286,348.52')
  await mine.keepPictures('level-5')
  await drag(mine.find('资产分析'), 0, -200)
  assert.notEqual(await offset(), 0)
  assert.deepEqual(await mine.complaints(), [])
})

test('skeleton and default columns stand until the servers answer', async () => {
  // With silent servers there are no amounts to wait for, so reveal is left out and the pictures
  // are taken as soon as a default column stands.
  const mine = await openMine({ platform: 'android', fault: 'silent' })
  await mine.find('工资理财').waitFor()
  await mine.keepPictures('skeleton')
})
