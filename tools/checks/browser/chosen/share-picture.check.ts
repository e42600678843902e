// From ticked rows to the picture in the host's share panel.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import jsQR from 'jsqr'
import type { Locator } from 'playwright-core'
import { takePicture } from '../preview'
import { openWatchlist } from './open-watchlist'

type Watchlist = Awaited<ReturnType<typeof openWatchlist>>

/** Answers the host's share panel, which may be yet to open. */
async function share({ find, screen }: Watchlist, names: string[]) {
  // Goes from the list through the menu to the sheet with the ticks and ticks the given names. The
  // button's text carries their number, so `分享(2)` is found only if both ticks have counted. The
  // panel is returned as a locator without waiting for it.
  await find(names[0]).waitFor()
  await find('更多').click()
  await find('选择自已的自选分享给好友').click()
  await find('分享自选产品').click()
  await find('全选').waitFor()
  for (const name of names) await find(name).click()
  await find(`分享(${names.length})`).click()
  return screen.locator('.share-panel')
}

/** The pixels of an image at its own size. */
async function readPixels(image: Locator) {
  // Runs in the page, where the image can be decoded and drawn at its natural size rather than the
  // size it is shown at.
  const { bytes, height, width } = await image.evaluate(async (element: HTMLImageElement) => {
    await element.decode()
    const { naturalHeight: height, naturalWidth: width } = element
    const canvas = new OffscreenCanvas(width, height).getContext('2d')!
    canvas.drawImage(element, 0, 0)
    return { bytes: new Uint8Array(canvas.getImageData(0, 0, width, height).data), height, width }
  })
  // jsQR takes a clamped array, so the bytes are wrapped again on this side.
  return { data: new Uint8ClampedArray(bytes), height, width }
}

/**
 * Counts the bands of the picture in which red or green runs on for a fifth of the width, left of
 * the figures. The market has been open for a quarter of its day.
 */
function countCurves({ data, height, width }: Awaited<ReturnType<typeof readPixels>>) {
  // For a width of 750 these are 150 columns, from x = 63 to x = 212.
  const columns = Array.from({ length: Math.floor(width / 5) }, (_, x) => x + Math.ceil(width / 12))
  const isInk = (x: number, y: number) => {
    // Each pixel takes four bytes, and the first three are its colour. A red of 230, 60, 50 gives
    // 180 and counts; a grey, with three equal parts, gives 0, and blue falls below it.
    const [red, green, blue] = data.subarray((y * width + x) * 4)
    return Math.max(red, green) - blue > 50
  }
  let curves = 0
  let inked = new Set<number>()
  for (let y = 0; y < height; y++) {
    const found = columns.filter((x) => isInk(x, y))
    found.forEach((x) => inked.add(x))
    // A row with ink adds its columns to the current band and goes on; the first row without ink
    // closes the band.
    if (found.length) continue
    // Of 150 columns more than 135 must have been inked somewhere in the band, which short
    // coloured text does not reach. A band that touches the last row is never closed and so not
    // counted.
    if (inked.size > columns.length * 0.9) curves++
    inked = new Set()
  }
  return curves
}

for (const [platform, night] of [
  ['ios', false],
  ['android', true],
] as const) {
  test(`two indices become a picture with their curves and a code of the link, ${platform}`, async () => {
    const watchlist = await openWatchlist({ platform, night })
    const { page, requests, find, assertSound } = watchlist
    await find('指数/板块').click()
    const panel = await share(watchlist, ['华岳300', '港湾科技'])

    const pixels = await readPixels(panel.locator('img'))
    await takePicture(page, `chosen-shared-${platform}-${night ? 'night' : 'day'}`)
    // The link that was sent to be made into a code is the measure for the code read back from the
    // picture.
    const asked = requests.find(({ url }) => url.includes('GenShareQrCode'))!
    const { link_url } = JSON.parse(asked.body)
    assert.match(link_url, /^https:\/\/s\.example\.com\/\w+$/)
    // jsQR gives null when it finds no code, and the comparison then fails as well.
    assert.equal(jsQR(pixels.data, pixels.width, pixels.height)?.data, link_url)
    assert.equal(countCurves(pixels), 2)

    assert.equal(await panel.locator('button[title]').count(), 5)
    await panel.getByText('Cancel').click()
    await panel.waitFor({ state: 'detached' })
    await assertSound()
  })
}

test("a server's label runs nothing in the chart page, and a held curve opens the panel", async () => {
  const watchlist = await openWatchlist({ platform: 'android', hostVersion: '3.2.5' })
  const { page, screen } = watchlist
  // Put unescaped into an inline script, this would end that script, start one that renames the
  // page and open a comment over the rest. The last character is a line separator, which older
  // JavaScript does not allow inside a string literal.
  const label = '</script><script>top.document.title=`run`</script><!--\u2028'
  await page.route('**/server/', async (route) => {
    // Only the estimates are changed; the other calls to the server go through as they are.
    if (!route.request().postDataJSON().url.includes('QueryFundEstimate')) return route.continue()
    const answer = await (await route.fetch()).json()
    // The answer's `body` is JSON text inside JSON, so it is parsed and written back separately.
    const body = JSON.parse(answer.body)
    body.fund_estimate.at(-1).estimate_time += label
    await route.fulfill({ json: { ...answer, body: JSON.stringify(body) } })
  })
  const panel = await share(watchlist, ['远汀科技创新混合'])

  const frame = screen.locator('iframe')
  const curve = frame.contentFrame().locator('img[src^="data:image/webp"]')
  // Proves that the label has reached the chart page; otherwise the unchanged title below would
  // say nothing.
  assert.match((await frame.getAttribute('srcdoc'))!, /top\.document\.title/)
  await curve.waitFor()
  // Checked after the curve is drawn, when the chart page's scripts have had their turn.
  assert.notEqual(await page.title(), 'run')

  async function opensAfter(ms: number) {
    // `delay` is the time between pressing and letting go. The panel then has 800 ms to come, and
    // a timeout is turned into `false` instead of failing the test.
    await curve.click({ delay: ms })
    return panel.waitFor({ timeout: 800 }).then(
      () => true,
      () => false,
    )
  }
  // Until the host has its picture, a press does nothing.
  for (let tries = 0; !(await panel.count()) && !(await opensAfter(700)); tries++)
    assert(tries < 20)
  // One button fewer than in the test of the indices above, where the panel has five.
  assert.equal(await panel.locator('button[title]').count(), 4)
  assert.equal(countCurves(await readPixels(panel.locator('img'))), 1)

  await panel.getByText('Cancel').click()
  await takePicture(page, 'chosen-share-card-android')
  // A tap without holding must not open the panel, though a press of 700 ms has just done so.
  assert.equal(await opensAfter(0), false)
})
