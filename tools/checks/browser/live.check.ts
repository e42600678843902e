// The live card, and what stands with it on the home page: the calendars and the footer.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TRADING_DAY } from '../../../host/circumstances'
import { complaintsOf, openPreview, takePicture, type Phone } from './preview'

const looks: Record<string, Phone> = {
  'ios-day': { platform: 'ios' },
  'android-night': { platform: 'android', night: true },
}

async function open(bundle: string, phone: Phone) {
  // The time comes after the spread, so the pages opened here are on the trading day whatever the
  // phone says.
  const { page, requests } = await openPreview(bundle, { ...phone, time: TRADING_DAY })
  const find = (text: string) => page.locator('#screen').getByText(text, { exact: true })
  async function keepPicture(text: string, name: string) {
    // The text must match exactly one element, since evaluate on a locator refuses several. For a
    // text that occurs twice, pass a neighbour that does not.
    await find(text).evaluate((view) => view.scrollIntoView({ block: 'center' }))
    await takePicture(page, name)
  }
  return { page, requests, find, keepPicture }
}

for (const [look, phone] of Object.entries(looks)) {
  test(`the gallery's live card names its guest and lets its hearts rise, ${look}`, async () => {
    const { find, keepPicture, page } = await open('gallery', phone)
    await find('12月26日 19:30').waitFor()

    const like = await page.locator('#screen [style*="7367c233"]').elementHandle()
    // Runs in the browser and counts the icon's siblings that can be seen. An opacity of up to 0.1
    // counts as hidden, so a heart that has all but faded no longer adds to the number.
    const shownHearts = (icon: Element) =>
      [...icon.parentElement!.children].filter(
        (view) => view !== icon && Number(getComputedStyle(view).opacity) > 0.1,
      ).length
    assert.equal(await like!.evaluate(shownHearts), 0)
    await find('点赞动画').click()
    // The count itself is the condition: zero keeps the wait going, and the first heart above 0.1
    // ends it.
    await page.waitForFunction(shownHearts, like!)

    const about = find('资深基金经理')
    // Text that is cut off has a scrollWidth beyond its clientWidth, so this holds only if the
    // whole description fits.
    const isWhole = await about.evaluate((view) => view.scrollWidth <= view.clientWidth)
    assert(isWhole, "a guest's long name leaves their description its room")

    await keepPicture('直播中', `live-gallery-${look}`)
    assert.deepEqual(await complaintsOf(page).allTextContents(), [])
  })

  test(`a new user's home page has the calendars and the statements, ${look}`, async () => {
    const newUser = { ...phone, user: 'new', isFromTab: true } as const
    const { find, keepPicture, page } = await open('index', newUser)
    // nth(1) is the second match, so the text must be there at least twice.
    await find('昨日收益+1.23元已到账').nth(1).waitFor()
    await keepPicture('收益日历', `calendar-home-${look}`)
    await find('Kelmora官方').waitFor()
    await keepPicture('查看资金安全保障', `footer-new-user-${look}`)

    // The footer is no placement, so no other check photographs it.
    await page.locator(`[name=night][value="${Number(!phone.night)}"]`).dispatchEvent('click')
    // The name carries the look just switched to, not the one of the test: ios-day sends the value
    // 1 and ends in night, android-night sends 0 and ends in day.
    await takePicture(page, `footer-new-user-${phone.platform}-${phone.night ? 'day' : 'night'}`)
  })
}

test("a tap on the home page's tab brings another broadcast", async () => {
  const { find, keepPicture, page, requests } = await open('index', { isFromTab: true })
  // The panel is hidden beside a bare phone, but it works.
  const press = (action: string) => page.locator(`[data-action=${action}]`).dispatchEvent('click')
  const offer = page.locator('#screen [style*=window-saving]')
  await offer.waitFor()
  await press('back')
  // The window must be gone before the pictures below, or it could lie over them.
  await offer.waitFor({ state: 'detached' })
  await keepPicture('红利还能拿吗？', 'live-home')
  await keepPicture('Kelmora官方理财平台·资金安全有保障', 'footer')

  // At the top of the page the tap may also reload the feed, and the column with it.
  await press('tapTab')
  await find('短债怎么选').waitFor()
  // The last picture left the page scrolled to its footer, away from the top, so the tap must
  // bring the new broadcast without a second FetchFeeds.
  assert.equal(requests.filter(({ url }) => url.includes('FetchFeeds')).length, 1)
})
