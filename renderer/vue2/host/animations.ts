// This host knows an animation by its id only, and tells of it in events of the app.
import { EventBus } from '../../core/event-bus'
import { host } from '../../core/host'
import { Native } from '../../core/native'
import { capitalize } from '../../core/text'

/**
 * The host module that each animation call in here goes to by name, those that create as well as
 * those that act on an id.
 */
const MODULE = 'AnimationModule'

/** "animationend" is "onAnimationEnd" on iOS. */
const toAppEvent = (name: string) =>
  (Native.isAndroid() ? 'onDravoAnimation' : 'onAnimation') +
  capitalize(name.replace('animation', ''))

/**
 * Builds the handle through which an animation is driven, knowing no more than its host id. A
 * sequence passes its steps too, so that destroying the handle destroys them first and the set
 * last.
 */
function handleOf(id: number, steps: HostAnimation[] = []): HostAnimation {
  const listeners = new Map<string, (id: number) => void>()
  const call = (method: string) => host.bridge.callNative(MODULE, method, id)

  function removeEventListener(name: string) {
    if (listeners.has(name)) EventBus.$off(toAppEvent(name), listeners.get(name))
    listeners.delete(name)
  }

  return {
    getId: () => id,
    start: () => call('startAnimation'),
    pause: () => call('pauseAnimation'),
    resume: () => call('resumeAnimation'),
    destroy() {
      for (const step of steps) step.destroy()
      call('destroyAnimation')
    },
    addEventListener(name, listener) {
      // The bus tells every handle of every animation's event, so each lets through only its own
      // id.
      const hear = (reported: number) => reported === id && listener()
      // One listener per name: a second one for "animationend" replaces the first. Without this
      // the map would forget the earlier function, which could then never be taken off the bus.
      removeEventListener(name)
      listeners.set(name, hear)
      EventBus.$on(toAppEvent(name), hear)
    },
    removeEventListener,
  }
}

const create = (method: string, ...args: unknown[]) =>
  host.bridge.callNativeWithCallbackId(MODULE, method, true, ...args)

export const createAnimation = ({ mode, ...options }: Record<string, any>) =>
  handleOf(create('createAnimation', mode, options))

export function createSequence(steps: HostAnimation[], repeatCount: number) {
  // The set names its steps by id, so they must have been created before it.
  const children = steps.map((step) => ({ animationId: step.getId(), follow: true }))
  return handleOf(create('createAnimationSet', { children, repeatCount }), steps)
}
