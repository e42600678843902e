// The home page reports what lies on the screen: all of it, once each time it is shown, and nothing else.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Page } from 'playwright-core'
import { TRADING_DAY } from '../../../host/circumstances'
import { readReport } from '../../../host/engine/reports'
import { parseStatConf } from '../../../vrn-api/utils/stat-conf'
import { closeWindow, expectSoon, openPreview } from './preview'

/** A view that has lain on the screen, with all the fields that it had there. */
interface Sight {
  name: string
  confs: string[]
  isThere: boolean
}

interface Report {
  name: string
  fields: Record<string, unknown>
}

const PAGE = 'index_index'
/** Entries without a badge report themselves, wherever they stand. */
const SHORTCUTS = `${PAGE}.c-icon-text-nav.entrance`

/** Runs in the browser, and notes what lies on the phone's screen. */
function noteSights() {
  const screen = document.querySelector('#screen .screen')!
  const sights = new Map<Element, Sight>()

  function isOnScreen(view: Element) {
    const [own, all] = [view, screen].map((element) => element.getBoundingClientRect())
    const isBeside = own.left >= all.right || own.right <= all.left
    const isOutside = isBeside || own.top >= all.bottom || own.bottom <= all.top
    return own.width > 0 && own.height > 0 && !isOutside
  }

  function look() {
    for (const sight of sights.values()) sight.isThere = false
    for (const view of screen.querySelectorAll<HTMLElement>('[data-stat]')) {
      if (!isOnScreen(view)) continue
      const { stat = '', statConf = '' } = view.dataset
      const sight = sights.get(view) ?? { name: stat, confs: [], isThere: true }
      sight.isThere = true
      if (!sight.confs.includes(statConf)) sight.confs.push(statConf)
      sights.set(view, sight)
    }
    return [...sights.values()]
  }
  setInterval(look, 50)
  Object.assign(window, { lookForSights: look, forgetSights: () => sights.clear() })
}

const takeSights = (page: Page): Promise<Sight[]> => page.evaluate('lookForSights()')

const isOf = ({ name, fields }: Report, sight: Sight) =>
  [sight.name, `${PAGE}.${sight.name}`].includes(name) &&
  sight.confs.some((conf) =>
    Object.entries(parseStatConf(conf, '', {})).every(
      ([field, value]) => String(fields[field]).toLowerCase() === String(value).toLowerCase(),
    ),
  )

for (const platform of ['ios', 'android'] as const) {
  test(`what is seen is reported, ${platform}`, async () => {
    const { page, requests } = await openPreview('index', { platform, time: TRADING_DAY })
    await page.locator('#screen .screen').waitFor()
    // The compiler names functions with a helper of its own.
    await page.evaluate('globalThis.__name = (value) => value')
    await page.evaluate(noteSights)
    const list = page.locator('#screen .scroll.y').first()
    const press = (action: string) => page.locator(`[data-action=${action}]`).dispatchEvent('click')
    let reportedBefore = 0

    const allReports = () =>
      requests.flatMap(({ url }): Report[] => {
        const { text = '', detail = {} } = readReport(url) ?? {}
        const [kind, name] = text.split(': ')
        return kind === 'exposure' ? [{ name, fields: detail }] : []
      })
    const reports = () => allReports().slice(reportedBefore)

    /** Waits until all that lies on the screen has been reported since the page was shown. */
    const expectReports = () =>
      expectSoon(
        page,
        async () =>
          (await takeSights(page)).filter(
            (sight) => sight.isThere && !reports().some((report) => isOf(report, sight)),
          ),
        [],
      )

    /** Other exposures than those of views are reported by hand, and have names of their own. */
    const names = new Set<string>()
    async function expectNothingElse() {
      const sights = await takeSights(page)
      for (const { name } of sights) names.add(name).add(`${PAGE}.${name}`)
      names.delete(SHORTCUTS)
      const ofViews = reports().filter(({ name }) => names.has(name))
      const unseen = ofViews.filter((report) => !sights.some((sight) => isOf(report, sight)))
      assert.deepEqual(unseen, [])
      for (const sight of sights) {
        const equals = sights.filter(({ name }) => name === sight.name)
        const reported = ofViews.filter((report) => isOf(report, sight))
        assert(reported.length <= equals.length, `${sight.name} was reported too often`)
      }
    }

    async function leaveAndReturn() {
      await press('goAway')
      await page.evaluate('forgetSights()')
      reportedBefore = allReports().length
      await press('comeBack')
      await expectReports()
      await expectNothingElse()
    }

    await closeWindow(page)
    await expectReports()
    const tab = page.getByRole('tab', { name: '行业估值' })
    const isAtFoot = () =>
      list.evaluate((view) => view.scrollTop + view.clientHeight >= view.scrollHeight - 1)
    while (!(await isAtFoot())) {
      await list.evaluate((view) => view.scrollBy(0, 600))
      await expectReports()
    }
    await tab.scrollIntoViewIfNeeded()
    await expectReports()
    // What a scroll starts is over, so the tab's content must come to notice by itself.
    await page.waitForTimeout(2000)
    await tab.click()
    await page.locator('[data-stat$=industry_list][data-stat-conf*=行业估值]').first().waitFor()
    await expectReports()
    await expectNothingElse()

    await list.evaluate((view) => view.scrollTo(0, view.scrollHeight))
    await expectReports()
    await leaveAndReturn()
    await list.evaluate((view) => view.scrollTo(0, 0))
    await expectReports()
    await leaveAndReturn()
  })
}
