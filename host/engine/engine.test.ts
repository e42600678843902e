/*
 * Uses the engine as a script and its views would: views are built and tapped, host modules
 * called, apps started and requests sent, on one shared host that is reset before each test. The
 * effects are read from recorded events, from `host.flushes`, or from what a call answers.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { host } from '../test/ios'

const ROOT = 10
const node = (id: number, pId: number): NativeNode => [
  { id, pId, name: 'View', tagName: 'div', props: { style: {}, text: `view ${id}` } },
  {},
]

beforeEach(host.reset)

describe('events', () => {
  let scene: HostSceneBuilder
  let path: [currentId: number, phase: number][]
  // The phases are those of DOM events: 2 at the view that was hit, 3 on the climb above it.
  const record = (event: HostEvent) => void path.push([event.currentId, event.eventPhase])

  beforeEach(() => {
    path = []
    scene = new Dravo.SceneBuilder(ROOT)
    // A chain, 3 within 2 within 1, so that a tap on view 3 can climb through them all.
    scene.create([node(1, ROOT), node(2, 1), node(3, 2)], true)
  })

  it('climb from the view that was hit until a listener stops them', async () => {
    scene.addEventListener(1, 'click', record)
    scene.addEventListener(2, 'click', record)
    scene.addEventListener(3, 'click', record)
    scene.build()

    await host.tap(host.find('view 3'))
    expect(path).toEqual([
      [3, 2],
      [2, 3],
      [1, 3],
    ])

    // Joins `record` at view 2, which still runs; the stop only keeps the event from view 1.
    scene.addEventListener(2, 'click', (event) => event.stopPropagation())
    scene.build()
    path = []
    await host.tap(host.find('view 3'))
    expect(path).toEqual([
      [3, 2],
      [2, 3],
    ])
  })

  it('stay at their view when they are about that view alone', async () => {
    // Would add a second entry to `path` if a layout climbed as a tap does.
    scene.addEventListener(1, 'layout', record)
    scene.addEventListener(2, 'layout', record)
    scene.build()
    await host.layout(host.find('view 2'), { x: 0, y: 0, width: 10, height: 10 })
    expect(path).toEqual([[2, 2]])
  })

  it('reach a listener once however often it is sent, until it is removed', async () => {
    const send = (isActive: boolean) => {
      // Taking away and adding again within one batch cancel out: the second `send(true)` flushes
      // nothing but the build.
      scene.removeEventListener(3, 'click', record)
      if (isActive) scene.addEventListener(3, 'click', record)
      scene.build()
      return host.flushes.at(-1)
    }
    // The first batch also carries the views from `beforeEach`, hence a check for one entry among
    // others.
    expect(send(true)).toContainEqual(['listen', 3, 'click'])
    expect(send(true)).toEqual([['build']])
    await host.tap(host.find('view 3'))
    expect(path).toHaveLength(1)

    expect(send(false)).toEqual([['unlisten', 3, 'click'], ['build']])
    await host.tap(host.find('view 3'))
    expect(path).toHaveLength(1)
  })

  it('forget the listeners of a view that was taken away and comes back', async () => {
    scene.addEventListener(3, 'click', record)
    // The view leaves and returns under the same id within one batch, so listeners kept merely by
    // id would survive.
    scene.delete([node(3, 2)])
    scene.create([node(3, 2)], true)
    scene.build()
    await host.tap(host.find('view 3'))
    expect(path).toEqual([])
  })
})

describe('host modules', () => {
  const yg = () => getTurboModule('yg')

  it('keep a value in the forms of both platforms', async () => {
    // One platform passes a record with the value itself, the other a map with the value as text;
    // each reads back the form it stored.
    yg().setStorageSync({ key: 'ios', data: { a: 1 } })
    expect(yg().getStorageSync('ios')).toEqual({ a: 1 })

    yg().setStorageSync(new Map([['key', 'android'], ['data', '{"data":1}']])) // prettier-ignore
    expect(yg().getStorageSync(new Map([['key', 'android']]))).toBe('{"data":1}')
    const answer = await Dravo.bridge.callNativeWithPromise('yg', 'getStorage', { key: 'android' })
    expect(answer).toMatchObject({ retcode: 0, data: '{"data":1}' })
  })

  it('hand out a new session key with every login', async () => {
    const before = host.store.get('vrn_login_info')
    await Dravo.bridge.callNativeWithPromise('yg', 'login', { msg: '' })
    expect(host.store.get('vrn_login_info')).not.toBe(before)
  })

  it('answer what was tapped in a popup window, or that it had no picture', async () => {
    const show = () => Dravo.bridge.callNativeWithPromise('yg', 'showPopupWindow', {})
    host.answer('ui.showPopupWindow', 7)
    expect(await show()).toMatchObject({ retcode: 0, data: 7 })
    host.answer('ui.showPopupWindow', undefined)
    expect(await show()).toMatchObject({ retcode: -1 })
  })

  it('refuse what they lack, without harm to a call that wants no answer', async () => {
    host.lack('yg.vibrateShort')
    const warn = vi.spyOn(console, 'warn').mockReturnValue()
    const call = Dravo.bridge.callNativeWithPromise('yg', 'vibrateShort', {})
    await expect(call).rejects.toThrow('The host has no yg.vibrateShort')
    // Gives back no promise that could reject; the failure shows up a little later as a warning,
    // hence the wait.
    Dravo.bridge.callNative('yg', 'vibrateShort', {})
    await vi.waitFor(() => expect(warn).toHaveBeenCalledWith('The host has no yg.vibrateShort'))
  })
})

it('starts an app that registers after it was asked for, each time under another root view', async () => {
  const roots: number[] = []
  // Nothing is registered yet, so this start has to wait for `regist`.
  await host.start()
  Dravo.register.regist('Demo', ({ __instanceId__ }) => void roots.push(__instanceId__))
  await vi.waitFor(() => expect(roots).toHaveLength(1))
  await host.start()
  expect(new Set(roots).size).toBe(2)
})

it('answers requests from the sample server', async () => {
  // `page` is 1 in the address and 2 in the body, and the body wins. A plain object is answered as
  // JSON text with status 200.
  host.server.services['/news'] = ({ page }, { method }) => ({ page, method })
  host.server.services['/broken'] = () => new Response('oops', { status: 500 })
  const request = (path: string) =>
    fetch(`https://a.example.com${path}`, { method: 'POST', body: 'page=2' }) as Promise<unknown>
  expect(await request('/news?page=1')).toMatchObject({
    status: 200,
    body: '{"page":"2","method":"POST"}',
  })
  expect(await request('/broken')).toMatchObject({ status: 500, body: 'oops' })
  expect(await request('/nowhere')).toMatchObject({ status: 404 })
})

it('has no network while the app says so', async () => {
  const greet = () => fetch('https://a.example.com/sample/greeting')
  // The engine takes its connectivity from this event, and `fetch` reads it anew at each request.
  await host.appEvent('networkStatusDidChange', { network_info: 'NONE' })
  await expect(greet()).rejects.toThrow('network error')
  await host.appEvent('networkStatusDidChange', { network_info: 'WIFI' })
  await expect(greet()).resolves.toMatchObject({ status: 200 })
})
