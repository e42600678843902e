// Every sample placement on the preview page. SAMPLES=a,b checks only those whose names hold a or b.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Page } from 'playwright-core'
import type { Platform } from '../../../host/bundles'
import { TRADING_DAY } from '../../../host/circumstances'
import { canBeOpened, toStartParams } from '../../../host/server/services/placements/opening'
import type { Sample } from '../../../host/server/services/placements/sample'
import { SAMPLES } from '../../../host/server/services/placements/samples'
import { UNDRAWN } from '../../../host/view/image-url'
import { complaintsOf, openPreview, picturePath, showPanel } from './preview'

const wanted = (process.env.SAMPLES ?? '').split(',')
const samples = SAMPLES.filter(canBeOpened).filter(({ name }) =>
  wanted.some((part) => name.includes(part)),
)

/** Sharp pictures take more than twice as long, so only who asks for some samples gets them. */
const scale = process.env.SAMPLES ? 'device' : 'css'

const HEADING = /动态投放组件|自测页面/
/** What every start tells the monitoring. */
const ROUTINE = /setConfig|infoAll|reportDuration|dravo-preLook-initParams|dravo-popup-show/

/** Until every request has its answer, and no view or picture has come for a moment. */
const whenSettled = (page: Page) =>
  page.evaluate(async () => {
    for (let before = -1; ;) {
      const drawn = document.querySelectorAll('#screen .view').length
      const now = drawn + document.querySelectorAll('#screen [style*="url("]').length
      if (now === before && !document.querySelector('#lines .request small:empty')) return
      before = now
      await new Promise((resolve) => setTimeout(resolve, 150))
    }
  })

/** One browser page shows them all in turn, as the panel would: a new one for each takes too long. */
async function openPhone(platform: Platform) {
  const { page } = await openPreview('preLook', { platform, time: TRADING_DAY })
  const screen = page.locator('#screen')
  const lines = page.locator('#lines li')
  await screen.getByText('无', { exact: true }).waitFor()
  await whenSettled(page)
  /** Texts and pictures. */
  const shown = screen.locator('.view:is(:not(:empty, :has(*)), [style*="url("])')
  const shownWithoutSample = await shown.count()
  const clip = (await page.locator('#phone').boundingBox())!
  let isNight = false
  let missing: string[] = []
  // For a drawing that isn't there the preview answers with its own page.
  page.on('response', (response) => {
    if (response.url().endsWith(UNDRAWN.address)) return
    if (response.headers()['content-type']?.includes('html')) missing.push(`no ${response.url()}`)
  })

  async function keepPicture(name: string) {
    await whenSettled(page)
    const path = picturePath(`placements/${name}-${platform}-${isNight ? 'night' : 'day'}`)
    await page.screenshot({ path, clip, scale, animations: 'disabled' })
  }

  /** Every other sample begins at night, so that both changes of the look are seen. */
  return async function findFaults({ name, lastText }: Sample) {
    missing = []
    // The panel is hidden beside a bare phone, but it works.
    await page.locator('#samples').selectOption({ label: name }, { force: true })
    await screen.getByText(HEADING).waitFor()
    // A sample that draws nothing fails here.
    await shown.nth(shownWithoutSample).waitFor({ state: 'attached' })
    if (lastText) await screen.getByText(lastText).waitFor()

    await keepPicture(name)
    isNight = !isNight
    await page.locator(`[name=night][value="${Number(isNight)}"]`).dispatchEvent('click')
    await keepPicture(name)

    const text = (await screen.textContent()) ?? ''
    const monitored = lines.filter({ hasText: 'Wardel', hasNotText: ROUTINE })
    const complaints = complaintsOf(page).or(monitored).or(page.locator('#lines .failed'))
    return [
      ...(text.match(/undefined|NaN|接口报错/g) ?? []),
      ...(await complaints.allTextContents()),
      ...missing,
    ]
  }
}

test('every sample stands without a complaint', async () => {
  const faults: string[] = []
  const phones = (['ios', 'android'] as const).map(async (platform) => {
    const findFaults = await openPhone(platform)
    for (const sample of samples) {
      const found = await findFaults(sample).catch((error: Error) => [error.message])
      faults.push(...found.map((fault) => `${sample.name}, ${platform}: ${fault}`))
    }
  })
  await Promise.all(phones)
  assert.deepEqual(faults, [])
})

test('an address opens a sample, and the panel lists them only with this page', async () => {
  const [first] = samples
  const { page } = await openPreview('preLook', { startParams: toStartParams(first) })
  await showPanel(page)
  await page.locator('#screen').getByText(HEADING).waitFor()
  assert.equal(await page.locator('#samples :checked').textContent(), first.name)
  await whenSettled(page)
  await page.screenshot({ path: picturePath('panel-samples') })

  await page.getByText('message', { exact: true }).click()
  await page.locator('#samples').waitFor({ state: 'hidden' })
})
