/*
 * Runs pages on the previous generation's renderer and checks both what the host is sent and what
 * the views become. A test starts a page with `startPrevious`, changes it through `set`, `fire` or
 * messages to the engine, and then reads the calls or looks up views with `find`. `takeCalls`
 * hands over the calls gathered since it was last used, so a bare `takeCalls()` discards those of
 * the first render.
 */
import { describe, expect, expectTypeOf, it, vi } from 'vitest'
import type * as current from '@/renderer'
import { settle, startPrevious } from '@/tools/checks/previous-generation'
import type * as previous from '.'

const PLATFORMS = ['ios', 'android'] as const
const ROOT_VIEW = 10

// What this lacks would build, and fail at run time.
expectTypeOf<Exclude<keyof typeof current, keyof typeof previous>>().toEqualTypeOf<
  'createDravoApp' | 'createSSRApp'
>()

/**
 * The `v-if="false"` item leaves a placeholder in front of the rows that must not count as a view:
 * row `a` still has index 0. All rows share one colour, so changing it touches each row that
 * stays.
 */
const rows = (...rows: string[]) => ({
  data: { rows, colour: 'red' },
  template: `<ul name="list"> <li v-if="false" />
    <p v-for="row in rows" :key="row" :style="{ color: colour }">{{ row }}</p>
  </ul>`,
})

/** Each call with the `index` of its records. */
const outline = (calls: any[][]) =>
  calls.map(([name, , records = []]) => [name, ...records.map(({ index }: any) => index)].join(' '))

describe('batches', () => {
  it('sends the first views in one piece, numbered from 3', async () => {
    const { Dravo, find, takeCalls } = await startPrevious('ios', rows('a', 'b'))
    const calls = takeCalls()
    // Parents come before their children, and an index is a place among siblings: the container 0,
    // the list 0, then the rows 0 and 1.
    expect(outline(calls)).toEqual(['startBatch', 'createNode 0 0 0 1', 'endBatch'])
    expect(calls[1][1]).toBe(ROOT_VIEW)
    expect(calls[1][2][0]).toMatchObject({ id: 3, pId: ROOT_VIEW, name: 'View', tagName: 'div' })
    // Two rows, as the placeholder of the `v-if` is not counted.
    expect(find('list').props.numberOfRows).toBe(2)
    expect(Dravo.SceneBuilder).toBeUndefined()
  })

  // iOS gets one call for each record, while Android gets neighbouring records of the same kind in
  // one call. The order of the changes is the same on both.
  it.each([
    ['ios', ['updateNode 0', 'updateNode 1', 'deleteNode 2', 'deleteNode 2']],
    ['android', ['updateNode 0 1', 'deleteNode 2 2']],
  ] as const)('merges the changes of a tick as %s takes them', async (platform, expected) => {
    const { find, set, takeCalls } = await startPrevious(platform, rows('a', 'b', 'c', 'd'))
    // Read before the change, as the view is gone afterwards. Row `d` stands at 3, but by the time
    // it is deleted `c` has left and `d` has moved up to 2, so 2 is the index to send.
    const deletion = { id: find('d').id, pId: find('list').id, index: 2 }
    takeCalls()
    await set({ rows: ['a', 'b'], colour: 'blue' })
    const calls = takeCalls()
    expect(outline(calls)).toEqual(['startBatch', ...expected, 'endBatch'])
    // The last record of the call just before `endBatch`, which is the deletion of `d`.
    expect(calls.at(-2)![2].at(-1)).toEqual(deletion)
  })

  it('deletes a moved row and creates it in its new place', async () => {
    const { find, set, takeCalls, texts } = await startPrevious('ios', rows('a', 'b', 'c'))
    const { id } = find('c')
    takeCalls()
    await set({ rows: ['c', 'a', 'b'] })
    // Moving `c` to the front costs one deletion at 2 and one creation at 0; `a` and `b` are not
    // sent again.
    expect(outline(takeCalls())).toEqual(['startBatch', 'deleteNode 2', 'createNode 0', 'endBatch'])
    expect(find('c').id).toBe(id)

    // Each order starts from the one before it, so together they cover reversal, insertion,
    // removal, emptying and refilling. No letter occurs twice in an order, because the rows use
    // their letter as key.
    for (const order of ['abc', 'cba', 'xcyaz', 'azxq', 'qbzcxa', 'b', '', 'ab']) {
      await set({ rows: [...order] })
      expect(texts().join('')).toBe(order)
    }
  })
})

