// Runs the built files in web pages.
import assert from 'node:assert/strict'
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { after, test } from 'node:test'
import type { Page } from 'playwright-core'
import { launchBrowser } from '../tools/checks/browser/launch'
import { buildWebviewAdapters } from './build'

/**
 * Holds an entry of the font scale script's whitelist, so that script runs here without
 * `enableGlobal`.
 */
const DISCUSSION = '/h5/v6/pages/discussion/index'

const dir = await mkdtemp(join(tmpdir(), 'webview-adapters-'))
const browser = await launchBrowser()

// The folder and the browser are shared by all checks, so they go only after the last one.
after(async () => {
  await browser.close()
  await rm(dir, { recursive: true })
})

// The build must finish before the reads below. The checks run this bundled text, not the
// TypeScript sources.
await buildWebviewAdapters(dir)
const read = (file: string) => readFile(join(dir, file), 'utf8')
const fontScale = await read('h5FontScaleScript.js')
const theme = await read('h5ThemeScript.js')
const errorPage = await read('error.html')

/**
 * Each check has a page of its own, so no globals or styles leak from one to the next. The width
 * of 375 decides which media conditions hold at first.
 */
function check(name: string, run: (page: Page) => Promise<void>) {
  test(name, async () => {
    const page = await browser.newPage({ viewport: { width: 375, height: 667 } })
    await run(page)
    await page.close()
  })
}

check('inline root size is scaled', async (page) => {
  await open(page, DISCUSSION, '<html style="font-size: 37.5px">')
  // The script reads this global once, as it starts, so it has to be set before the script runs:
  // 37.5px * 1.1 = 41.25px.
  await page.evaluate('initialFontScale = 1.1')
  await page.evaluate(fontScale)
  assert.equal(await rootSize(page), '41.25px')

  // "abc" parses to NaN and is ignored, and the second run stops at the existing manager without
  // going back to 1.1. So 1.25 stays: 37.5px * 1.25 = 46.875px.
  await page.evaluate('AppFontScaleManager.setFontScale(1.25)')
  await page.evaluate('AppFontScaleManager.setFontScale("abc")')
  await page.evaluate(fontScale)
  assert.equal(await rootSize(page), '46.875px')
  assert.equal(await page.evaluate('AppFontScaleManager.getCurrentScale()'), 1.25)
  assert.equal(await page.locator('style').count(), 1)

  await page.evaluate('AppFontScaleManager.setFontScale(0)')
  assert.equal(await page.evaluate('AppFontScaleManager.getCurrentScale()'), 1)
})

// 125% of the browser's default 16px is 20px, and times 1.5 that makes 30px.
check('root size in another unit keeps it', async (page) => {
  await open(page, DISCUSSION, '<html style="font-size: 125%">')
  await page.evaluate('initialFontScale = 1.5')
  await page.evaluate(fontScale)
  assert.equal(await rootSize(page), '30px')
})

check('pages without a usable root size get no rule', async (page) => {
  for (const html of ['<html style="font-size: 0px">', '<style>html { font-size: 20px }</style>']) {
    await open(page, DISCUSSION, html)
    await page.evaluate(fontScale)
    assert.equal(await page.evaluate('typeof AppFontScaleManager'), 'object', html)
    assert.equal(await page.locator('#app-font-scale-style').count(), 0, html)
  }
})

// With no size at the start, the observer stays on. Setting the scale also changes the style
// attribute, but without a font size the observer goes on waiting; then 20px * 1.5 = 30px.
check('late inline root size is scaled', async (page) => {
  await open(page, '/h5/v6/pages/home', '<html>')
  await page.evaluate('enableGlobal = true')
  await page.evaluate(fontScale)
  await page.evaluate('AppFontScaleManager.setFontScale("1.5")')
  await page.evaluate('document.documentElement.style.fontSize = "20px"')
  assert.equal(await rootSize(page), '30px')
})

// At 375 wide only the first condition holds: 14px * 1.5 = 21px, the `html, body` rule being
// passed over. At 700 both hold and the later block wins: 16px * 1.5 = 24px.
check('media root sizes are scaled in order', async (page) => {
  const css = `
      @media (min-width: 300px) { html { font-size: 14px } html, body { font-size: 15px } }
      @media (min-width: 600px) { html { font-size: 16px } }`
  const unreadable = '<link rel="stylesheet" href="https://cdn.example/other-origin.css">'
  // Injected while the page is loading, before its own rules are there.
  const script = `<script>initialFontScale = 1.5; ${fontScale}</script>`
  // A script behind the sheets makes the page wait for them.
  await open(page, DISCUSSION, `${script}${unreadable}<style>${css}</style><script>;</script>`)
  // Proves that the linked sheet really can't be read; otherwise the check could pass without the
  // script ever meeting such a sheet.
  await assert.rejects(
    page.evaluate('document.querySelector("link").sheet.cssRules'),
    /SecurityError/,
  )
  assert.equal(await rootSize(page), '21px')
  await page.setViewportSize({ width: 700, height: 667 })
  assert.equal(await rootSize(page), '24px')
})

check('other pages keep their size', async (page) => {
  await open(page, '/h5/v6/pages/home', '<html style="font-size: 20px">')
  // The string "true" is not exactly true, so the whitelist still decides, and it lacks this path.
  await page.evaluate('enableGlobal = "true"')
  await page.evaluate(fontScale)
  assert.equal(await page.evaluate('typeof AppFontScaleManager'), 'undefined')
  assert.equal(await page.locator('style').count(), 0)
})

