type Callback = (answer: unknown) => void

function createRegistry() {
  const waiting = new Map<number, Callback>()
  let lastId = 0
  return {
    push(callback: Callback) {
      waiting.set(++lastId, callback)
      return lastId
    },
    get: (id: number) => waiting.get(id),
    pop(id: number) {
      const callback = waiting.get(id)
      waiting.delete(id)
      return callback
    },
  }
}

const registries: Record<string, ReturnType<typeof createRegistry>> = {}

/** The callbacks that wait for one kind of answer from the drawing side, by request number. */
export const createCallbacks = (kind: string) => (registries[kind] ??= createRegistry())