describe('events', () => {
  it('asks for an event by a prop, and takes that back', async () => {
    const { find, set } = await startPrevious('ios', {
      data: { on: { click() {}, listReady() {} } },
      template:
        '<ul name="list" v-on="on"><li name="row" @disappear="0" @click.capture="0" /></ul>',
    })
    expect(find('list').props).toMatchObject({ onClick: true, initialListReady: true })
    expect([...find('list').events]).toEqual(['click', 'initiallistready'])
    // An exact match: the listener with `.capture` adds no `onClick`, while `disappear` is asked
    // for under the spelling `onDisAppear`.
    expect(find('row').props).toEqual({ name: 'row', onDisAppear: true, style: {} })
    await set({ on: {} })
    // The prop is sent as false and not just left out, so that the host learns that the event is
    // no longer wanted.
    expect(find('list').props.onClick).toBe(false)
    expect(find('list').events.size).toBe(0)
  })

  // Starts a page whose outer view listens for a click, a layout and a touch, with a button inside
  // that gets the given listeners. What the listeners note is gathered in `heard`, in the order of
  // the calls.
  const open = async (listeners: string) => {
    const heard: string[] = []
    const run = await startPrevious('android', {
      methods: { note: (text: string) => void heard.push(text) },
      template: `<div @click="note('page')" @layout="note('page layout')" @touchStart="note('page touch')">
        <button name="button" ${listeners}><p>Buy</p></button>
      </div>`,
    })
    return { ...run, heard }
  }

  // The text itself has no listener, so each tap has to climb. With `.stop` the page hears
  // nothing; with `.once` the button hears the first tap and the second reaches just the page.
  it.each([
    [`@click="note('button')"`, ['button', 'page', 'button', 'page']],
    [`@click.stop="note('button')"`, ['button', 'button']],
    [`@click.once="note('button')"`, ['button', 'page', 'page']],
    ['', ['page', 'page']],
  ])('lets two taps on a text climb through <button %s>', async (listeners, expected) => {
    const { fire, heard } = await open(listeners)
    await fire('Buy', 'click')
    await fire('Buy', 'click')
    expect(heard).toEqual(expected)
  })

  it('tells each listener of a touch once, and keeps a layout to its view', async () => {
    const { fire, heard } = await open(
      `@touchstart="note('x ' + $event.touches[0].clientX)" @layout="note('to ' + $event.bottom)"`,
    )
    // The two listeners spell the event differently, `touchstart` and `touchStart`, yet each hears
    // it once, from the inside out. The `page_x` of 7 arrives as `clientX`.
    await fire('Buy', 'touchstart', { page_x: 7, page_y: 8 })
    // The bottom edge is 2 + 20 = 22. The page's own layout listener stays silent, because a
    // layout does not climb.
    await fire('button', 'layout', { layout: { x: 1, y: 2, width: 10, height: 20 } })
    expect(heard).toEqual(['x 7', 'page touch', 'to 22'])
  })

  it('drops what is malformed or for an unknown view', async () => {
    const { complaints, dispatcher, find, heard } = await open('')
    const { id } = find('button')
    dispatcher.receiveNativeGesture()
    dispatcher.receiveNativeGesture({ id: 999, name: 'onClick' })
    // In turn: no arguments, no event name, an id given as text, and an id that no view has. The
    // button is real, but its id as text is still not accepted.
    for (const args of [undefined, [id], [`${id}`, 'onClick'], [999, 'onClick']]) {
      dispatcher.receiveUIComponentEvent(args)
    }
    // Dropped without a complaint as well as without a call.
    expect([heard, complaints]).toEqual([[], []])
  })

  it('gives the height of the keyboard in the units of a style', async () => {
    const { app, fire } = await startPrevious('android', {
      data: { height: 0 },
      template: '<input name="field" @keyboardWillShow="height = $event.keyboardHeight" />',
    })
    await fire('field', 'keyboardwillshow', { keyboardHeight: 900 })
    // The host reports 900, which is divided by 3 on this Android host to give 300.
    expect(app.height).toBe(300)
  })

  it('stops the back key at its first taker', async () => {
    const { engine, messages, renderer } = await startPrevious('android', { template: '<p />' })
    // `later` takes one press and then answers `undefined`, which counts as not taken.
    const [earlier, later] = [vi.fn(), vi.fn().mockReturnValueOnce(true)]
    for (const listener of [earlier, later]) renderer.BackAndroid.addListener(listener)
    const press = () => engine.receive({ type: 'app-event', name: 'hardwareBackPress', params: {} })
    const leaving = expect.objectContaining({ action: 'navigateBack' })
    // The listener added last is asked first. It takes this press, so `earlier` is not asked and
    // the page stays.
    press()
    expect(earlier).not.toHaveBeenCalled()
    expect(messages).not.toContainEqual(leaving)
    // Now neither of them takes the press, so it ends as `navigateBack`.
    press()
    expect(earlier).toHaveBeenCalledOnce()
    expect(messages).toContainEqual(leaving)
  })
})