check('page turns dark and pictures do not', async (page) => {
  const image = `<img src="data:image/svg+xml,${encodeURIComponent(
    '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40"><path fill="white" d="M0 0h40v40H0z"/></svg>',
  )}">`
  // The `&nbsp;` gives the paragraph a height to capture while drawing nothing. The padding puts
  // the corner that is measured on the div's own background, not on its image.
  await open(
    page,
    '/h5/v6/pages/home',
    `<html style="background: white"><p>&nbsp;</p>${image}<picture>${image}</picture>
       <div class="ignore-dark-mode" style="background: white; padding: 40px 0">${image}</div>`,
  )
  // Only a boolean sets the first theme, so this string installs the manager and leaves the page
  // light.
  await page.evaluate('initialThemeEnable = "true"')
  await page.evaluate(theme)
  assert.ok((await brightness(page, 'p')) > 200, 'light until told otherwise')

  // The second run must find the manager and leave both the dark theme and the single style
  // element as they are.
  await page.evaluate('AppThemeManager.toggleDarkMode(true)')
  await page.evaluate(theme)
  assert.equal(await page.getAttribute('html', 'data-theme'), 'dark')
  assert.equal(await page.locator('style').count(), 1)
  assert.ok((await brightness(page, 'p')) < 50, 'the page is dark')
  for (const own of ['img', 'picture img', '.ignore-dark-mode', '.ignore-dark-mode img']) {
    assert.ok((await brightness(page, own)) > 200, `${own} keeps its colours`)
  }

  await page.evaluate('AppThemeManager.toggleDarkMode(false)')
  assert.equal(await page.evaluate('AppThemeManager.isDarkMode()'), false)
})

check('live and listed pages keep their colours', async (page) => {
  // The first three count as live by query, by path in either case, and by element. The last two
  // are in the list, which is matched against the whole address, query included.
  const pages = [
    ['/pages/home?a=1&liveRoom=1', ''],
    ['/pages/Live/index', ''],
    ['/pages/home', '<div class="live-player">'],
    ['/pages/home?from=/resources/', ''],
    ['/h5/v6/pages/vip/index/index', ''],
  ]
  for (const [path, html] of pages) {
    await open(page, path, html)
    await page.evaluate('initialThemeEnable = true')
    await page.evaluate(theme)
    assert.equal(await page.evaluate('typeof AppThemeManager'), 'undefined', path)
    assert.equal(await page.locator('style').count(), 0, path)
  }
})

check('error page retries', async (page) => {
  // The `&`, `+` and `#` must survive encoding and decoding. `xoriginUrl` checks that a longer
  // name with the same ending is not taken for `originUrl`.
  const failed = 'https://h5.example/fund?code=000001&tab=a+b#top'
  const cases: [query: string, url: string | null][] = [
    [`?xoriginUrl=x&originUrl=${encodeURIComponent(failed)}`, failed],
    ['?originUrl=', ''],
    ['?xoriginUrl=x', null],
  ]
  for (const [query, url] of cases) {
    await open(page, `/error${query}`, errorPage)
    // Stands in for the host's bridge and records each call. It is set again for each case, since
    // opening a page clears its globals.
    await page.evaluate('calls = []; dsBridge = { call: (...call) => calls.push(call) }')
    await page.keyboard.press('Tab')
    await page.keyboard.press('Enter')
    await page.getByRole('button', { name: '点击重试' }).click()
    const sent = await page.evaluate('calls.map(([method, { url }]) => [method, url])')
    // Two equal calls are expected, one from the keyboard and one from the click, or none when the
    // parameter is absent.
    assert.deepEqual(sent, url === null ? [] : Array(2).fill(['href', url]), query)
  }

  await page.evaluate('initialThemeEnable = true')
  await page.evaluate(theme)
  assert.ok((await brightness(page, 'body')) < 50, 'the error page turns dark')
})

/**
 * Playwright tries the newest route first, so sheets get the small CSS and all other requests the
 * page. For the same reason a repeated call serves its own `html`, not the earlier one.
 */
async function open(page: Page, path: string, html: string) {
  await page.route('**/*', (route) =>
    route.fulfill({ contentType: 'text/html; charset=utf-8', body: `<!doctype html>${html}` }),
  )
  await page.route('**/*.css', (route) => route.fulfill({ contentType: 'text/css', body: 'p {}' }))
  await page.goto(`https://h5.example${path}`)
}

const rootSize = (page: Page) =>
  page.evaluate(() => getComputedStyle(document.documentElement).fontSize)

/** Of what is on screen in the element's first corner: 0 is black, 255 white. */
async function brightness(page: Page, selector: string): Promise<number> {
  const screenshot = await page.locator(selector).first().screenshot()
  // The page decodes the PNG, as a canvas gives access to its pixels. The function runs in the
  // browser and sees only what is passed in, hence the base64 text.
  return page.evaluate(async (data) => {
    const image = new Image()
    image.src = `data:image/png;base64,${data}`
    // Without this wait the image might not be ready and the canvas would stay empty, which reads
    // as 0.
    await image.decode()
    const canvas = document.createElement('canvas').getContext('2d')!
    canvas.drawImage(image, 0, 0)
    const [red, green, blue] = canvas.getImageData(2, 2, 1, 1).data
    return (red + green + blue) / 3
  }, screenshot.toString('base64'))
}
