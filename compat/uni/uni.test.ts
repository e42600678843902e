import { beforeEach, describe, expect, it, test, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { uni, uniStyleTransform } from '@/compat'
import { createDravoRouter } from '@/renderer'

beforeEach(host.reset)

describe('names', () => {
  const anyApi = uni as unknown as Record<string, Function>

  test('that are known but not served only log', () => {
    const log = vi.spyOn(console, 'error').mockReturnValue()
    const callback = vi.fn()
    anyApi.setTabBarItem({ success: callback, fail: callback, complete: callback })
    expect(log).toHaveBeenCalledWith('uni API `setTabBarItem` is not yet implemented intouni2dravo')
    expect(callback).not.toHaveBeenCalled()
  })

  test('that are unknown throw when called, not when read', () => {
    const { getSetting } = anyApi
    expect(getSetting).toThrow('this api getSetting is not official uniapp api.')
  })
})

describe('design units', () => {
  test.each([
    [750, 375],
    [1, 1 / 3],
    [-20, -10],
    [0, 0],
    ['24', 12],
  ])('%s becomes %s', (size, pixels) => expect(uni.upx2px(size)).toBeCloseTo(pixels, 10))

  test.each([
    ['fontSize', '24rpx !important', 'fontSize', 12],
    ['width', '2rem', 'width', 1],
    ['backgroundImage', '//cdn/12rpx/remix.png', 'backgroundImage', '//cdn/12rpx/remix.png'],
    ['background', '#fff', 'backgroundColor', '#fff'],
    ['background', 'url(//cdn/a.png)', 'backgroundImage', 'url(//cdn/a.png)'],
    ['backgroundSize', '100% 50%', 'backgroundSize', 'cover'],
  ])('%s: %s in a style', (property, value, toProperty, toValue) =>
    expect(uniStyleTransform({ property, value })).toEqual({
      property: toProperty,
      value: toValue,
    }),
  )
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

  it('keep the proportions of an animation', async () => {
    host.answer('yg.showPopupWindow', { retcode: 0 })
    const json = { w: 750, h: 1334 }
    expect(await uni.popupWindow.lottiePopup({ hotId: 1, json, size: { width: 1 } })).toBe('0')
    expect(host.calls[0][1].material).toMatchObject({ type: 1, position: { height: 0.82 } })
  })

  test.each([
    [{ image: 'https://cdn/offer.webp' }, 'format of image is wrong'],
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

it('opens pages and goes back, unless the page refuses', async () => {
  const component = { render: () => null }
  const router = createDravoRouter({
    routes: ['/', '/fund'].map((path) => ({ path, component })),
  })
  const location = () => router.currentRoute.value.fullPath
  const page = { __call_hook: vi.fn(() => true) }
  globalThis.getApp = () => ({ $router: router })
  globalThis.getCurrentPages = () => [{}, page]
  await router.push('/')

  const results: string[] = []
  const success = (...answer: unknown[]) => void results.push(String(answer.at(-1)))
  await uni.navigateTo({ url: '/fund?code=1', success })
  await uni.navigateBack({ success })
  expect(location()).toBe('/fund?code=1')
  page.__call_hook.mockReturnValue(false)
  await uni.navigateBack({ success })
  await vi.waitFor(() => expect(location()).toBe('/'))
  expect(results).toEqual(['navigateTo:ok', 'navigateBack:ok', 'navigateBack:ok'])
})
