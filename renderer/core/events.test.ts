/*
 * Runs the renderer against a simulated Android host and checks what crosses the border in both
 * directions. Most tests of view events mount a small tree, let the host tap or fire at a view
 * found by its text, and compare what the listeners heard; others call the dispatcher, the event
 * bus or `Native` directly. `host.calls` holds what the renderer asked of the host and is shared
 * by the tests.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { host } from '@/host/test/android'
import { BackAndroid, createApp, DravoElement, EventBus, EventDispatcher, Native } from '@/renderer'
import { h, nextTick, ref, vModelText, withDirectives, type VNodeChild } from 'vue'

// Several tests compare whole lists of calls, so calls left over from the test before would make
// them fail.
beforeEach(host.reset)

async function mount(render: () => VNodeChild) {
  const app = createApp({ render })
  app.$start(() => app.mount('#root'))
  await host.start()
}

describe('events of a view', () => {
  it('run the newest listener first and climb until they are stopped', async () => {
    const heard: string[] = []
    const button = ref<DravoElement>()
    await mount(() =>
      h('div', { onClick: () => heard.push('page') }, [
        h('div', { onClick: () => heard.push('card') }, [
          h('button', { ref: button, onClick: () => heard.push('old') }, 'Buy'),
        ]),
      ]),
    )
    await host.tap(host.find('Buy'))
    // `splice(0)` also empties the list, so the second check sees only the second tap.
    expect(heard.splice(0)).toEqual(['old', 'card', 'page'])

    button.value!.addEventListener('click', (event) => {
      heard.push('new')
      event.stopPropagation()
    })
    // Changes for the host are collected and sent on a later tick, so the tap waits for that.
    await nextTick()
    await host.tap(host.find('Buy'))
    // Stopping keeps the event from the card and the page, but 'old' sits on the button itself and
    // still runs.
    expect(heard).toEqual(['new', 'old'])
  })

  it('stop the event of the host once, after all listeners of the view', async () => {
    const heard: string[] = []
    const button = ref<DravoElement>()
    await mount(() => h('button', { ref: button, onClickOnce: () => heard.push('once') }))
    for (const name of ['old', 'new']) {
      button.value!.addEventListener('click', (event) => {
        heard.push(name)
        event.stopPropagation()
      })
    }
    // The dispatcher is called directly here, because the test needs to choose the phase and count
    // the calls of the host event's own `stopPropagation`.
    const id = button.value!.nodeId
    const stopPropagation = () => heard.push('stop')
    // Capturing, at the target, bubbling.
    for (const eventPhase of [1, 2, 3]) {
      const event = { id, currentId: id, eventPhase, stopPropagation }
      const native = { ...event, nativeName: 'onClick', originalName: 'click' }
      EventDispatcher.receiveComponentEvent(native, event)
    }
    // Phase 1 is dropped. Phase 2 gives 'new', 'old', 'once' and a single 'stop', although two
    // listeners asked for it; phase 3 gives the same without 'once', which is used up.
    expect(heard).toEqual(['new', 'old', 'once', 'stop', 'new', 'old', 'stop'])
  })

  it('reach the handler of the last render, and nobody after it went', async () => {
    const heard: number[] = []
    const count = ref(1)
    await mount(() => {
      const now = count.value
      return h('button', { onClick: now < 3 ? () => heard.push(now) : undefined }, 'Buy')
    })
    // With 2 the new handler must have replaced the one that pushes 1. With 3 the render passes
    // undefined, so that tap must reach nobody.
    for (count.value = 2; count.value < 4; count.value++) {
      await nextTick()
      await host.tap(host.find('Buy'))
    }
    expect(heard).toEqual([2])
  })

  it('go on to a listener that stays when another one of the same name goes', async () => {
    const button = ref<DravoElement>()
    const [stays, goes] = [vi.fn(), vi.fn()]
    await mount(() => h('button', { ref: button, onClick: stays }, 'Buy'))
    // Both functions listen to the same name on one element, so removing one must not end the
    // listening of the whole view.
    button.value!.addEventListener('click', goes)
    button.value!.removeEventListener('click', goes)
    await nextTick()
    await host.tap(host.find('Buy'))
    expect([stays.mock.calls.length, goes.mock.calls.length]).toEqual([1, 0])
  })

  it.each([
    ['scroll', { contentOffset: { x: 0, y: 9 } }, { offsetX: 0, offsetY: 9 }],
    [
      'touchstart',
      { page_x: 3, page_y: 4 },
      { touches: { 0: { clientX: 3, clientY: 4 }, length: 1 } },
    ],
    [
      'layout',
      { layout: { x: 10, y: 20, width: 100, height: 50 } },
      { top: 20, left: 10, bottom: 70, right: 110, width: 100, height: 50 },
    ],
  ])('carry what a %s reports', async (name, params, expected) => {
    const listener = vi.fn()
    // Builds the prop from the event's name: 'scroll' becomes `onScroll`.
    await mount(() => h('div', { ['on' + name[0].toUpperCase() + name.slice(1)]: listener }, 'x'))
    await host.fire(host.find('x'), name, params)
    // Checks only the listed fields. The edges of the layout are sums: bottom is 20 + 50 = 70 and
    // right is 10 + 100 = 110.
    expect(listener.mock.calls[0][0]).toMatchObject({ type: name, ...expected })
  })

  it('bind a text field both ways', async () => {
    const text = ref('a')
    await mount(() =>
      withDirectives(
        h('input', { 'onUpdate:modelValue': (value: string) => (text.value = value) }),
        [[vModelText, text.value]],
      ),
    )
    const field = () => host.find({ name: 'TextInput' })
    expect(field().props.defaultValue).toBe('a')
    await host.fire(field(), 'changetext', { text: 'ab ' })
    // The space at the end has to survive, as nothing here asks for trimming.
    expect(text.value).toBe('ab ')
    text.value = ''
    // One tick renders the change, and the batch that rendering queues for the host goes out on a
    // tick of its own, hence two waits.
    await nextTick()
    await nextTick()
    expect(field().props.defaultValue).toBe('')

    // The field was given this text before.
    await host.fire(field(), 'changetext', { text: 'b' })
    // Cleared so that the exact comparison below sees only what the next change causes.
    host.calls.length = 0
    text.value = ''
    await nextTick()
    // The last default sent was already '', so sending it again would not remove the typed 'b'.
    // The view is told by a call instead, and by that one call only.
    expect(host.calls).toEqual([['ui.setValue', field().id, ['']]])
  })
})

describe('the back key', () => {
  // Counts how often the renderer handed the back key to the host's default action.
  const leaves = () =>
    host.calls.filter(([name]) => name === 'DeviceEventModule.invokeDefaultBackPressHandler').length

  it('leaves the page unless somebody takes it', async () => {
    const taken = BackAndroid.addListener(() => true)
    const passed = vi.fn()
    BackAndroid.addListener(passed)
    await host.appEvent('hardwareBackPress')
    // The mock returns undefined, which doesn't take the key. The default is held back by `taken`
    // alone and runs once that is removed.
    expect([leaves(), passed.mock.calls.length]).toEqual([0, 1])
    taken.remove()
    await host.appEvent('hardwareBackPress')
    expect(leaves()).toBe(1)
  })
})

describe('the event bus', () => {
  it('runs each listener that was there when the event came, once-listeners once', () => {
    const heard: string[] = []
    const once = () => {
      heard.push('once')
      EventBus.$emit('ping').$on('ping', () => heard.push('late'))
    }
    EventBus.$once('ping', once).$on('ping', () => heard.push('always'))
    EventBus.$emit('ping')
    // The once-listener is removed before it runs, so the emit inside it reaches only the second
    // listener. The outer emit then goes on through its old list and runs that one again; 'late'
    // joined a newer list and is not heard.
    expect(heard).toEqual(['once', 'always', 'always'])
    // `$off` gets the caller's function here, not the wrapper that `$once` stored, and must find
    // the entry all the same. The count therefore stays at 3.
    EventBus.$off('ping').$once('ping', once).$off('ping', once).$emit('ping')
    expect(heard).toHaveLength(3)
  })
})

it('asks the host for the network only while somebody listens', () => {
  const netCalls = () =>
    host.calls.map(([name]) => name).filter((name) => name.startsWith('NetInfo'))
  const [first, second] = [() => {}, () => {}]
  const subscription = Native.NetInfo.addEventListener('change', first)
  Native.NetInfo.addEventListener('change', second)
  subscription.remove()
  // Removing twice must count once: `second` still listens, so the host may not be told to stop
  // yet.
  subscription.remove()
  expect(netCalls()).toEqual(['NetInfo.addListener'])
  Native.NetInfo.removeEventListener('change', second)
  expect(netCalls()).toEqual(['NetInfo.addListener', 'NetInfo.removeListener'])
})

it('measures mounted elements, and answers -1 for others', async () => {
  const element = ref<DravoElement>()
  await mount(() => h('div', { ref: element }, 'x'))
  await host.layout(host.find('x'), { x: 1, y: 2, width: 10, height: 20 })
  // The edges follow from the layout above: 2 + 20 = 22 and 1 + 10 = 11.
  expect(await Native.measureInWindow(element.value)).toMatchObject({
    top: 2,
    right: 11,
    bottom: 22,
  })
  expect(await Native.measureInWindow(new DravoElement('div'))).toMatchObject({
    top: -1,
    width: -1,
  })
  // The same unmounted element makes this call reject, where `measureInWindow` resolves to -1.
  await expect(Native.getBoundingClientRect(new DravoElement('div'))).rejects.toThrow('not mounted')
})
