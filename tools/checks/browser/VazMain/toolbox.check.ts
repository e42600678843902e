/*
 * Takes the toolbox page through two starts on each platform, with pictures on the way. The first
 * start ends when the loading text has gone; the reload then shows the page with its tools, where
 * a tool is opened and left again before the test scrolls through the tabs to the end.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { onBoth, openToolbox } from '../open-toolbox'
import { takePicture } from '../preview'

test(
  'the first start, and the second with its tools and tabs',
  onBoth(async (platform) => {
    const width = platform === 'ios' ? 375 : 430
    const toolbox = await openToolbox('VazMain', { platform, width })
    const { comeBack, find, goTo, page } = toolbox
    await find('加载中').waitFor()
    await find('加载中').waitFor({ state: 'detached' })
    await takePicture(page, `VazMain/built-in-${platform}`)

    await page.reload()
    await toolbox.takesTaps()
    await find('持仓透视').click()
    assert.match(await comeBack(), /vrnScene=main_app$/)
    await find('最近使用').waitFor()
    await takePicture(page, `VazMain/top-${platform}`)
    await goTo('看行情', '微观行情')
    await takePicture(page, `VazMain/scrolled-${platform}`)
    await toolbox.reachEnd()
    await takePicture(page, `VazMain/end-${platform}`)
    await toolbox.hasNoFaults()
  }),
)
