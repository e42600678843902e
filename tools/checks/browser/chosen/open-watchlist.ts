/*
 * Opens the watchlist in the preview and hands its checks shared helpers for finding texts,
 * measuring their height, taking pictures in both looks and looking for complaints. `keepPictures`
 * ends with `assertSound`, so each set of pictures also checks the page's text and warnings.
 */
import assert from 'node:assert/strict'
import { setTimeout as pause } from 'node:timers/promises'
import { TRADING_DAY } from '../../../../host/circumstances'
import { complaintsOf, openPreview, takePicture, type Phone } from '../preview'

/** A page ignores a switch of the night mode that follows another within a second. */
const REST = 1200

export async function openWatchlist(phone: Phone) {
  const { page, requests } = await openPreview('chosen', {
    time: TRADING_DAY,
    isFromTab: true,
    ...phone,
  })
  const screen = page.locator('#screen')
  // Hidden copies are skipped and the last visible one wins, so a text in a sheet that comes later
  // in the tree is preferred to the same text in the page.
  const find = (text: string) =>
    screen.getByText(text, { exact: true }).filter({ visible: true }).last()
  const topOf = async (text: string) => (await find(text).boundingBox())!.y

  async function waitForTop(text: string, top: number) {
    // The view is looked up once and then polled, and its top must match exactly, not nearly.
    const isThere = ([view, y]: readonly [Element, number]) => view.getBoundingClientRect().y === y
    await page.waitForFunction(isThere, [(await find(text).elementHandle())!, top] as const)
  }

  // Shared by successive calls of `keepPictures`: it resolves once 1200 ms have passed since the
  // last switch was seen to work.
  let rested = Promise.resolve()

  async function keepPictures(name: string) {
    for (const [look, ink] of Object.entries({ night: 255, day: 0 })) {
      await rested
      await page.locator(`[name=night][value="${Number(look === 'night')}"]`).dispatchEvent('click')
      const title = await find(phone.isFromTab === false ? '我的自选' : '自选').elementHandle()
      // The title's colour tells that the switch has reached the page: night waits for `rgb(255,`,
      // day for `rgb(0,`.
      await page.waitForFunction(
        ([text, ink]) => getComputedStyle(text!).color.startsWith(`rgb(${ink},`),
        [title, ink] as const,
      )
      // Not awaited here, so the time spent on the picture counts towards the rest.
      rested = pause(REST)
      await takePicture(page, `chosen-${name}-${phone.platform}-${look}`)
    }
    await assertSound()
  }

  async function assertSound() {
    assert.doesNotMatch((await screen.textContent())!, /undefined|NaN/)
    // The calendar warns at every use that it is being retired.
    const complaints = complaintsOf(page).filter({ hasNotText: /Tday下线中/ })
    assert.deepEqual(await complaints.allTextContents(), [])
  }
  return { page, requests, screen, find, topOf, waitForTop, keepPictures, assertSound }
}
