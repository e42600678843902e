import assert from 'node:assert/strict'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { after, afterEach } from 'node:test'
import { isDeepStrictEqual } from 'node:util'
import type { Locator, Page } from 'playwright-core'
import { toFields, type Choices } from '../../../host/preview/choices'
import { buildOnDemand } from './build-on-demand'
import { launchBrowser } from './launch'
import { buildFonts } from '../../build/fonts'
import { loadSampleServer, servePreview } from '../../preview/serve'
import { root } from '../../build/vite'

/** Ends the names of the bundles that are opened, and of their pictures. */
export const twin = { suffix: '' }

/** Git ignores it. */
export const picturePath = (name: string) =>
  join(root, `.cache/screenshots/${name}${twin.suffix}.png`)

const dist = mkdtempSync(join(tmpdir(), 'preview-'))
const { bundles, prepare } = await buildOnDemand(dist)
const [browser, server] = await Promise.all([
  launchBrowser(),
  servePreview(dist, { prepare }),
  buildFonts(dist),
])

// A page that is left open goes on to run.
afterEach(async () => {
  await Promise.all(browser.contexts().map((context) => context.close()))
})
after(async () => {
  await browser.close()
  await server.close()
  rmSync(dist, { recursive: true })
})

/** The phone, and who uses it when. Start parameters reach the page as texts. */
export type Phone = Partial<Omit<Choices, 'bundle'>>

/** Where the preview sends the requests of its pages. */
const SERVERS = '**/server/'

export const goOffline = (page: Page) => page.route(SERVERS, (route) => route.abort())
export const goOnline = (page: Page) => page.unroute(SERVERS)

/** Opens a page bundle in the preview, the phone alone. The sample server has just started. */
export async function openPreview(name: string, phone: Phone = {}) {
  const bundle = name + twin.suffix
  const { isOffline, ...chosen } = phone
  // Before the time that the page has to show something begins to count.
  await Promise.all(bundles[bundle][chosen.platform ?? 'ios'].scripts.map(prepare))
  server.environments.ssr.moduleGraph.invalidateAll()
  await loadSampleServer(server)
  const viewport = { width: 500, height: 1000 }
  const page = await browser.newPage({ viewport, deviceScaleFactor: 2 })
  const requests: { url: string; body: string }[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('/server/')) requests.push(request.postDataJSON())
  })
  if (isOffline) await goOffline(page)
  const choices = { ...toFields({ ...chosen, bundle }), bare: '1' }
  await page.goto(`${server.resolvedUrls!.local[0]}?${new URLSearchParams(choices)}`)
  return { page, requests }
}

/** Brings the panel and the lists beside the phone; the page starts again. */
export async function showPanel(page: Page) {
  await page.setViewportSize({ width: 1360, height: 900 })
  await page.goto(page.url().replace('&bare=1', ''))
}

/**
 * Pages wait only 2 s for the servers' time and for a view's measures, say so, and do without. A
 * busy machine takes longer than that to draw a large page.
 */
const TOO_SLOW = /time\.shtml timeout of|操作超时/

/** The listed errors and warnings of the page, and what the native views couldn't take. */
export const complaintsOf = (page: Page) =>
  page.locator('#lines :is(.warn, .error)', { hasNotText: TOO_SLOW })

/** Waits for the window that opens over a page, and closes it. */
export async function closeWindow(page: Page) {
  const dialog = page.locator('#screen .modal')
  await dialog.locator('[style*="data:image"]').click()
  await dialog.waitFor({ state: 'detached' })
}

/** Reads again and again until it is as expected. */
export async function expectSoon<T>(page: Page, read: () => T | Promise<T>, expected: T) {
  const end = Date.now() + 15_000
  let value = await read()
  while (!isDeepStrictEqual(value, expected) && Date.now() < end) {
    await page.waitForTimeout(50)
    value = await read()
  }
  assert.deepEqual(value, expected)
}

/** Moves a finger over the screen from the middle of what it touches. */
export async function drag(target: Locator, dx: number, dy = 0) {
  const { mouse } = target.page()
  const { x, y, width, height } = (await target.boundingBox())!
  const [startX, startY] = [x + width / 2, y + height / 2]
  await mouse.move(startX, startY)
  await mouse.down()
  await mouse.move(startX + dx, startY + dy, { steps: 12 })
  await mouse.up()
}

/** How much of a picture its most frequent colour covers. */
const measureMainColour = (page: Page, png: Buffer) =>
  page.evaluate(
    async (source) => {
      const image = await createImageBitmap(await (await fetch(source)).blob())
      const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d')!
      canvas.drawImage(image, 0, 0)
      const { buffer } = canvas.getImageData(0, 0, image.width, image.height).data
      const pixels = new Uint32Array(buffer)
      const counts = new Map<number, number>()
      for (const colour of pixels) counts.set(colour, (counts.get(colour) ?? 0) + 1)
      return Math.max(...counts.values()) / pixels.length
    },
    `data:image/png;base64,${png.toString('base64')}`,
  )

/** What slides, fades or turns has come to rest after so many ms without a change. */
const STILL = 400

/** Measures once the measure has stopped changing. */
export async function whenStill(page: Page, measure: () => Promise<number>): Promise<number> {
  const before = await measure()
  await page.waitForTimeout(STILL)
  return (await measure()) === before ? before : whenStill(page, measure)
}

/** Keeps a picture of the phone for people to look at. */
export async function takePicture(page: Page, name: string) {
  await page.waitForTimeout(STILL)
  const png = await page.locator('#phone').screenshot({ path: picturePath(name) })
  assert((await measureMainColour(page, png)) < 0.95, `${name} is blank`)
}