describe('what the platforms get', () => {
  // The same red is unsigned for iOS and a signed 32-bit number for Android: 0xffff0000 is
  // 4294901760, and less 2 to the power of 32 that is -65536.
  it.each([
    ['ios', { source: [{ uri: 'dvfile://./assets/a.png' }] }, 0xffff0000, 72],
    ['android', { src: 'dvfile://./assets/a.png' }, -65536, 24],
  ] as const)('pictures, colours and the status bar on %s', async (platform, address, red, bar) => {
    const { Dravo, renderer, takeCalls } = await startPrevious(platform, {
      template: `<img src="assets/a.png"
        :style="{ backgroundColor: '#f00', borderColor: 0xff000000, tintColor: 'var(--tint)' }" />`,
    })
    // Just the written colour `#f00` is converted. A colour that is already a number, and a text
    // with `var()`, go through as they are.
    const style = { backgroundColor: red, borderColor: 0xff000000, tintColor: 'var(--tint)' }
    // The call after `startBatch` holds the records; the first is the container and the second the
    // picture.
    expect(takeCalls()[1][2][1].props).toEqual({ ...address, style })
    expect(renderer.Native.Dimensions.screen.statusBarHeight).toBe(44)
    Dravo.device.screen.statusBarHeight = 72
    // The height is worked out on reading, so the new value shows at once: 72 on iOS, and 72 / 3 =
    // 24 on Android.
    expect(renderer.Native.Dimensions.screen.statusBarHeight).toBe(bar)
  })

  it('no inherited text style, no row for a flex box, and "block" for what is shown', async () => {
    const { find, set } = await startPrevious('ios', {
      data: { isShown: true, top: 1 },
      template: `<div name="box" style="display: flex; font-size: 20px">
        <p v-show="isShown" :style="{ top }">a &lt; b</p>
      </div>`,
    })
    // An exact match, so a flex box gets no `flexDirection` added.
    expect(find('box').props.style).toEqual({ display: 'flex', fontSize: 20 })
    // The `fontSize` of 20 stays with the box and is not handed down to the text, which has just
    // the default colour, its own `top` and the `block` of `v-show`.
    expect(find('a < b').props.style).toEqual({ color: 0xff000000, display: 'block', top: 1 })
    await set({ isShown: false })
    // A style that changes while the text is hidden must not bring it back: `display` has to
    // remain `none`.
    await set({ top: 2 })
    expect(find('a < b').props.style).toMatchObject({ display: 'none', top: 2 })
  })

  it.each([
    ['ios', 'text'],
    ['android', 'defaultValue'],
  ] as const)('the text of a field on %s as `%s`', async (platform, prop) => {
    const { app, find, fire, messages, set, takeCalls } = await startPrevious(platform, {
      data: { name: 'A' },
      template: '<input name="field" v-model="name" />',
    })
    // The first value goes out as `defaultValue` on both platforms; the prop named in the table is
    // the one for later changes.
    expect(find('field').props.defaultValue).toBe('A')
    takeCalls()
    await fire('field', 'changetext', { text: 'Ada' })
    // The field already shows what was typed, so the model changes without a call back to the
    // host.
    expect([app.name, takeCalls()]).toEqual(['Ada', []])
    await set({ name: '' })
    expect(find('field').props[prop]).toBe('')

    // The prop has been `''` since the clearing above, so clearing `B` gives it no new value. The
    // empty text is looked for in a `setValue` call instead.
    await fire('field', 'changetext', { text: 'B' })
    await set({ name: '' })
    expect(messages).toContainEqual(expect.objectContaining({ name: 'setValue', params: [''] }))
  })
})

