// The table under real drags: the header stays over its cells, and the halves of a row side by side.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { expectSoon, takePicture, whenStill, type Phone } from '../preview'
import { openWatchlist } from './open-watchlist'

/** Runs in the browser, with the view that slides and the header's strip. */
function findFaults(slide: Element, strip: Element) {
  const rows = [...slide.querySelectorAll(':scope > * > * > :has(*)')]
  // A row begins with its unseen name.
  const [titles, ...cells] = [[...strip.children], ...rows.map((row) => [...row.children].slice(1))]
  const [header, ...edges] = [titles, ...cells].map((line) =>
    line.map((cell) => Math.round(cell.getBoundingClientRect().right)),
  )
  const [sliding, still] = [rows, [...slide.nextElementSibling!.children]].map((halves) =>
    halves.map((half) => half.getBoundingClientRect()).map(({ top, height }) => [top, height]),
  )
  const cut = [titles, ...cells]
    .flat()
    .flatMap((cell) => [cell, ...cell.querySelectorAll('.text')])
    .filter(
      (text) => text.scrollHeight > 1.5 * text.clientHeight || text.scrollWidth > text.clientWidth,
    )
  const askew = rows.filter((_, place) => `${edges[place]}` !== `${header}`)
  const uneven = rows.filter((_, place) => `${sliding[place]}` !== `${still[place]}`)
  const texts = Object.entries({ askew, uneven, cut }).map(([fault, views]) => [
    fault,
    views.map((view) => view.textContent),
  ])
  return { isWhole: header.length > 10 && rows.length > 8, ...Object.fromEntries(texts) }
}

async function openTable(phone: Phone) {
  const { page, screen, find, assertSound } = await openWatchlist(phone)
  const slide = screen.locator('.scroll.x', { hasText: /\d%/ }).filter({ visible: true })
  const title = (text: string) => screen.getByRole('button').filter({ hasText: text })

  /** Answers how far the table has slid. */
  async function expectLevel() {
    const offset = await whenStill(page, () => slide.evaluate((view) => view.scrollLeft))
    const strip = (await title('近1年').locator('..').elementHandle())!
    const sound = { isWhole: true, askew: [], uneven: [], cut: [] }
    // The header follows through the page's script, which a busy machine runs late.
    await expectSoon(page, () => slide.evaluate(findFaults, strip), sound)
    return offset
  }

  /** The finger rests before it lifts, so the values stay where it leaves them. */
  async function dragAside(distance: number) {
    const { x, y, width } = (await slide.boundingBox())!
    await page.mouse.move(x + width - 20, y + 40)
    await page.mouse.down()
    await page.mouse.move(x + width - 20 - distance, y + 40, { steps: 8 })
    await page.waitForTimeout(200)
    await page.mouse.up()
  }

  async function show(tab: string, firstRow: string) {
    await find(tab).click()
    await slide.filter({ hasText: firstRow }).waitFor()
  }

  return { page, slide, title, show, expectLevel, dragAside, assertSound }
}

// On the wide phone, design units come out as fractions of pixels.
for (const phone of [
  { platform: 'ios' },
  { platform: 'android', width: 430, night: true },
] as const) {
  test(`header and cells stay level after sliding, sorting and switching tabs, ${phone.platform}`, async () => {
    const { page, slide, title, show, expectLevel, dragAside, assertSound } = await openTable(phone)
    const firstRow = slide.locator('.text').first()
    await slide.waitFor()
    // A click waits for the loading layer to go.
    await title('净值').first().click({ trial: true })

    await dragAside(125)
    const offset = await expectLevel()
    assert(offset > 60, `It has slid by ${offset}`)

    const unsorted = await firstRow.textContent()
    await title('添加以来').click()
    await firstRow.filter({ hasNotText: unsorted! }).waitFor()
    assert.equal(await expectLevel(), offset)
    await takePicture(page, `chosen-table-sorted-${phone.platform}`)

    await show('指数/板块', '华岳综指')
    assert.equal(await expectLevel(), 0)
    assert((await slide.locator('polyline[points]').count()) > 8, 'Curves are missing')

    await show('持仓', '岚舟黄金')
    await title('净值').first().click({ trial: true })
    await dragAside(60)
    assert((await expectLevel()) > 0)

    await show('基金', '青禾')
    assert.equal(await expectLevel(), offset)
    await assertSound()
  })
}
