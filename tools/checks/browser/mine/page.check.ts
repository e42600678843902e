// The mine page as a whole.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TRADING_DAY } from '../../../../host/circumstances'
import { complaintsOf, drag, openPreview, takePicture, whenStill, type Phone } from '../preview'

const TIP = /已连涨5天/
const OLD_HOST = '3.2.5'

async function openMine(phone: Phone) {
  const { page, requests } = await openPreview('mine', { time: TRADING_DAY, ...phone })
  const screen = page.locator('#screen')
  const find = (text: string | RegExp) => screen.getByText(text, { exact: true })
  const list = screen.locator('.scroll.y').first()
  const scrollTo = (top: number) => list.evaluate((view, top) => view.scrollTo(0, top), top)
  let isNight = false

  /** In both looks, beginning with the one that the phone has. */
  async function keepPictures(name: string) {
    const keep = () =>
      takePicture(page, `mine/${name}-${phone.platform}-${isNight ? 'night' : 'day'}`)
    await keep()
    isNight = !isNight
    await page.locator(`[name=night][value="${Number(isNight)}"]`).dispatchEvent('click')
    await keep()
    assert.doesNotMatch((await screen.textContent())!, /undefined|NaN/)
  }

  async function reveal(total: string) {
    await find(TIP).waitFor()
    await page.getByRole('button', { name: '显示金额' }).click()
    await find(total).waitFor()
  }

  const signs = () => page.locator('#phone').getAttribute('data-signs')
  const complaints = () => complaintsOf(page).allTextContents()
  return { page, requests, find, list, scrollTo, keepPictures, reveal, signs, complaints }
}

for (const [platform, hostVersion, name] of [
  ['ios', undefined, 'level-3'],
  ['android', undefined, 'level-3'],
  ['ios', OLD_HOST, 'older'],
  ['android', OLD_HOST, 'older'],
] as const) {
  test(`the page stands from head to foot: ${name}, ${platform}`, async () => {
    const mine = await openMine({ platform, hostVersion, newerVersion: '9.1.0' })
    await mine.reveal('286,348.52')
    await mine.keepPictures(name)
    await mine.scrollTo(620)
    await mine.keepPictures(`${name}-services`)
    await mine.scrollTo(9999)
    await takePicture(mine.page, `mine/${name}-foot-${platform}-day`)
    await mine.page.getByLabel('有新版本').waitFor()
    assert.deepEqual(await mine.complaints(), [])
  })
}

for (const [name, phone] of Object.entries<Phone>({
  'level-1': { platform: 'android', memberLevel: 1, user: 'second' },
  'level-4': { platform: 'ios', memberLevel: 4, user: 'second' },
  'level-6': { platform: 'android', memberLevel: 6 },
  'new-user': { platform: 'ios', user: 'new' },
})) {
  test(`the look of ${name}`, async () => {
    const mine = await openMine(phone)
    if (phone.user === 'second') await mine.reveal('105,948.95')
    else await mine.find(TIP).waitFor()
    await mine.keepPictures(name)
    assert.deepEqual(await mine.complaints(), [])
  })
}

test('the guide holds the page of a diamond member still, until it is closed', async () => {
  const mine = await openMine({ platform: 'ios', memberLevel: 5 })
  const offset = () => whenStill(mine.page, () => mine.list.evaluate((view) => view.scrollTop))
  await mine.find('我知道了').waitFor()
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

for (const [name, hostVersion] of [['skeleton'], ['older-skeleton', OLD_HOST]]) {
  test(`the default columns stand until the servers answer: ${name}`, async () => {
    const mine = await openMine({ platform: 'android', hostVersion, fault: 'silent' })
    await mine.find('工资理财').waitFor()
    await mine.keepPictures(name)
  })
}