// Writing the model back would disturb the typing: the space after `a` would vanish before the
// next word, and `1.0` would become `1` while on its way to, say, `1.07`.
it.each([
  ['trim', 'a b', 'a ', 'a'],
  ['number', '1.05', '1.0', 1],
])('leaves what is typed alone under v-model.%s', async (modifier, before, text, value) => {
  const { app, fire, takeCalls } = await startPrevious('ios', {
    data: { value: before },
    template: `<input name="field" v-model.${modifier}="value" />`,
  })
  takeCalls()
  await fire('field', 'changetext', { text })
  expect([app.value, takeCalls()]).toEqual([value, []])
})

describe('a view that the framework gives to another node', () => {
  it('loses the `v-show` of the first', async () => {
    // The two paragraphs have no keys and stand in the same place, so Vue patches the first view
    // into the second instead of making a new one. The `display: none` of the first has to be
    // cleared on the way.
    const { find, set } = await startPrevious('ios', {
      data: { isFirst: true },
      template: '<div><p v-if="isFirst" v-show="false">a</p><p v-else class="b">b</p></div>',
    })
    await set({ isFirst: false })
    expect(find('b').props.style.display).toBeUndefined()
  })

  it('follows the scoped rules of its new template', async () => {
    // The fallback in the slot belongs to the scope of `Box`, the given paragraph to that of the
    // page. Both have the class `a`, so only the scope tells which rule applies.
    const Box = {
      _scopeId: 'data-v-box',
      template: '<div><slot><p class="a">none</p></slot></div>',
    }
    const { context, find, renderer, set } = await startPrevious('ios', {
      _scopeId: 'data-v-page',
      components: { Box },
      data: { isGiven: false },
      template: '<Box><p v-if="isGiven" class="a">given</p></Box>',
    })
    const rules = renderer.parseCSS('.a[data-v-box] { top: 1px } .a[data-v-page] { left: 2px }')
    context[renderer.DRAVO_GLOBAL_STYLE_NAME] = rules
    await set({ isGiven: true })
    // `top` would mean that the view still follows the scope of `Box`; `left` comes from the
    // page's rule.
    expect(find('given').props.style).toEqual({ color: 0xff000000, left: 2 })
  })
})

describe('faults', () => {
  it('are logged where the page has no handler, and it goes on', async () => {
    const { complaints, set, texts } = await startPrevious('ios', {
      data: { count: 0 },
      watch: { count: (count: number) => count === 1 && JSON.parse('') },
      template: '<p>{{ count }}</p>',
    })
    await set({ count: 1 })
    await set({ count: 2 })
    expect([texts(), complaints.length]).toEqual([['2'], 1])
  })

  it('in the data, such as a record in place of a text, leave the text empty', async () => {
    const { set, texts } = await startPrevious('ios', rows('a', 'b'))
    // The record and the array give empty texts, which `texts` does not list. The 0 is falsy but
    // still has to be shown.
    await set({ rows: [{ a: 1 }, ['a'], 0, 'b'] })
    expect(texts()).toEqual(['0', 'b'])
  })

  it('of a late component reach the handler', async () => {
    const { context, renderer, set, texts } = await startPrevious('ios', {
      data: { late: null },
      template: '<div><component :is="late" /><p>Funds</p></div>',
    })
    const handler = (renderer.ViewApp.config.errorHandler = vi.fn())
    // Rejects with a bare string; the handler must nevertheless get something with a `message`.
    const load = () => Promise.reject('no script')
    await set({ late: context.DravoVendor.vue.defineAsyncComponent(load) })
    expect(handler.mock.calls.map(([{ message }]) => message)).toEqual(['no script'])
    // The failed component shows nothing, and its sibling is still there.
    expect(texts()).toEqual(['Funds'])
  })
})

