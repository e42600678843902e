// The page frame and what the host draws for the page model, tried on the gallery.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { drag, openPreview, takePicture, whenStill, type Phone } from './preview'

async function openGallery(phone: Phone) {
  const { page, requests } = await openPreview('gallery', phone)
  const find = (text: string) => page.locator('#screen').getByText(text, { exact: true })
  // \w matches no Chinese characters, so this is the first text with three Latin letters, digits
  // or underscores in a row. Its place stands for that of the whole page.
  const first = page.locator('#screen .scroll').first().getByText(/\w{3}/).first()
  const topOfPage = async () => (await first.boundingBox())!.y
  // Has to be measured before anything scrolls, as offset counts from here: positive when the page
  // has gone up, negative while it is pulled down, 0 at rest.
  const home = await topOfPage()

  // The condition is tried again every 50 ms for up to 20 seconds, so one that acts on the page,
  // as in scrollToButton, acts once in each round.
  async function until(what: string, isTrue: () => Promise<boolean> | boolean) {
    const end = Date.now() + 20_000
    while (!(await isTrue())) {
      assert.ok(Date.now() < end, what)
      await page.waitForTimeout(50)
    }
  }
  const offset = async () => home - (await topOfPage())

  return {
    page,
    find,
    first,
    offset,
    until,
    /** The buttons beside the phone and the list of calls are there, but out of sight. */
    act: (action: string) => page.locator(`[data-action=${action}]`).dispatchEvent('click'),
    vibrations: () => page.locator('#lines li', { hasText: 'vibrateShort' }).count(),
    // Counted anew from the requests at each call. The address has to match first, because r5 is
    // parsed without a check that it is there.
    exposures: () =>
      requests
        .map(({ url }) => new URL(url).searchParams)
        .filter((query) => query.get('url')?.endsWith('host_views.popup'))
        .filter((query) => JSON.parse(query.get('r5')!).evt === 'brow').length,

    /** Until the popup window's button is in the middle of the screen. */
    async scrollToButton() {
      await page.mouse.move(250, 500)
      await until('scrolls', async () => {
        const below = (await find('活动弹窗').boundingBox())!.y - 500
        // A turn is at most 1000 pixels: with 1300 left it asks for 1000, and the next round
        // measures again. The wheel acts where the mouse is, hence the move beforehand.
        if (below > 50) await page.mouse.wheel(0, Math.min(below, 1000))
        return below <= 50
      })
      await whenStill(page, offset)
    },
  }
}

for (const platform of ['ios', 'android'] as const) {
  test(`each pull shows the next slogan, ${platform}`, async () => {
    const { find, first, offset, page, until, vibrations } = await openGallery({ platform })
    for (const [done, slogan] of ['慢慢变富', '聚沙成塔'].entries()) {
      await find(slogan).waitFor({ state: 'attached' })
      await drag(first, 0, 250)
      // Every refresh vibrates once, so the count is 1 after the first pull and 2 after the
      // second.
      await until('refreshes', async () => (await vibrations()) === done + 1)
      await until(
        'closes',
        async () => (await whenStill(page, offset)) === 0 && !(await find(slogan).count()),
      )
    }
  })

  test(`a double tap on the tab goes up, the next one refreshes, ${platform}`, async () => {
    const { act, find, offset, page, scrollToButton, until, vibrations } = await openGallery({
      platform,
    })
    await scrollToButton()
    await act('tapTab')
    await until('goes up', async () => (await whenStill(page, offset)) === 0)
    // No vibration yet: the first double tap only scrolled up and didn't refresh.
    assert.equal(await vibrations(), 0)

    // On iOS the page only opens the header, which the host then takes for a pull.
    await act('tapTab')
    await find('聚沙成塔').waitFor({ state: 'attached' })
    await until('closes it', async () => (await offset()) === 0)
    assert.equal(await vibrations(), 1)
  })

  test(`what is scrolled into view is reported once for each show, ${platform}`, async () => {
    const { act, exposures, page, scrollToButton, until } = await openGallery({ platform })
    /** The page measures in its own time; only a scroll after that can tell. */
    const nudge = async (count: number) => {
      await page.mouse.wheel(0, 1)
      return exposures() >= count
    }
    await page.waitForTimeout(3500)
    assert.equal(exposures(), 0)
    await scrollToButton()
    await until('is reported', () => nudge(1))
    // The popup's button has been reported and is still in view, so scrolling a little further
    // must not report it again.
    await page.mouse.wheel(0, 40)
    await page.waitForTimeout(1200)
    assert.equal(exposures(), 1)

    await act('goAway')
    await act('comeBack')
    await until('is reported again', () => nudge(2))
    // nudge is content with more than two reports, so the exact number is checked here.
    assert.equal(exposures(), 2)
  })

  test(`the popup window answers what was tapped, ${platform}`, async () => {
    const night = platform === 'android'
    const { act, find, page, scrollToButton } = await openGallery({ platform, night })
    await scrollToButton()
    // Gives back a function, so that nothing is tapped while the table of ways is being built.
    const tap = (label: string) => () =>
      page.getByLabel(label, { exact: true }).click({ position: { x: 16, y: 16 } })
    // Closing and tapping take turns, so each answer differs from the one before and text left
    // over from the last round can't satisfy the wait.
    const ways = [
      [tap('Close'), '已关闭'],
      [tap('Hotspot 1'), '已点击'],
      [() => page.mouse.click(250, 200), '已关闭'],
      [tap('Hotspot 1'), '已点击'],
      [() => act('back'), '已关闭'],
    ] as const
    for (const [index, [leave, answer]] of ways.entries()) {
      await find('活动弹窗').click()
      await page.locator('.popup img').waitFor()
      if (!index) await takePicture(page, `popup-window-${platform}`)
      await leave()
      await find(answer).waitFor()
    }
  })
}
