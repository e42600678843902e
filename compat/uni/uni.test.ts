/*
 * Runs the `uni` API against a fake iOS host, which is given its answers by `host.answer` and
 * lists what it was asked in `host.calls`. The host is reset before each test, but state inside
 * the modules is not: system information, once remembered, lasts to the end. The tests on it
 * therefore depend on their order. Navigation runs on a real router, with `getApp` and
 * `getCurrentPages` replaced by a stack of the test's own.
 */
import { beforeEach, describe, expect, it, test, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { uni, uniStyleTransform, UniViewJSBridge } from '@/compat'
import { createDravoRouter } from '@/renderer'

beforeEach(host.reset)

describe('names', () => {
  const anyApi = uni as unknown as Record<string, Function>

  test('that are known but not served only log', () => {
    const log = vi.spyOn(console, 'error').mockReturnValue()
    // One mock stands for all three callbacks, so a single check proves that none of them ran.
    const callback = vi.fn()
    anyApi.setTabBarItem({ success: callback, fail: callback, complete: callback })
    expect(log).toHaveBeenCalledWith('uni API `setTabBarItem` is not yet implemented intouni2dravo')
    expect(callback).not.toHaveBeenCalled()
  })

  test('that are unknown throw when called, not when read', () => {
    // Taking the function out of the object is the reading that must not throw; `toThrow` then
    // makes the call.
    const { getSetting } = anyApi
    expect(getSetting).toThrow('this api getSetting is not official page api.')
  })
})

describe('design units', () => {
  // The window is 375 wide, so sizes are halved. 1 would come to 0 pixels and is raised to the
  // thinnest line, 1/3. The sign is put back after rounding, and text is read up to its first
  // non-digit.
  test.each([
    [750, 375],
    [1, 1 / 3],
    [-20, -10],
    [0, 0],
    ['24', 12],
  ])('%s becomes %s', (size, pixels) => expect(uni.upx2px(size)).toBeCloseTo(pixels, 10))

  // Only a value that starts with a size is converted, which leaves the 12rpx inside an address
  // alone. `rem` counts as a design unit like `rpx`, so 2rem is 1 pixel, and "!important" is lost
  // with the conversion. A background size other than "contain" becomes "cover" under either
  // spelling of the property.
  test.each([
    ['fontSize', '24rpx !important', 'fontSize', 12],
    ['width', '2rem', 'width', 1],
    ['backgroundImage', '//cdn/12rpx/remix.png', 'backgroundImage', '//cdn/12rpx/remix.png'],
    ['background', '#fff', 'backgroundColor', '#fff'],
    ['background', 'url(//cdn/a.png)', 'backgroundImage', 'url(//cdn/a.png)'],
    ['backgroundSize', '100% 50%', 'backgroundSize', 'cover'],
    ['background-size', '100% 50%', 'background-size', 'cover'],
  ])('%s: %s in a style', (property, value, toProperty, toValue) =>
    expect(uniStyleTransform({ property, value })).toEqual({
      property: toProperty,
      value: toValue,
    }),
  )
})

describe('system information', () => {
  // Has to come before anything is remembered, because from then on the host isn't asked again.
  // The broken text is swallowed and nothing is kept, so the second call does ask and gets the
  // model.
  it('is what the renderer knows until the host says more', () => {
    host.answer('yg.getSystemInfoSync', '{ broken')
    expect(uni.getSystemInfoSync()).toMatchObject({ windowWidth: 375, model: '' })
    host.answer('yg.getSystemInfoSync', '{ "model": "X" }')
    const known = { windowWidth: 375, model: 'X', latestVersion: 'none' }
    expect(uni.getSystemInfoSync()).toMatchObject(known)
  })

  // The rows build on each other: the broken text of the last one leaves the version of the row
  // before in place.
  it.each([
    [{ version: '3.4.5' }, '3.4.5'],
    ['{ "version": "3.4.6" }', '3.4.6'],
    ['{ broken', '3.4.6'],
  ])('comes with the start as %j', (systemInfo, version) => {
    uni.setSystemInfoSync({ systemInfo })
    expect(uni.getSystemInfoSync()).toMatchObject({ version })
  })

  // The text is parsed before `success` is called, so broken text leads to `fail` alone. The
  // promise resolves either way, and `complete` comes last.
  test.each([
    ['{ "model": "X" }', ['X', 'complete']],
    ['{ broken', ['fail', 'complete']],
  ])('answered with %s calls back %j', async (data, expected) => {
    host.answer('yg.getSystemInfo', { retcode: 0, data })
    const log: string[] = []
    await uni.getSystemInfo({
      success: ({ model }) => log.push(model),
      fail: () => log.push('fail'),
      complete: () => log.push('complete'),
    })
    expect(log).toEqual(expected)
  })
})

it("lets the page's mask darken the tab bar only when the dialog asks for it", () => {
  // Plays the page's dialog: it calls the function it is handed at once and gives `hideByClick`
  // back to it.
  UniViewJSBridge.subscribe('showDialog', ({ showMaskSyncFn, hideByClick }) =>
    showMaskSyncFn({ hideByClick }),
  )
  uni.nativeModal.show({ componentName: 'offer' })
  uni.nativeModal.show({ componentName: '', tabBarNotShowMask: false })
  // Neither call may reach the host: the first doesn't ask for the mask, and the second asks but
  // names no component.
  expect(host.calls).toEqual([])
  uni.nativeModal.show({ componentName: 'offer', isCloseByMask: true, tabBarNotShowMask: false })
  expect(host.calls).toEqual([['yg.showMaskSync', { hideByClick: 1 }]])
})

describe('popup windows', () => {
  const popup = { hotId: 1, image: 'https://cdn/offer.gif' }

  it('show an image and answer what was tapped', async () => {
    host.answer('yg.showPopupWindow', { retcode: 0, data: 2 })
    expect(await uni.popupWindow.popup({ ...popup, size: { width: 0.8 } })).toBe('2')
    const [[, request]] = host.calls
    expect(request.material).toEqual({
      type: 0,
      info: popup.image,
      position: { centerX: 0.5, centerY: 0.5, width: 0.8, height: 0.5 },
    })
  })

  it('fail with the words of a host that refuses', async () => {
    host.answer('yg.showPopupWindow', { retcode: -1, retmsg: 'busy' })
    // `toBe` and not `toThrow`, since the rejection is the plain text itself.
    await expect(uni.popupWindow.popup(popup)).rejects.toBe('busy')
  })

  // 750 / 1334 is rounded to 0.56 before the height is derived from it, which gives 0.82 on this
  // screen in place of the default half. An answer without data counts as "0".
  it('keep the proportions of an animation', async () => {
    host.answer('yg.showPopupWindow', { retcode: 0 })
    const json = { w: 750, h: 1334 }
    expect(await uni.popupWindow.lottiePopup({ hotId: 1, json, size: { width: 1 } })).toBe('0')
    expect(host.calls[0][1].material).toMatchObject({ type: 1, position: { height: 0.82 } })
  })

  // The first address names no accepted format. The second contains "gif" and is stopped only by
  // its ending.
  test.each([
    [{ image: 'https://cdn/offer.webp' }, 'format of image is wrong'],
    [{ image: 'https://cdn/gift.webp' }, 'format of image is wrong'],
    [{ bgColor: 'rgba(0, 0, 0, 0.5)' }, 'bgColor can not has rgba'],
    [{ hotId: '1' as never }, 'hotId must be number'],
  ])('refuse %o and send nothing', async (fault, message) => {
    const onError = vi.fn()
    uni.popupWindow.onPopupWindowError(onError)
    await expect(uni.popupWindow.popup({ ...popup, ...fault })).rejects.toThrow(message)
    expect(onError).toHaveBeenCalledWith(message)
    expect(host.calls).toEqual([])
  })
})

describe('navigation', () => {
  // Pushes the paths through the router and lists the same paths as open pages, on top of one
  // without an address. The list doesn't follow later navigation, and all pages share one
  // `onBackPress` mock.
  async function openStack(...paths: string[]) {
    const component = { render: () => null }
    const router = createDravoRouter({ routes: [{ path: '/:page?', component }] })
    for (const path of paths) await router.push(path)
    const top = { __call_hook: vi.fn(() => false) }
    const pages = paths.map((fullPath) => ({ $page: { fullPath } as never, ...top }))
    globalThis.getApp = () => ({ $router: router })
    globalThis.getCurrentPages = () => [{}, ...pages]
    const results: string[] = []
    // `navigateTo` passes its channel first and the result second, the others only the result, so
    // the last argument fits both.
    const success = (...answer: unknown[]) => void results.push(String(answer.at(-1)))
    const location = () => router.currentRoute.value.fullPath
    return { location, results, router, success, onBackPress: top.__call_hook }
  }

  it('opens pages and goes back, unless the page refuses', async () => {
    const { location, onBackPress, results, success } = await openStack('/')
    await uni.navigateTo({ url: '/fund?code=1', success })
    onBackPress.mockReturnValueOnce(true)
    await uni.navigateBack({ success })
    // Gives a wrongly started move time to happen; without the wait, the unchanged address would
    // prove nothing.
    await new Promise((resolve) => setTimeout(resolve))
    expect(location()).toBe('/fund?code=1')
    await uni.navigateBack({ success })
    await vi.waitFor(() => expect(location()).toBe('/'))
    expect(results).toEqual(['navigateTo:ok', 'navigateBack:ok', 'navigateBack:ok'])
  })

  // The list is [none, "/", "/fund", "/buy"]. "/" has 4 - 1 - 1 = 2 pages above it, so the router
  // goes back by two. "/buy" is on top and "/other" isn't open, so both count 0 and are replaced.
  test.each([
    ['/', 'navigateBack:ok'],
    ['/buy', 'redirectTo:ok'],
    ['/other', 'redirectTo:ok'],
  ])('returns to %s only when it lies below: %s', async (url, result) => {
    const { location, results, success } = await openStack('/', '/fund', '/buy')
    await uni.redirectTo({ url, exists: 'back', success })
    await vi.waitFor(() => expect(location()).toBe(url))
    expect(results).toEqual([result])
  })

  it('fails when the router does', async () => {
    const { results, router, success } = await openStack('/')
    // The guard's rejection comes out of `router.replace`, so `success` is never reached and
    // `fail` gets the reason.
    router.beforeEach(() => Promise.reject('closed'))
    await uni.reLaunch({
      url: '/fund',
      success,
      fail: success,
      complete: () => success('complete'),
    })
    expect(results).toEqual(['closed', 'complete'])
  })
})