describe('UI functions', () => {
  const template = `<div ref="box" name="box">
    <input ref="field" name="field" /> <Waterfall ref="waterfall" />
  </div>`
  // Matches whichever function is passed for the host to answer through.
  const callback = expect.any(Function)

  async function open(platform: (typeof PLATFORMS)[number]) {
    const run = await startPrevious(platform, { template })
    run.takeCalls()
    // Answers the newest message by its `call` number, so it has to follow the call it is meant
    // for before another message goes out.
    const answer = (answer: unknown) => {
      const { call } = run.messages.at(-1) as { call: number }
      run.engine.receive({ type: 'ui-answer', call, answer })
    }
    // A call to anything but `UIManagerModule` becomes `false` and is not dropped, so an
    // unexpected one makes the comparison fail.
    const uiCalls = () =>
      run.takeCalls().map(([, module, ...call]) => module === 'UIManagerModule' && call)
    return { ...run, ...run.app.$refs, answer, uiCalls }
  }

  // iOS wants the name of the component first and takes the callback among the arguments. Android
  // goes by the id alone and takes the callback after the list.
  it.each(PLATFORMS)('are called in the form of %s', async (platform) => {
    const { answer, box, field, uiCalls } = await open(platform)
    box.setPressed(true)
    const value = field.getValue()
    answer({ text: 'Ada' })
    // The promise gives the bare text, taken out of the answer `{ text: 'Ada' }`.
    expect(await value).toBe('Ada')
    expect(uiCalls()).toEqual(
      {
        ios: [
          ['callUIFunction', ['ScrollView', box.nodeId, 'setPressed', [true]]],
          ['callUIFunction', ['TextInput', field.nodeId, 'getValue', [callback]]],
        ],
        android: [
          ['callUIFunction', [box.nodeId, 'setPressed', [true]]],
          ['callUIFunction', [field.nodeId, 'getValue', []], callback],
        ],
      }[platform],
    )
  })

  // Measuring in the window of the app has a function of its own on iOS, while Android uses
  // `measureInWindow` for it.
  it.each([
    ['ios', 'measureInAppWindow'],
    ['android', 'measureInWindow'],
  ] as const)('measure on %s', async (platform, inAppWindow) => {
    const { answer, box, renderer, uiCalls } = await open(platform)
    const measured = renderer.Native.measureInAppWindow(box)
    answer({ x: 1, y: 2, width: 10, height: 20 })
    // The edges are derived from place and size: the bottom is 2 + 20 = 22, and the right edge
    // below is 1 + 10 = 11.
    expect(await measured).toMatchObject({ left: 1, bottom: 22 })
    // The method of the view itself calls `measureInWindow` on both platforms, unlike the one
    // above.
    const ownMeasure = box.getBoundingClientRect()
    answer({ x: 1, y: 2, width: 10, height: 20 })
    expect(await ownMeasure).toMatchObject({ top: 2, right: 11 })
    const bounds = renderer.Native.getBoundingClientRect(box, { relToContainer: true })
    // An answer with `errMsg` rejects the promise with that text.
    answer({ errMsg: 'gone' })
    await expect(bounds).rejects.toThrow('gone')
    expect(uiCalls()).toEqual([
      [inAppWindow, box.nodeId, callback],
      ['measureInWindow', box.nodeId, callback],
      ['getBoundingClientRect', box.nodeId, { relToContainer: true }, callback],
    ])
  })

  it('scroll a waterfall by numbers only', async () => {
    const { uiCalls, waterfall } = await open('android')
    // Three calls that send nothing: an index as text, an `animated` that is no boolean, and an
    // offset as text. The fourth is valid and is sent with the index twice and with animation on
    // by default.
    waterfall.scrollToIndex({ index: '3' })
    waterfall.scrollToIndex({ index: 3, animated: 'yes' })
    waterfall.scrollToContentOffset({ yOffset: '3' })
    waterfall.scrollToIndex({ index: 3 })
    expect(uiCalls()).toEqual([
      ['callUIFunction', [expect.any(Number), 'scrollToIndex', [3, 3, true]]],
    ])
  })
})

