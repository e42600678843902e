/*
 * Numbers the animations of a script and turns each step of their life into a message for the view
 * side. What happens there comes back through `receive` with the number, which leads to the
 * listeners of that handle. Single animations and sets draw on one counter, so no two share a
 * number.
 */
import type { ToView } from '../protocol'
import { createEmitter } from './emitter'
import { toPlain } from './plain'

/** The script's handles on the animations that the native views play. */
export function createAnimations(send: (message: ToView) => void) {
  const events = new Map<number, ReturnType<typeof createEmitter>>()
  let lastId = 0

  class Handle implements HostAnimation {
    protected readonly id = ++lastId
    private readonly emitter = createEmitter()

    constructor() {
      // Held by id until `destroy`; an event for an id without an entry is dropped.
      events.set(this.id, this.emitter)
    }

    getId() {
      return this.id
    }
    start() {
      send({ type: 'animation', action: 'start', id: this.id })
    }
    pause() {
      send({ type: 'animation', action: 'pause', id: this.id })
    }
    resume() {
      send({ type: 'animation', action: 'resume', id: this.id })
    }
    destroy() {
      events.delete(this.id)
      send({ type: 'animation', action: 'destroy', id: this.id })
    }
    addEventListener(name: string, listener: () => void) {
      this.emitter.on(name, listener)
    }
    removeEventListener(name: string) {
      this.emitter.off(name)
    }
  }

  const Animation: DravoHost['Animation'] = class extends Handle {
    constructor(options: Record<string, any>) {
      super()
      send({ type: 'animation', action: 'create', id: this.id, options: toPlain(options) })
    }
  }

  const AnimationSet: DravoHost['AnimationSet'] = class extends Handle {
    constructor({ children, repeatCount }: ConstructorParameters<DravoHost['AnimationSet']>[0]) {
      super()
      // The message names the children by id alone, so they must be made before their set.
      const ids = children.map((child) => child.animationId)
      send({ type: 'animation', action: 'create-set', id: this.id, children: ids, repeatCount })
    }
  }

  return {
    Animation,
    AnimationSet,
    receive: (id: number, name: string) => events.get(id)?.emit(name),
  }
}
