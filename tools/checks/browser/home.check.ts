// The home page as a whole. Its asset cards: assets.check.ts.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TRADING_DAY } from '../../../host/circumstances'
import { closeWindow, complaintsOf, drag, goOnline, openPreview, takePicture } from './preview'
import { whenStill, type Phone } from './preview'

const LAST_BANNER = { existing: '同卡进出，银行全程监管', new: '每天3分钟，看懂一只基金' }

async function openHome(phone: Phone) {
  // The trading day is only a default: it stands before the spread, so a time given with the phone
  // would replace it.
  const { page, requests } = await openPreview('index', { time: TRADING_DAY, ...phone })
  const screen = page.locator('#screen')
  const find = (text: string) => screen.getByText(text, { exact: true })
  const list = screen.locator('.scroll.y').first()

  // Takes the day picture first and then the night one, and leaves the page in night, so whatever
  // a test does afterwards happens in the dark look.
  async function keepPictures(name: string) {
    for (const look of ['day', 'night']) {
      await page.locator(`[name=night][value="${Number(look === 'night')}"]`).dispatchEvent('click')
      await takePicture(page, `home-${name}-${phone.platform}-${look}`)
    }
  }
  return { page, requests, screen, find, list, keepPictures }
}

for (const platform of ['ios', 'android'] as const) {
  for (const user of ['existing', 'new'] as const) {
    test(`the page of the ${user} user stands from head to foot, ${platform}`, async () => {
      const { page, screen, find, list, keepPictures } = await openHome({ platform, user })
      await find(LAST_BANNER[user]).waitFor()
      await find('股市行情').waitFor()
      if (user === 'existing') {
        await closeWindow(page)
        await page.getByRole('button', { name: '显示金额' }).last().click()
        await find('286,348.52').waitFor()
      }
      await keepPictures(user)

      await list.evaluate((view) => view.scrollTo(0, view.scrollHeight))
      await keepPictures(`${user}-foot`)
      // A missing or miscalculated value can reach the page as one of these words, which none of
      // the waits above would notice.
      assert.doesNotMatch((await screen.textContent())!, /undefined|NaN/)
      assert.deepEqual(await complaintsOf(page).allTextContents(), [])
    })
  }

  test(`a pull reloads the feed and ends, ${platform}`, async () => {
    const { page, requests, find } = await openHome({ platform, user: 'new' })
    const heightOf = async () => (await find('更多').boundingBox())!.y
    await find('股市行情').waitFor()
    // The height is taken only once the page has stopped moving, since the end of this test
    // compares with it exactly.
    const rest = await whenStill(page, heightOf)
    // The wait is set up before the drag, or a request sent while the finger still moves could be
    // missed.
    const asked = page.waitForRequest((request) => /INDEX/.test(request.postData() ?? ''))
    await drag(find('稳健理财').first(), 0, 260)
    await asked
    const isBack = ([text, y]: readonly [Element, number]) => text.getBoundingClientRect().y === y
    // waitForFunction hands over a single argument, so the element and its height travel as a
    // pair. The browser then compares them until the feed is back at its resting place.
    await page.waitForFunction(isBack, [(await find('更多').elementHandle())!, rest] as const)
    // Two in all: one from opening the page and one from the pull.
    assert.equal(requests.filter(({ url }) => url.includes('FaqvQueryAssetIndex')).length, 2)
  })

  test(`a first visit without a network says so, and its retry loads the page, ${platform}`, async () => {
    const { page, find, keepPictures } = await openHome({ platform, isOffline: true })
    await find('点击重试').waitFor()
    await keepPictures('offline')
    await goOnline(page)
    await find('点击重试').click()
    // No user was named when this page was opened, and it must end with the banner of the existing
    // user.
    await find(LAST_BANNER.existing).waitFor()
    assert.equal(await find('点击重试').count(), 0)
  })

  test(`skeletons stand until the servers answer, ${platform}`, async () => {
    const { page, find, keepPictures } = await openHome({ platform, fault: 'silent' })
    await find('我的资产(元)').waitFor()
    await keepPictures('skeletons')
    // The pull test finds this text in a loaded feed, so a count of zero shows that no feed had
    // replaced the skeletons by the time the pictures were taken.
    assert.equal(await page.getByText('更多', { exact: true }).count(), 0)
  })
}