it.each(PLATFORMS)('plays animations through their module on %s', async (platform) => {
  const heard: string[] = []
  const step = { startValue: 0, toValue: 1, duration: 100 }
  // The two steps of `opacity` become animations 1 and 2, joined in set 3; the single step of
  // `top` becomes animation 4. The later expectations rest on these ids.
  const { app, engine, find, set, takeCalls } = await startPrevious(platform, {
    data: { actions: { opacity: [step, step], top: step }, isThere: true },
    methods: { note: (name: string) => void heard.push(name) },
    template: `<div><Animation v-if="isThere" ref="motion" :props="{ name: 'moved' }" playing
      :actions="actions" @end="note('end')" @repeat="note('repeat')" /></div>`,
  })
  await settle()
  const animationCalls = () =>
    takeCalls().flatMap(([, module, ...call]) => (module === 'AnimationModule' ? [call] : []))
  const report = (name: string) => {
    // Reports for one child of the set, for the set and for the single animation. The child must
    // not be heard, as set 3 speaks for it.
    for (const id of [1, 3, 4]) engine.receive({ type: 'animation-event', id, name })
  }

  const created = ['createAnimation', true, 'timing', expect.objectContaining(step)]
  const children = [1, 2].map((animationId) => ({ animationId, follow: true }))
  expect(animationCalls()).toEqual([
    created,
    created,
    ['createAnimationSet', true, { children, repeatCount: 0 }],
    created,
    ['startAnimation', 3],
    ['startAnimation', 4],
  ])
  // The animated styles hold a reference to their animation in place of a number.
  expect(find('moved').props.style).toEqual({
    opacity: { animationId: 3 },
    top: { animationId: 4 },
  })

  report('animationrepeat')
  report('animationend')
  // `repeat` is passed on for 3 and for 4, but `end` comes once, when both have ended.
  expect(heard.splice(0)).toEqual(['repeat', 'repeat', 'end'])
  // After a reset and a new start, `end` is heard once more, so the ends of the first run are not
  // counted again.
  app.$refs.motion.reset()
  app.$refs.motion.start()
  report('animationend')
  expect(heard).toEqual(['end'])

  takeCalls()
  await set({ isThere: false })
  // The children 1 and 2 are destroyed too, not just the set and the single animation.
  expect(animationCalls()).toEqual([1, 2, 3, 4].map((id) => ['destroyAnimation', id]))
})

describe('components written for the current generation', () => {
  const Inner = {
    props: ['label', 'modelValue'],
    emits: ['uClick', 'update:modelValue'],
    template: `<p name="inner" @longclick="$emit('uClick'); $emit('update:modelValue', modelValue + 1)"
      >{{ label }} {{ modelValue }}</p>`,
  }
  // Declares no props and no events, so the model, the attributes and the listeners have to pass
  // through it to `Inner`.
  const Outer = { components: { Inner }, template: '<Inner />' }

  it('hand on what they do not declare, and follow its changes', async () => {
    const heard: string[] = []
    const { find, fire, set, texts } = await startPrevious('ios', {
      components: { Outer },
      data: { count: 1, attrs: { label: 'Funds', role: 'tab' }, on: {} },
      methods: { note: (name: string) => void heard.push(name) },
      template: `<Outer v-model="count" v-bind="attrs" v-on="on" @click="note('click')"
        @u-click="note('uClick')" />`,
    })
    await fire('inner', 'longclick')
    await fire('inner', 'click')
    // `uClick` is emitted by `Inner` on the long click and reaches the listener written as
    // `u-click`; `click` comes from the view itself.
    expect(heard.splice(0)).toEqual(['uClick', 'click'])
    // The long click emitted 1 + 1 through the model, and the new count came back down as a prop.
    expect(texts()).toEqual(['Funds 2'])
    expect(find('inner').props.accessibilityRole).toBe('tab')
    // `uClick` is declared under `emits`, so the host is not asked for it.
    expect([...find('inner').events]).toEqual(['longclick', 'click'])

    await set({ attrs: { label: 'Stocks' } })
    expect(texts()).toEqual(['Stocks 2'])
    // An attribute that is no longer given must also leave the view.
    expect(find('inner').props.accessibilityRole).toBeUndefined()
    // A listener added after the first render has to be asked for at the view, without loss of the
    // `click` that was there.
    await set({ on: { pressin: () => heard.push('pressin') } })
    await fire('inner', 'pressin')
    await fire('inner', 'click')
    expect(heard).toEqual(['pressin', 'click'])
  })

  it('hand on listeners with their `$attrs`', async () => {
    const onClick = vi.fn()
    // With `inheritAttrs` off, the name and the listener go where `$attrs` is bound, to the text
    // and not to the outer view. One call for one tap shows that the listener is not attached
    // twice.
    const Box = { inheritAttrs: false, template: '<div><p v-bind="$attrs">Buy</p></div>' }
    const { find, fire } = await startPrevious('ios', {
      components: { Box },
      methods: { onClick },
      template: '<Box name="inner" @click="onClick" />',
    })
    await fire('inner', 'click')
    expect(find('inner').props).toMatchObject({ text: 'Buy', onClick: true })
    expect(onClick).toHaveBeenCalledOnce()
  })

  it('join styles of every form, the outer over the inner', async () => {
    // Covers a plain text, a list, a list within a list and a `null`, which is skipped.
    const Box = {
      template: `<div style="top: 1px" :style="['left: 1px', [{ right: 1 }, null]]" />`,
    }
    const { find } = await startPrevious('ios', {
      components: { Box },
      template: `<Box name="box" :style="{ left: 2, 'margin-top': 2 }" />`,
    })
    // `left` is 2 from the outside and not 1 from within, and `margin-top` is joined under its
    // camel-case name.
    expect(find('box').props.style).toEqual({ top: 1, left: 2, right: 1, marginTop: 2 })
  })
})

