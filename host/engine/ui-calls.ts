import type { ToView } from '../protocol'
import { toPlain } from './plain'

type Callback = (answer: any) => void

/** Functions that native views carry out, and their answers. */
export function createUiCalls(send: (message: ToView) => void) {
  const waiting = new Map<number, Callback>()
  let lastCall = 0

  return {
    callUIFunction(id: number, name: string, params: unknown, callback?: Callback) {
      const call = callback && ++lastCall
      if (call) waiting.set(call, callback)
      send({ type: 'ui', id, name, params: toPlain(params), call })
    },
    receive(call: number, answer: unknown) {
      waiting.get(call)?.(answer)
      waiting.delete(call)
    },
  }
}
