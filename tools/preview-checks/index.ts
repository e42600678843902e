import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Locator } from 'playwright-core'
import { openPreview } from './preview'

/** How much of a picture of the element its most frequent colour covers. */
async function measureMainColour(element: Locator) {
  const png = await element.screenshot()
  return element.page().evaluate(
    async (source) => {
      const image = await createImageBitmap(await (await fetch(source)).blob())
      const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d')!
      canvas.drawImage(image, 0, 0)
      const pixels = new Uint32Array(
        canvas.getImageData(0, 0, image.width, image.height).data.buffer,
      )
      const counts = new Map<number, number>()
      for (const colour of pixels) counts.set(colour, (counts.get(colour) ?? 0) + 1)
      return Math.max(...counts.values()) / pixels.length
    },
    `data:image/png;base64,${png.toString('base64')}`,
  )
}

for (const platform of ['ios', 'android'] as const) {
  test(`the sample page draws itself, reacts to clicks and keeps its data on ${platform}`, async () => {
    const page = await openPreview('sample', platform)
    await page.getByText('10,000.00', { exact: true }).waitFor()
    await page.getByText('Buy', { exact: true }).click()
    await page.getByText('10,500.00', { exact: true }).waitFor()
    await page.reload()
    await page.getByText('10,500.00', { exact: true }).waitFor()
    await page.getByText('Know the risks', { exact: true }).click()
    await page.locator('iframe').waitFor()
    assert((await measureMainColour(page.locator('#screen'))) < 0.95, 'the screen is blank')
  })
}
