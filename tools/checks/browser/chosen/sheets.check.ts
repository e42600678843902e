// The watchlist's sheets, with real clicks and drags. The shared picture: share-picture.check.ts.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { drag, whenStill } from '../preview'
import { openWatchlist } from './open-watchlist'

for (const platform of ['ios', 'android'] as const) {
  test(`filter, more, share and widget sheets, ${platform}`, async () => {
    const { page, screen, find, topOf, keepPictures } = await openWatchlist({ platform })
    // Taps a fixed point near the top of the screen to put the open sheet away.
    const tapBeside = () => screen.click({ position: { x: 180, y: 60 } })
    async function openPanel() {
      await find('更多').click()
      await find('选择自已的自选分享给好友').click()
      await find('取消').waitFor()
    }

    await find('远汀科技创新混合').waitFor()
    await find('产品名称').click()
    await find('黄金').waitFor()
    // The three filters are ticked together; the fund is expected to drop out of the list once
    // they are applied.
    for (const chip of ['稳健理财', '黄金', '未买过']) await find(chip).click()
    await keepPictures('filter')
    await find('查看结果').click()
    await find('远汀科技创新混合').waitFor({ state: 'detached' })

    await find('持仓').click()
    await find('更多').click()
    await find('导入外部自选').waitFor()
    await keepPictures('more')
    // The menu has to close first, since `openPanel` begins by tapping 更多 itself.
    await tapBeside()
    await openPanel()
    await keepPictures('share-panel')
    await find('分享持仓产品').click()
    await find('全选').waitFor()
    await find('远汀科技创新混合').click()
    await find('分享(1)').waitFor()
    await keepPictures('share-sheet')

    // Both heights are taken before the drag, to tell the rows' movement from that of the heading.
    const [title, row] = [await topOf('产品名称'), await topOf('远汀科技创新混合')]
    await drag(screen.locator('.modal').getByText('远汀科技创新混合'), 0, -60)
    // After a drag of 60 upwards the row must rest more than 30 higher: from 400 it has to end
    // below 370 in value. The heading must not move at all, so the rows scroll under it.
    assert((await whenStill(page, () => topOf('远汀科技创新混合'))) < row - 30)
    assert.equal(await topOf('产品名称'), title)
    await tapBeside()

    await openPanel()
    await find('添加到桌面').click()
    await find('将自选基金钉至桌面').waitFor()
    await keepPictures('widget')
    // The last step differs: iOS leads on to a guide page, while on Android the host notes that a
    // widget is added. The same label is tapped again on Android, and `find` takes its last
    // visible copy.
    await find(platform === 'ios' ? '查看更多' : '添加到桌面').click()
    await page
      .getByText(platform === 'ios' ? /app-guide\/index/ : 'adds a widget')
      .first()
      .waitFor()
  })
}
