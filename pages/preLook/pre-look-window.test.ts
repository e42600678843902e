// Picture and animation windows on the preview page, as the host sees them.
import { afterEach, expect, it, vi } from 'vitest'
import type { Service } from '@/host/server/service'
import { createPlacements } from '@/host/server/services/placements'
import type { ComponentContent } from '@/host/server/services/placements/sample'
import { installTestHost } from '@/host/test'

const HOME = { page: '100000000190', position: '1000000001900001' }
const BY_POSITION = { pageId: HOME.page, positionId: HOME.position }
/**
 * Flag and dpId together send fetch-preview to the query by plan; the flag alone would ask
 * nothing.
 */
const BY_PLAN = { ...BY_POSITION, dpId: '1', isExpDps: '1' }
/**
 * Both fields are needed, as an item without a version yields no records.
 */
const BY_ITEM = { item_id: '1-1', item_ver: '1' }

const jump_url = '/pages/offer/index'
const picture = (base?: object) => ({
  componentId: 620,
  base: { img_url: 'offer.png', jump_url, ...base },
})
const ANIMATION = {
  componentId: 621,
  base: {
    img_url: 'offer.png',
    json_url: 'https://www.kelmorawm.example.com/rain.json',
    loop: true,
  },
}

/**
 * Replaced by each visit; the helpers below read it when called, so they work only after visit has
 * run.
 */
let host: ReturnType<typeof installTestHost>

interface Visit extends NonNullable<Parameters<typeof installTestHost>[0]> {
  /** What the host's popup answers. */
  tapped?: number
  file?: Service
  /** What the host measures of a picture. */
  size?: object
  place?: typeof HOME
}

/**
 * Host, services and answers have to be ready before main is imported, since that import starts
 * the page. Modules are reset first, or a second visit would import main without running it again.
 */
async function visit(content: ComponentContent, options: Visit) {
  const { tapped = 0, file, size = { width: 600, height: 800 }, place = HOME, ...phone } = options
  vi.resetModules()
  vi.spyOn(console, 'log').mockReturnValue()
  // A case's startParams replace the default ones as a whole; they aren't merged.
  host = installTestHost({ startParams: BY_POSITION, ...phone })
  const sample = { name: 'window', planId: 1, contents: [content], places: [place] }
  Object.assign(host.server.services, createPlacements([sample]))
  // Cases without a file get an animation of 750 by 1000.
  host.server.services['/rain.json'] = file ?? (() => ({ w: 750, h: 1000 }))
  host.answer('ImageLoaderModule.getSize', size)
  host.answer('yg.showPopupWindow', { retcode: 0, data: tapped })
  await import('./main')
  await host.start()
  // Either text shows that the page has drawn something; checks made earlier could pass merely
  // because nothing had happened yet.
  await vi.waitFor(() => expect(host.text()).toMatch(/动态投放组件|自测页面/))
}

afterEach(() => void vi.restoreAllMocks())

const called = (call: string) =>
  host.calls.filter(([name]) => name === call).map(([, first]) => first)
const logged = (code: string) =>
  host.reports.filter(([text]) => text.includes(code)).map(([, fields]) => fields)
const dialogs = () => host.findAll({ name: 'Modal' })
/**
 * waitFor tries again as long as the search throws, and then gives back the view.
 */
const see = (view: Record<string, unknown>) => vi.waitFor(() => host.find(view))

async function popup() {
  await vi.waitFor(() => expect(called('yg.showPopupWindow')).toHaveLength(1))
  // Gives its answer the time to act.
  await host.appEvent('none')
  return called('yg.showPopupWindow')[0]
}

// Versions count differently by platform: android has the dialog at 2.15.5 already, while without
// a named platform that version still gets the popup in the tests below.
it.each<Visit>([
  { hostVersion: '2.15.6' },
  { hostVersion: '2.15.5', platform: 'android', startParams: BY_PLAN },
  { startParams: BY_ITEM },
])('shows a picture in one dialog, whose tap opens the link, %o', async (phone) => {
  await visit(picture(), phone)
  const image = await see({ src: 'offer.png' })
  // The width is 0.787 of 375, rounded to 295.13; at 600 by 800 the height is 295.13 × 4 / 3, or
  // 393.51.
  expect(image.props.style).toMatchObject({ width: 295.13, height: 393.51 })
  expect(dialogs()).toHaveLength(1)
  await host.tap(image)
  expect(called('yg.navigateTo')).toMatchObject([{ url: expect.stringContaining(jump_url) }])
  expect([dialogs(), called('yg.showPopupWindow'), logged('window-pop')]).toEqual([[], [], []])
})

