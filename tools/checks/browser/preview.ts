import assert from 'node:assert/strict'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { after, afterEach } from 'node:test'
import type { Locator, Page } from 'playwright-core'
import type { Platform } from '../../../host/bundles'
import { launchBrowser } from './launch'
import { buildBundles } from '../../build/bundles'
import { buildFonts } from '../../build/fonts'
import { servePreview } from '../../preview/serve'
import { root } from '../../build/vite'

/** Git ignores it. */
const PICTURES = join(root, '.cache/screenshots')

const dist = mkdtempSync(join(tmpdir(), 'preview-'))
await buildBundles(dist, { showcase: true })
await buildFonts(dist)
const server = await servePreview(dist)
const browser = await launchBrowser()

// A page that is left open goes on to run.
afterEach(async () => {
  await Promise.all(browser.contexts().map((context) => context.close()))
})
after(async () => {
  await browser.close()
  await server.close()
  rmSync(dist, { recursive: true })
})

export interface Phone {
  platform?: Platform
  width?: 375 | 430
  night?: boolean
  isOffline?: boolean
}

/** Where the preview sends the requests of its pages. */
const SERVERS = '**/server/'

export const goOffline = (page: Page) => page.route(SERVERS, (route) => route.abort())
export const goOnline = (page: Page) => page.unroute(SERVERS)

/** Opens a page bundle in the preview, the phone alone. The sample server has just started. */
export async function openPreview(bundle: string, phone: Phone = {}) {
  const { isOffline, night, platform = 'ios', width = 375 } = phone
  server.environments.ssr.moduleGraph.invalidateAll()
  const viewport = { width: 500, height: 1000 }
  const page = await browser.newPage({ viewport, deviceScaleFactor: 2 })
  const requests: { url: string; body: string }[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('/server/')) requests.push(request.postDataJSON())
  })
  if (isOffline) await goOffline(page)
  const choices = { bundle, platform, width: `${width}`, night: night ? '1' : '0', bare: '1' }
  await page.goto(`${server.resolvedUrls!.local[0]}?${new URLSearchParams(choices)}`)
  return { page, requests }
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
  const png = await page.locator('#phone').screenshot({ path: join(PICTURES, `${name}.png`) })
  assert((await measureMainColour(page, png)) < 0.95, `${name} is blank`)
}
