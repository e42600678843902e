import type { ToView } from '../protocol'

export type Trace = ReturnType<typeof createTrace>

/** Lists what a script asks of the host, and then what came of it. */
export function createTrace(send: (message: ToView) => void) {
  let lastId = 0

  return (kind: 'call' | 'request', text: string, detail: unknown) => {
    const id = ++lastId
    send({ type: 'trace', id, kind, text, detail })

    return <T>(answer: T): T => {
      Promise.resolve(answer).then(
        (result) => send({ type: 'outcome', id, result }),
        (error) => send({ type: 'outcome', id, result: String(error), hasFailed: true }),
      )
      return answer
    }
  }
}
