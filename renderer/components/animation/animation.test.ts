/*
 * Checks what the `animation` component tells the host: which animations it creates for its
 * actions, when it starts, pauses, resumes and destroys them, and which events it passes on.
 * `show` mounts the component from a reactive input, a test changes that input or calls a method,
 * and the recorded host calls are compared. `told` empties that record as it reads, while
 * `optionsOf` leaves it, so options have to be read before `told`. Changes work through renders
 * and timers, which `settled` waits for.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { createApp } from '@/renderer'
import { h, nextTick, reactive, ref, resolveComponent } from 'vue'

beforeEach(host.reset)

/**
 * One property makes one animation, so each step shows up once in `told`.
 */
const fade = { opacity: { startValue: 0, toValue: 1, duration: 300 } }

interface Methods {
  start(): void
  reset(): void
  destroy(): void
}

/** Shows an animated view; `input` may change afterwards. */
async function show(given: { actions?: object; playing?: boolean; [input: string]: unknown }) {
  const input = reactive({ isShown: true, ...given })
  const view = ref<Methods>()
  const app = createApp({
    render: () => {
      const { isShown, ...props } = input
      return isShown
        ? h(resolveComponent('animation'), { ref: view, ...props }, () => 'moves')
        : null
    },
  })
  app.$start(() => {
    host.calls.length = 0 // The app of the last test went just now.
    app.mount('#root')
  })
  await host.start()
  // `view` is a function because the ref is filled when the component appears, which may be after
  // `show` has returned.
  return { input, view: () => view.value! }
}

/** What the host's animations were told since the last look. */
function told() {
  const names = host.calls.flatMap(([name]) =>
    name.startsWith('animation.') ? name.slice('animation.'.length) : [],
  )
  host.calls.length = 0
  return names
}

/** After the render, and after the timers that it has set. */
async function settled() {
  await nextTick()
  // This timer is set after those of the render and has no longer delay, so they have run before
  // it.
  await new Promise((resolve) => setTimeout(resolve))
}

const optionsOf = (action: string) =>
  host.calls.filter(([name]) => name === `animation.${action}`).map(([, options]) => options)

it('binds a style property to an animation of the host', async () => {
  await show({ actions: { ...fade, color: { valueType: 'color', toValue: '#ff0000' } } })
  const [opacity, colour] = optionsOf('create')
  expect(opacity.options).toEqual({
    mode: 'timing',
    startValue: 0,
    toValue: 1,
    delay: 0,
    duration: 300,
    direction: 'center',
    timingFunction: 'linear',
    repeatCount: 0,
    inputRange: [],
    outputRange: [],
  })
  expect(colour.options).toMatchObject({ toValue: 0xffff0000 })
  expect(host.find('moves').props).toMatchObject({
    useAnimation: true,
    style: { opacity: { animationId: opacity.id }, color: { animationId: colour.id } },
  })
})

it('plays steps as a sequence, of which it starts only the whole', async () => {
  // The last step's `loop` becomes -1 on the whole sequence, while both children get 0 and play
  // once in each round.
  const steps = [{ toValue: 90 }, { toValue: 0, repeatCount: 'loop' }]
  await show({ playing: true, actions: { transform: { rotateZ: steps } } })
  const children = optionsOf('create')
  const [sequence] = optionsOf('create-set')
  expect(children.map(({ options }) => options.repeatCount)).toEqual([0, 0])
  expect(sequence).toMatchObject({ repeatCount: -1, children: children.map(({ id }) => id) })
  expect(optionsOf('start')).toEqual([{ id: sequence.id }])
  expect(host.find('moves').props.style.transform).toEqual([
    { rotateZ: { animationId: sequence.id } },
  ])
})

it('goes on where it was paused, and is destroyed with its component', async () => {
  const { input, view } = await show({ playing: true, actions: fade })
  expect(told()).toEqual(['create', 'start'])
  for (const playing of [false, true]) {
    input.playing = playing
    await settled()
  }
  expect(told()).toEqual(['pause', 'resume'])
  // `reset` tells the host nothing; it makes the next `start` play from the beginning, where
  // without it the host would get `resume`.
  view().reset()
  view().start()
  expect(told()).toEqual(['start'])
  input.isShown = false
  await settled()
  expect(told()).toEqual(['destroy'])
})

it('starts anew after it was destroyed', async () => {
  const { view } = await show({ actions: fade })
  view().start()
  view().destroy()
  told()
  view().start()
  expect(told()).toEqual(['create', 'start'])
})

// Both changes come after mounting but before the timer of the first start. Hiding clears that
// timer; `playing: false` leaves it to run and find nothing to play.
it.each([{ isShown: false }, { playing: false }])(
  'does not start after %j in the turn that shows it',
  async (change) => {
    const { input } = await show({ isShown: false, playing: true, actions: fade })
    input.isShown = true
    await nextTick()
    Object.assign(input, change)
    await settled()
    expect(told()).not.toContain('start')
  },
)

it('tells the page of new actions, which it starts itself', async () => {
  const onActionsDidUpdate = vi.fn()
  const { input } = await show({ playing: true, actions: fade, onActionsDidUpdate })
  told()
  input.actions = { width: { toValue: 10 } }
  await settled()
  // No `start` although `playing` is still true: the page is expected to call it on
  // `onActionsDidUpdate`.
  expect(told()).toEqual(['destroy', 'create'])
  expect(onActionsDidUpdate).toHaveBeenCalledExactlyOnceWith()
})

it('passes on the events that the page listens to', async () => {
  const listen = vi.spyOn(Dravo.Animation.prototype as HostAnimation, 'addEventListener')
  const onEnd = vi.fn()
  await show({ playing: true, actions: fade, onEnd })
  // One listener, because the page handles `onEnd` and no other event of the host's animations.
  expect(listen.mock.calls).toEqual([['animationend', expect.any(Function)]])
  listen.mock.calls[0][1]()
  expect(onEnd).toHaveBeenCalledExactlyOnceWith()
})
