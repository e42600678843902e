import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Locator } from 'playwright-core'
import { complaintsOf, openPreview, takePicture, twin, type Phone } from './preview'

async function openGallery(phone: Phone) {
  const { page } = await openPreview('gallery', phone)
  const screen = page.locator('#screen')
  const find = (text: string) => screen.getByText(text, { exact: true })
  // The panel is hidden beside a bare phone, but it works.
  const usePanel = (selector: string) => page.locator(selector).dispatchEvent('click')
  // The last to come: they wait for the server's time.
  await screen.locator('[style*=fund-line]').nth(1).waitFor()
  // Of the later sections, which the twin lacks.
  if (!twin.suffix) {
    // The feed asks for its placements, and then for this.
    await find('+2.35%').waitFor()
    // The assistant's tip, the user's name and the mark of an entry have answers of their own.
    await find('收起助手').waitFor()
    await screen.getByText('林女士').waitFor()
    await find('热门走势').locator('xpath=../*[3]').waitFor()
  }
  return {
    page,
    find,
    gone: (text: string) => find(text).waitFor({ state: 'detached' }),
    pressBack: () => usePanel('[data-action=back]'),
    turn: (look: 'day' | 'night') => usePanel(`[name=night][value="${+(look === 'night')}"]`),

    /** Taps where nothing but the dimmed page is. */
    async tapBeside() {
      const { x, y, width } = (await screen.boundingBox())!
      await page.mouse.click(x + width / 2, y + 120)
    },

    /** The colours of all views. Pictures are left out: they come when they have loaded. */
    colours: () =>
      screen.locator('.view').evaluateAll((views) =>
        views.map((view) => {
          const style = getComputedStyle(view)
          const ground = style.maskImage === 'none' ? style.backgroundColor : 'rgba(0, 0, 0, 0)'
          const gradient = /^linear.*/.exec(style.backgroundImage) ?? ''
          return `${style.color} ${ground} ${style.borderColor} ${gradient}`
        }),
      ),

    async faults() {
      // Lines are listed in their order: behind this one none is missing.
      await usePanel('[data-action=tapTab]')
      await page
        .locator('#lines li', { hasText: 'onDoubleClickTab' })
        .waitFor({ state: 'attached' })
      return complaintsOf(page).allTextContents()
    },
  }
}

const colourOf = (text: Locator) => text.evaluate((view) => getComputedStyle(view).color)

for (const platform of ['ios', 'android'] as const) {
  test(`toasts, dialogs and sheets come and go, ${platform}`, async () => {
    const { faults, find, gone, page, pressBack, tapBeside } = await openGallery({ platform })

    // Under a toast the page goes on to take taps.
    await find('文字').click()
    await find('已加入自选').waitFor()
    await find('成功').click()
    await find('提交成功').waitFor()
    assert.equal(await find('已加入自选').count(), 0)
    await gone('提交成功')

    await find('询问').click()
    await find('确定要删除该产品吗？').waitFor()
    await tapBeside()
    await find('取消').click()
    await find('已取消').waitFor()
    await gone('确定要删除该产品吗？')

    await find('拒绝').click()
    await find('[123]操作太频繁').waitFor()
    await find('确认').click()
    await gone('[123]操作太频繁')

    for (const close of [tapBeside, pressBack]) {
      await find('更多').click()
      await find('基金对比').waitFor()
      await close()
      await gone('基金对比')
    }

    await find('底部弹窗').click()
    await find('去更新').waitFor()
    await tapBeside()
    await find('去更新').click()
    await page.locator('.outside', { hasText: 'flow-block-guide' }).waitFor()
    assert.deepEqual(await faults(), [])
  })

  test(`the kit turns to night and back exactly, ${platform}`, async () => {
    const { colours, faults, find, page, turn } = await openGallery({ platform })
    const title = find('稳健增利债券A').first()
    /** A page ignores a switch that follows another one at once, so it is told until it obeys. */
    async function switchTo(look: 'day' | 'night', colour: string) {
      for (let tries = 0; tries < 40 && (await colourOf(title)) !== colour; tries++) {
        await turn(look === 'day' ? 'night' : 'day')
        await turn(look)
        await page.waitForTimeout(250)
      }
      assert.equal(await colourOf(title), colour)
    }
    const day = await colours()

    await switchTo('night', 'rgb(255, 255, 255)')
    const night = await colours()
    await switchTo('day', 'rgb(0, 0, 0)')
    assert.deepEqual(await colours(), day)
    assert.deepEqual(await faults(), [])

    const started = await openGallery({ platform, night: true })
    assert.deepEqual(await started.colours(), night)
  })
}

test('a marquee rolls its items upward', async () => {
  const { faults, find, page } = await openGallery({})
  const roller = (await find('下一交易日确认份额').locator('xpath=../..').elementHandle())!
  await page.waitForFunction((view) => {
    const frame = view.parentElement!
    return (
      frame.getBoundingClientRect().top - view.getBoundingClientRect().top >= frame.clientHeight
    )
  }, roller)
  assert.deepEqual(await faults(), [])
})

const looks: Record<string, Phone> = {
  'ios-day': { platform: 'ios', width: 375 },
  'ios-night': { platform: 'ios', width: 430, night: true },
  'android-day': { platform: 'android', width: 430 },
  'android-night': { platform: 'android', width: 375, night: true },
}

/** What a button brings up, and the text that takes it away. */
const NOTICES: Record<string, { button: string; shows: string; closes?: string }> = {
  toast: { button: '成功', shows: '提交成功' },
  dialog: { button: '出路', shows: '查看原因', closes: '确定' },
  sheet: { button: '底部弹窗', shows: '去更新', closes: '确定' },
  feedback: { button: '反馈', shows: '仍然遇到问题？' },
}

for (const [look, phone] of Object.entries(looks)) {
  test(`pictures are kept of the gallery, ${look}`, async () => {
    const { faults, find, gone, page } = await openGallery(phone)
    // The twin's list lies in a scroll view.
    const list = page.locator('#screen .scroll.y').nth(twin.suffix ? 1 : 0)
    for (let number = 1, isEnd = false; !isEnd; number++) {
      await takePicture(page, `gallery-${look}-${number}`)
      isEnd = await list.evaluate((view) => {
        const before = view.scrollTop
        view.scrollTop += view.clientHeight - 40
        return view.scrollTop === before
      })
      assert.ok(number > 1 || !isEnd, 'scrolls')
    }

    for (const [name, { button, closes, shows }] of Object.entries(NOTICES)) {
      await find(button).click()
      await find(shows).waitFor()
      await takePicture(page, `gallery-${look}-${name}`)
      if (closes) await find(closes).click()
      if (name !== 'feedback') await gone(shows)
    }
    assert.deepEqual(await faults(), [])
  })
}
