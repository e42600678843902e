// The watchlist as a whole, with real drags and presses. Its table: table.check.ts.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { drag, takePicture, whenStill } from '../preview'
import { openWatchlist } from './open-watchlist'

const FIRST_FUND = '远汀科技创新混合'
const THIRD_FUND = '远汀港湾科技交易型开放式指数联接A'

for (const platform of ['ios', 'android'] as const) {
  test(`the three tabs, a long press, a pull and the end of the list, ${platform}`, async () => {
    const { page, screen, find, topOf, waitForTop, keepPictures } = await openWatchlist({
      platform,
    })
    await find(FIRST_FUND).waitFor()
    await find('华岳综指').waitFor()
    await keepPictures('funds')
    for (const [tab, name, text] of [
      ['指数/板块', 'indices', '000701'],
      ['持仓', 'holdings', FIRST_FUND],
    ]) {
      await find(tab).click()
      await find(text).waitFor()
      await keepPictures(name)
    }

    await find('基金').click()
    await find('添加以来').waitFor()
    // Kept as the mark for later: the place of the first row is where the third fund must stand
    // once it is moved to the front.
    const rest = await topOf(FIRST_FUND)
    await find(THIRD_FUND).hover()
    await page.mouse.down()
    // The button is let go only after the bubble has come, so the press lasts as long as the page
    // needs.
    await find('删除').waitFor()
    await page.mouse.up()
    // Measured from the top of the bubble's text to the top of the row's name. A row at 300 with
    // the text at 255 gives 45, within the allowed 20 to 70.
    const gap = (await topOf(THIRD_FUND)) - (await topOf('删除'))
    assert(gap > 20 && gap < 70, `the bubble stands ${gap} above its row`)
    await takePicture(page, `chosen-bubble-${platform}`)
    await find('移至最前').click()
    await waitForTop(THIRD_FUND, rest)

    // A locator looks anew at each use, so it can be made before the pull and still find the line
    // that the pull causes.
    const shaken = page.locator('#lines').getByText('vibrateShort').first()
    await drag(find('净值'), 0, 260)
    await shaken.waitFor({ state: 'attached' })
    // After the pull the list must settle back at its old height, with the moved fund still in
    // front.
    await waitForTop(THIRD_FUND, rest)

    const list = screen.locator('.scroll.y').first()
    const listTop = (await list.boundingBox())!.y
    // The wait is set up before the scroll, since a request sent in between would be missed. The
    // backslash in the pattern is there because the body holds JSON inside a JSON string.
    const asked = page.waitForRequest((request) => /offset\\":20/.test(request.postData() ?? ''))
    await list.evaluate((view) => view.scrollTo(0, view.scrollHeight))
    await asked
    // The row is measured against the list's own top, once it no longer moves: it must stay just
    // below it although the list is scrolled to its end.
    const stuck = (await whenStill(page, () => topOf('基金'))) - listTop
    assert(stuck > 0 && stuck < 40, `the tab row stands ${stuck} below the list's top`)
  })

  test(`the guide frames the index tab, and leads there, ${platform}`, async () => {
    // iOS opens the page as a tab and Android on its own, so both forms of the title occur in the
    // guide's pictures.
    const phone = { platform, user: 'new', isFromTab: platform === 'ios' } as const
    const { page, screen, find, keepPictures } = await openWatchlist(phone)
    await find('开始体验').waitFor()
    await find('加自选 看涨跌').waitFor()
    await keepPictures('guide')
    const titles = await screen.getByText('指数/板块', { exact: true }).all()
    // The text stands twice while the guide is open: first the tab itself, then the guide's copy
    // of it.
    const [tab, framed] = await Promise.all(titles.map((title) => title.boundingBox()))
    const middle = (box: typeof tab) => [box!.x + box!.width / 2, box!.y + box!.height / 2]
    // Centres are compared, not corners, as the two boxes may differ in size; each axis allows
    // less than 3 pixels.
    middle(tab).forEach((at, axis) => assert(Math.abs(at - middle(framed)[axis]) < 3))
    await find('开始体验').click()
    await find('华岳300').waitFor()
    await page.locator('#screen .modal').waitFor({ state: 'detached' })
  })
}