it('shows an animation over the whole width, read without the login, until it is closed', async () => {
  await visit(ANIMATION, {})
  const { props } = await see({ name: 'LottieView' })
  // The full width of 375 keeps the file's proportions: 375 × 1000 / 750 = 500.
  expect(props).toMatchObject({ src: ANIMATION.base.json_url, width: 375, height: 500, loop: true })
  expect(JSON.stringify(host.requests.find(({ url }) => url.includes('rain')))).not.toMatch(
    /cookie|g_tk/i,
  )
  // The view to tap is found by its embedded data: picture; tapping it closes the dialog without
  // opening a link.
  await host.tap(host.find((view) => view.props.src?.startsWith('data:')))
  expect([dialogs(), called('yg.navigateTo')]).toEqual([[], []])
})

const MINI = {
  is_jump_miniprogram: true,
  miniprogram_appid: 'vrn0000000000002',
  miniprogram_path: '/a',
}

// The columns are the popup's answer, extra content, pages opened and mini programs opened. Answer
// 0 opens nothing. MINI is merged over a picture that still has its jump_url, and the mini program
// wins.
it.each([
  [0, {}, 0, 0],
  [1, {}, 1, 0],
  [1, MINI, 0, 1],
])(
  "leaves a picture to an older host's popup, which answers %i, %o",
  async (tapped, base, pages, minis) => {
    await visit(picture(base), { hostVersion: '2.15.5', tapped })
    expect(await popup()).toMatchObject({
      mask: { color: '#b3000000' },
      material: { type: 0, info: 'offer.png', position: { width: 0.787 } },
    })
    expect(called('yg.navigateTo')).toMatchObject(
      Array(pages).fill({ url: expect.stringContaining(jump_url) }),
    )
    expect(called('yg.openMiniApp')).toHaveLength(minis)
    expect(dialogs()).toEqual([])
  },
)

it("names the window's first product in the log of an older host's popup", async () => {
  const items = [{ id: 'p1', data: {} }]
  await visit({ ...picture(), items }, { hostVersion: '2.15.4', platform: 'android' })
  await popup()
  // The log entry's desc is JSON text. The product's index counts from 1.
  const { qvsColumnData } = JSON.parse(logged('dravo-popup-static-image')[0].desc)
  expect(qvsColumnData).toMatchObject({ item_id2: 'p1', item_index2: 1 })
})

it("hands an older host the animation's file, and keeps that out of the log", async () => {
  await visit(ANIMATION, { hostVersion: '2.15.5', startParams: BY_ITEM })
  const { material } = await popup()
  expect(material).toMatchObject({ type: 1, loopMode: 1, position: { width: 1 } })
  // The popup gets the file's content as JSON text rather than its address; the log carries the
  // word lottie in that place.
  expect(JSON.parse(material.info)).toMatchObject({ w: 750, h: 1000 })
  expect(JSON.parse(logged('dravo-popup-show')[0].desc).data.material.info).toBe('lottie')
})

// The file lacks h, so no height can be worked out. Only the first case sends a report; the others
// leave a line on the console.
it.each<[Visit, boolean]>([
  [{}, true],
  [{ startParams: BY_ITEM }, false],
  [{ hostVersion: '2.15.5' }, false],
])('opens no window for an animation that cannot be read, %o', async (phone, isReported) => {
  await visit(ANIMATION, { ...phone, file: () => ({ w: 750 }) })
  await vi.waitFor(() => {
    if (isReported) expect(logged('setWindowPopData')[0].desc).toContain('dravo-popup-fail')
    else expect(console.log).toHaveBeenCalledWith('The window is not shown', expect.any(Error))
  })
  expect([dialogs(), called('yg.showPopupWindow')]).toEqual([[], []])
  // The failure stays with the window: the page must not show its message for a failed call.
  expect(host.text()).not.toContain('接口报错')
})

// An empty size stands for a picture that the host couldn't measure; without a height there is
// nothing to hand over.
it('hands an older host no item whose picture has no size', async () => {
  await visit(picture(), { hostVersion: '2.15.5', startParams: BY_ITEM, size: {} })
  await vi.waitFor(() =>
    expect(console.log).toHaveBeenCalledWith('The window is not shown', expect.any(Error)),
  )
  expect(called('yg.showPopupWindow')).toEqual([])
})

// The picture is really placed at this other position, so what keeps the window shut is the
// position, not a lack of content. It isn't even measured.
it('opens no window at a position where no page looks for one', async () => {
  const place = { ...HOME, position: '1000000001900002' }
  await visit(picture(), { place, startParams: { ...BY_POSITION, positionId: place.position } })
  expect([called('ImageLoaderModule.getSize'), dialogs()]).toEqual([[], []])
})

it('asks a host that has no popups for none', async () => {
  await visit(picture(), { hostVersion: '2.2.4' })
  // Waiting for the log entry first makes sure that the decision has been taken before the absence
  // of a popup call is checked.
  await vi.waitFor(() => expect(logged('dravo-popup-window-default')).toHaveLength(1))
  expect(called('yg.showPopupWindow')).toEqual([])
})