describe('native components', () => {
  it.each([
    ['<Swiper id="a" name="x" />', { initialPage: 0 }],
    ['<WaterfallItem id="a" name="x" full-span />', { type: '' }],
    ['<Animation id="a" name="x" :actions="{}" />', { useAnimation: true }],
    ['<pull-header id="a" name="x" />', { name: 'x', onLayout: true }],
    ['<dialog id="a" />', { transparent: true, immersionStatusBar: true, collapsable: false }],
  ])('%s has only these props, and its id', async (template, props) => {
    const { app, views } = await startPrevious('ios', { template })
    // The root view and the container come first, so the component is at 2. The match is exact: a
    // `name` that is missing from the table was not passed on.
    expect(views()[2].props).toEqual({ ...props, style: expect.anything() })
    expect(app.$el.id).toBe('a')
  })

  it('the newer dialog passes on its inputs and listeners, and marks its first child', async () => {
    const onShow = vi.fn()
    // The dialog is known only once the renderer has started, so the page begins with `null` and
    // gets it through `set`.
    const { engine, find, renderer, set } = await startPrevious('ios', {
      data: { dialog: null },
      methods: { onShow },
      template: `<component :is="dialog" collapsable @show="onShow"><p>a</p><p>b</p></component>`,
    })
    await set({ dialog: renderer.Dialog })
    const { id, name, props } = find('a').parent!
    expect(name).toBe('Modal')
    expect(props).toMatchObject({ collapsable: true, transparent: true, autoHideStatusBar: false })
    // The mark is on the first child alone; the second has no such prop.
    expect(['a', 'b'].map((text) => find(text).props.__modalFirstChild__)).toEqual([
      true,
      undefined,
    ])
    // Sent to the id of the `Modal` view itself. One call shows that the listener was not attached
    // to both the component and its view.
    engine.receive({ type: 'event', id, name: 'show', params: {} })
    expect(onShow).toHaveBeenCalledTimes(1)
  })
})

it('refuses an element of the page whose tag is taken', async () => {
  const { ViewApp } = (await startPrevious('ios', { template: '<p>Funds</p>' })).renderer
  const meta = { component: { name: 'ChartView' } }
  expect(ViewApp.registerElement('my-chart', meta)).toEqual({ meta })
  // Tags are compared without regard to case: `My-Chart` meets the element registered above, and
  // `DIV` a built-in one. The message keeps the spelling that was given.
  for (const taken of ['My-Chart', 'DIV']) {
    const register = () => ViewApp.registerElement(taken, meta)
    expect(register).toThrow(`Element for ${taken} already registered.`)
  }
  expect(() => ViewApp.registerElement('', meta)).toThrow('cannot set empty name')
})

