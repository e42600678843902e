import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Locator } from 'playwright-core'
import { complaintsOf, drag, expectSoon, goOnline, openPreview, takePicture, whenStill, type Phone } from '../preview'

async function openToolbox(phone: Phone) {
  const { page } = await openPreview('vaz', phone)
  const screen = page.locator('#screen')
  const list = screen.locator('.scroll.y')
  const tabBar = screen.locator('.sticky')
  const find = (text: string) => screen.getByText(text, { exact: true })
  const boxOf = async (target: Locator) => (await target.boundingBox())!
  const bottomOf = (target: Locator) => boxOf(target).then(({ y, height }) => y + height)
  const missing: string[] = []
  // For a drawing that isn't there the preview answers with its own page.
  page.on('response', (response) => {
    const isPage = response.headers()['content-type']?.includes('html')
    if (isPage && response.url().includes('/images/')) missing.push(response.url())
  })
  const chosenTab = () =>
    tabBar.locator('[style*="font-weight: 500"]').textContent()

  return {
    page,
    screen,
    find,
    list,
    tabBar,
    chosenTab,
    rests: () => whenStill(page, () => bottomOf(find('服务声明'))),

    /** Taps a tab, and waits for the card with this first group to stand right below the bar. */
    async goTo(tab: string, group: string) {
      await tabBar.getByText(tab).click()
      const card = find(group).locator('../..')
      const gap = async () => (await boxOf(card)).y - (await bottomOf(tabBar))
      await expectSoon(page, async () => Math.abs(await whenStill(page, gap)) <= 1.5, true)
      assert.equal(await chosenTab(), tab)
    },

    /** Answers what the app has opened, and comes back. */
    async comeBack() {
      const target = await page.locator('.outside p').textContent()
      await page.getByText('Back to the page').click()
      return target!
    },

    async reachEnd() {
      const last = screen.getByText('本页面中工具服务')
      const isReached = async () => (await bottomOf(last)) < (await bottomOf(screen)) - 30
      await expectSoon(page, () => drag(list, 0, -330).then(isReached), true)
    },

    async hasNoFaults() {
      const complaints = complaintsOf(page).filter({ hasNotText: 'Network Error' })
      assert.deepEqual([...(await complaints.allTextContents()), ...missing], [])
    },
  }
}

for (const platform of ['ios', 'android'] as const) {
  test(`tabs, tools and the way back, ${platform}`, async () => {
    const toolbox = await openToolbox({ platform, isOffline: true })
    const { comeBack, find, goTo, page } = toolbox
    await goTo('选基金', '多维选基')
    await takePicture(page, `vaz/built-in-${platform}`)

    await goOnline(page)
    await page.reload()
    await find('持仓透视').click()
    assert.match(await comeBack(), /OChannel=\w{15}&token=\w+&unique=[\da-f]{64}$/)
    await find('最近使用').waitFor()
    await find('基金PK').click()
    assert.match(await comeBack(), /fund-pk/)
    await find('基金PK').nth(1).waitFor()
    await takePicture(page, `vaz/top-${platform}-day`)
    await goTo('看行情', '微观行情')
    await takePicture(page, `vaz/scrolled-${platform}-day`)
    await toolbox.reachEnd()
    assert.equal(await toolbox.chosenTab(), '享生活')
    await toolbox.hasNoFaults()
  })

  test(`banner, desktop and the end of the list at night on a large phone, ${platform}`, async () => {
    const toolbox = await openToolbox({ platform, night: true, width: 430 })
    const { comeBack, find, goTo, page, screen } = toolbox
    const banner = screen.locator('.pager')
    await banner.click({ trial: true })
    await screen.getByLabel('分享').click()
    await page.getByTitle('addShortcut').click()
    await find('将更多功能钉至桌面').waitFor()
    await takePicture(page, `vaz/widget-${platform}`)
    await find('添加到桌面').click()
    assert.match(await comeBack(), platform === 'ios' ? /app-guide/ : /func_finance/)

    // It also turns by itself, so it is dragged towards the middle slide from where it stands.
    const offCentre = async () =>
      Math.round((await screen.getByLabel('复利计算').boundingBox())!.x - (await banner.boundingBox())!.x)
    const side = await whenStill(page, offCentre)
    await drag(banner, side > 0 ? -220 : 220)
    await expectSoon(page, async () => (await offCentre()) !== side, true)
    await whenStill(page, offCentre)
    await banner.click()
    assert.match(await comeBack(), /from=banner|compound|thirdEntry=banner/)
    await find('最近使用').waitFor()
    await takePicture(page, `vaz/top-${platform}-night`)
    await goTo('看行情', '微观行情')
    await takePicture(page, `vaz/scrolled-${platform}-night`)
    await toolbox.reachEnd()
    await toolbox.rests()
    await takePicture(page, `vaz/end-${platform}-night`)
    await toolbox.hasNoFaults()
  })
}
