// Makes the picture at the top of README.md: the pages side by side, as the preview shows them.
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { toFields, type Choices } from '../../host/preview/choices'
import { TRADING_DAY } from '../../host/circumstances'
import { buildBundles } from '../build/bundles'
import { buildFonts } from '../build/fonts'
import { root } from '../build/vite'
import { launchBrowser } from '../checks/browser/launch'
import { servePreview } from './serve'

const LOOKS: Partial<Choices>[] = [
  { bundle: 'index' },
  { bundle: 'chosen', platform: 'android' },
  { bundle: 'mine', night: true },
  { bundle: 'message' },
  { bundle: 'newUser', user: 'visitor' },
  { bundle: 'vaz', platform: 'android', night: true },
]
/** By then a page and its pictures have settled. */
const SETTLED = 3000
const PHONE_WIDTH = 280

const dist = mkdtempSync(join(tmpdir(), 'picture-'))
await Promise.all([buildBundles(dist), buildFonts(dist)])
const [browser, server] = await Promise.all([launchBrowser(), servePreview(dist)])

/**
 * Opens one look in a page of its own and answers an `img` tag that carries the screenshot as a
 * data URL, so the sheet needs no files.
 */
async function takePicture(look: Partial<Choices>) {
  const page = await browser.newPage({ viewport: { width: 500, height: 900 } })
  const fields = { ...toFields({ time: TRADING_DAY, ...look }), bare: '1' }
  await page.goto(`${server.resolvedUrls!.local[0]}?${new URLSearchParams(fields)}`)
  // `omitBackground` drops just the browser's default white. A background that the page sets
  // itself would still fill the corners around the phone.
  await page.addStyleTag({ content: ':root, body { background: none !important }' })
  const screen = page.locator('#screen')
  // `nth` counts from 0, so this waits for the ninth match with Chinese text, not merely for the
  // first heading.
  await screen
    .getByText(/\p{Script=Han}/u)
    .nth(8)
    .waitFor()
  await page.waitForTimeout(SETTLED)
  const offer = screen.locator('.modal [style*="data:image"]')
  // `isVisible` answers at once instead of waiting, so the pause before it gives the offer time to
  // appear. Looks without one go on unchanged.
  if (await offer.isVisible()) await offer.click()
  await page.waitForTimeout(SETTLED / 2)
  const picture = await page.locator('#phone').screenshot({ omitBackground: true })
  return `<img width="${PHONE_WIDTH}" src="data:image/png;base64,${picture.toString('base64')}">`
}

const phones: string[] = []
for (const look of LOOKS) phones.push(await takePicture(look))
/**
 * Six phones of 280 and five gaps of 12 take 1680 + 60 = 1740, which fits into 1760. Another look
 * needs a wider viewport.
 */
const sheet = await browser.newPage({ viewport: { width: 1760, height: 640 } })
await sheet.setContent(`<div style="display: inline-flex; gap: 12px">${phones.join('')}</div>`)
// An inline flex box is as wide as its content, so the picture ends at the last phone and not at
// the viewport's edge.
await sheet.locator('div').screenshot({ path: `${root}README.png`, omitBackground: true })
await browser.close()
await server.close()
rmSync(dist, { recursive: true })