it('lets page code make views, send events and reach the host by itself', async () => {
  const onPing = vi.fn()
  const run = await startPrevious('ios', {
    methods: { onPing },
    template: '<div @ping="onPing" />',
  })
  const { app, Dravo, find, renderer } = run
  const { $Document, $document, $Event, config, Native } = renderer.ViewApp
  expect([app.$document, Native.UIManagerModule]).toEqual([$document, Dravo.document])

  // The function may change a style before it goes to the host; the 1 it sets for `top` is looked
  // for below.
  config._setBeforeRenderToNative((_: unknown, style: { top: number }) => (style.top = 1), 1)
  const text = app.$document.createElement('p')
  text.appendChild($Document.createTextNode('made'))
  const onOwnPing = vi.fn()
  text.addEventListener('ping', onOwnPing)
  app.$el.appendChild(text)
  // The new view reaches the host with the next batch, so `find` has to wait for it.
  await settle()
  expect(find('made').props.style.top).toBe(1)
  const visited: unknown[] = []
  ;(text as any).traverseChildren((node: unknown) => visited.push(node))
  // The walk begins with the node it was called on and then goes to the child.
  expect(visited).toEqual([text, text.firstChild])
  expect(Object.keys((text as any).getEventListeners())).toEqual(['ping'])

  text.setStyle('backgroundImage', 'linear-gradient(red, blue)')
  text.setStyle('backgroundImage', 'url(a.png)')
  // The address is taken out of `url()` and replaces the gradient.
  expect(text.getInlineStyle()).toEqual({ backgroundImage: 'a.png' })
  text.setStyle('backgroundImage', 'linear-gradient(red, blue)')
  // Unsetting the property after a gradient must leave nothing behind, neither the gradient nor
  // the earlier address.
  text.setStyle('backgroundImage', undefined)
  expect(text.getInlineStyle()).toEqual({})

  const climbing = $Document.createEvent('ping')
  expect(climbing).toBeInstanceOf($Event)
  // Climbs from the text to the outer view, so both listeners hear it.
  text.dispatchEvent(climbing)
  // `initEvent` renames the event to `ping` and keeps it from climbing, so just the text's own
  // listener hears it. That makes two calls there and one on the outer view.
  text.dispatchEvent(new $Event('other').initEvent('ping', false))
  expect(onPing).toHaveBeenCalledExactlyOnceWith(climbing)
  expect([climbing.target, onOwnPing.mock.calls.length]).toEqual([text, 2])
  expect(() => text.dispatchEvent({ type: 'ping' })).toThrow('only accept Event instance')

  const heard = vi.fn()
  Native.on('told', heard)
  Native.emit('told', 1)
  Native.off('told', heard)
  Native.emit('told', 2)
  expect(heard.mock.calls).toEqual([[1]])
})

it('starts again under a new root view, with a new instance', async () => {
  const beforeUnmount = vi.fn()
  const run = await startPrevious('ios', { beforeUnmount, iPhone: {}, template: '<p>Funds</p>' })
  const { app, engine, renderer, takeCalls } = run
  expect(renderer.ViewApp.getApp()).toBe(app)
  // With the `iPhone` option a view 44 high, the height of the status bar, stands before the page.
  expect(run.views()[1].children.map(({ props }) => props.style.height)).toEqual([44, undefined])
  takeCalls()

  // A second start without scripts, so the page that is already loaded must be mounted again.
  const start = { type: 'start', scripts: [], superProps: { from: 'push' } }
  engine.receive(start as never)
  await settle()
  // The old instance is taken down first, and its hook runs although it has the name of the
  // current generation.
  expect(beforeUnmount).toHaveBeenCalledOnce()
  // Asked for anew, because `app` still refers to the instance that has been taken down.
  const { $options } = renderer.ViewApp.getApp() as typeof app
  expect($options).toMatchObject({ rootViewId: 20, $superProps: { from: 'push' } })
  const [, rootViewId, records] = takeCalls().find(([name]) => name === 'createNode')!
  // The first record is the container, so the text of the page is in the second.
  expect([rootViewId, records[1].props.text]).toEqual([20, 'Funds'])
})
