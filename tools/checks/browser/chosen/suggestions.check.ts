// What the watchlist suggests to a new user, under real clicks.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { openWatchlist } from './open-watchlist'

for (const [platform, gridTitle, cardTitle] of [
  ['ios', '热门指数', '与你相关的指数'],
  ['android', '指数热搜榜', '与我相关的指数'],
] as const) {
  test(`from the top list over the recommended funds to related indices, ${platform}`, async () => {
    const { page, screen, find, keepPictures, assertSound } = await openWatchlist({
      platform,
      user: 'new',
    })
    // Of what looks the same on both platforms, one keeps the pictures.
    const isIos = platform === 'ios'

    await find('大家都在关注').waitFor()
    await find('开始体验').click()
    await find('指数/板块').click()
    await find(gridTitle).waitFor()
    await find('电子').click()
    await keepPictures('hot-indices')

    await find('基金').click()
    await find('大家都在关注').waitFor()
    if (isIos) await keepPictures('recommended-funds')
    await find('加自选 看涨跌').click()
    await find('910201').waitFor()

    await find('指数/板块').click()
    await find(cardTitle).waitFor()
    await keepPictures('related-indices')

    await find('查看更多').click()
    // On the box before the first name: it leaves the tap to its row.
    const name = screen.locator('.modal').getByText('科创领航50')
    await name.hover()
    const { x, y, height } = (await name.boundingBox())!
    await page.mouse.click(x - 20, y + height - 4)
    if (!isIos) await keepPictures('related-sheet')
    // The last row has to be scrolled to.
    await find('电子').click()
    await find('加入自选').click()
    await find('801080').waitFor()

    const codes = await screen.getByText(/^(000|801)\d{3}$/).allTextContents()
    const stillTicked = isIos ? ['000707'] : ['000707', '000705']
    assert.deepEqual(codes, [...stillTicked, '801080'])
    await assertSound()
  })
}
