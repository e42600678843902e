/*
 * Runs the router in a page on the Android test host and checks what the back key does, then
 * checks the memory history by itself. `showRoutes` starts a page on `/`, and `pressBack` tells
 * whether a press was left to the system.
 */
import { beforeEach, expect, it } from 'vitest'
import { host } from '@/host/test/android'
import { createApp, createDravoHistory, createDravoRouter, RouterView } from '@/renderer'
import { h, nextTick } from 'vue'

beforeEach(host.reset)

async function showRoutes(noInjectAndroidHardwareBackPress?: boolean) {
  const router = createDravoRouter({
    noInjectAndroidHardwareBackPress,
    routes: ['/', '/fund'].map((path) => ({ path, component: { render: () => h('p', path) } })),
  })
  const app = createApp(RouterView)
  app.use(router)
  app.$start(() => {
    router.push('/').catch(expect.fail)
    app.mount('#root')
  })
  await host.start()
  return router
}

const pressBack = async () => {
  // Emptied first, so that only a call caused by this press counts.
  host.calls.length = 0
  await host.appEvent('hardwareBackPress')
  return host.calls.some(([name]) => name === 'DeviceEventModule.invokeDefaultBackPressHandler')
}

it('goes back in the page before the back key leaves it', async () => {
  const router = await showRoutes()
  await router.push('/fund')
  await nextTick()
  expect(host.text()).toBe('/fund')
  // At position 1 the router takes the press and goes back; at position 0 it declines, and the
  // default handler runs.
  expect(await pressBack()).toBe(false)
  expect(host.text()).toBe('/')
  expect(await pressBack()).toBe(true)
})

it('leaves the back key alone when told to', async () => {
  const router = await showRoutes(true)
  await router.push('/fund')
  await pressBack()
  expect(host.text()).toBe('/fund')
})

it('knows its position, also when entries are replaced or out of reach', () => {
  const history = createDravoHistory()
  const at = () => [history.position, history.location]
  history.replace('/a')
  expect(at()).toEqual([0, '/a'])
  history.push('/b')
  history.push('/c')
  history.go(-1)
  // Replacing `/b` keeps position 1 and cuts off `/c`, so the entries are now `/a` and `/d`.
  history.replace('/d')
  expect(at()).toEqual([1, '/d'])
  // A step too far stops at the nearest end: here at 1, and at 0 for `go(-5)`.
  history.go(5)
  expect(at()).toEqual([1, '/d'])
  history.go(-5)
  expect(at()).toEqual([0, '/a'])
})

it.each([
  ['', ''],
  ['/', ''],
  ['app', '/app'],
  ['#/app/', '#/app'],
])('takes the base "%s" as "%s"', (base, taken) => {
  expect(createDravoHistory(base).base).toBe(taken)
})
