/*
 * Builds the bundles into a temporary folder, serves them and launches one browser, all while the
 * module loads. `openPreview` then gives its caller a new page in that shared browser. The hook
 * runs after the tests, closing browser and server before it removes the folder they were served
 * from.
 */
import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { after } from 'node:test'
import { chromium } from 'playwright-core'
import { buildBundles } from '../bundles'
import { servePreview } from '../preview'

const dist = mkdtempSync(join(tmpdir(), 'preview-'))
await buildBundles(dist)
const server = await servePreview(dist)
const browser = await chromium.launch({
  executablePath: execFileSync('which', ['chromium'], { encoding: 'utf8' }).trim(),
})

after(async () => {
  await browser.close()
  await server.close()
  rmSync(dist, { recursive: true })
})

/** Opens a page bundle in the preview, the phone alone. */
export async function openPreview(bundle: string, platform: 'ios' | 'android' = 'ios') {
  const page = await browser.newPage()
  await page.goto(
    `${server.resolvedUrls!.local[0]}?${new URLSearchParams({ bundle, platform, bare: '1' })}`,
  )
  return page
}
