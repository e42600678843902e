/*
 * Ties a component's `actions` and `playing` to animations that the host runs. `create` turns the
 * actions into animations and a style, and the view has to wear that style to move. `start`,
 * `pause` and `resume` then act on the current list, with `isStarted` telling a first start from a
 * resumption. The hooks create before the mount, start in a timer after it and destroy before the
 * unmount.
 */
import {
  onActivated,
  onBeforeMount,
  onBeforeUnmount,
  onDeactivated,
  onMounted,
  shallowRef,
  toRaw,
  watch,
} from 'vue'
import { protocol } from '../../core/protocol'
import { usePageEvents } from '../page-events'
import { createAnimations, type Actions } from './host-animations'

const HOST_EVENTS = {
  start: 'animationstart',
  end: 'animationend',
  repeat: 'animationrepeat',
  cancel: 'animationcancel',
}

/** Plays the host's animations of `actions` on the view that gets the answered style. */
export function useAnimation(input: Readonly<{ actions: Actions; playing: boolean }>) {
  const { hears, tell } = usePageEvents()
  const style = shallowRef({})
  let animations: HostAnimation[] = []
  let isStarted = false

  function create() {
    destroy()
    // `toRaw` hands on the plain actions, not Vue's proxy; missing actions give no animations.
    const created = createAnimations(toRaw(input.actions) ?? {})
    animations = created.animations
    style.value = created.style
  }

  const heardEvents = () => Object.entries(HOST_EVENTS).filter(([name]) => hears(name))

  const stopHearing = (hostName: string) =>
    animations.forEach((animation) => animation.removeEventListener(hostName))

  function addAnimationEvent() {
    for (const [name, hostName] of heardEvents()) {
      const listener = () => {
        // A repeat can come many times, so its listener stays; the others go after their first
        // event.
        if (protocol.tellsAnimationEventsOnce && name !== 'repeat') stopHearing(hostName)
        tell(name)
      }
      animations.forEach((animation) => animation.addEventListener(hostName, listener))
    }
  }

  function removeAnimationEvent() {
    for (const [, hostName] of heardEvents()) stopHearing(hostName)
  }

  function start() {
    if (isStarted) return resume()
    if (!animations.length) create() // Pages start again what they destroyed.
    isStarted = true
    // After a `reset` the same animations start again with their old listeners, and adding without
    // removing could tell the page twice.
    removeAnimationEvent()
    addAnimationEvent()
    animations.forEach((animation) => animation.start())
  }

  function pause() {
    if (isStarted) animations.forEach((animation) => animation.pause())
  }

  function resume() {
    animations.forEach((animation) => animation.resume())
  }

  /** The next start plays from the beginning. */
  function reset() {
    isStarted = false
  }

  function destroy() {
    removeAnimationEvent()
    animations.forEach((animation) => animation.destroy())
    animations = []
    isStarted = false
  }

  watch(
    () => input.actions,
    () => {
      create()
      // The timer lets the new style reach the view before the page starts the animations.
      setTimeout(() => tell('actionsDidUpdate'))
    },
  )
  watch(
    () => input.playing,
    (playing) => (playing ? start() : pause()),
  )

  let firstStart: unknown
  onBeforeMount(create)
  onMounted(() => {
    firstStart = setTimeout(() => input.playing && start())
  })
  if (protocol.pausesKeptAnimations) {
    onDeactivated(pause)
    onActivated(() => isStarted && resume())
  }
  onBeforeUnmount(() => {
    // A start still pending would find the list empty after `destroy` and create animations for a
    // view that is gone.
    clearTimeout(firstStart)
    destroy()
  })

  return { style, create, start, pause, resume, reset, destroy }
}
