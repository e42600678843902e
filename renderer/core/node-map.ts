import type { DravoElement } from './element'
import type { DravoNode } from './node'

/**
 * The elements that the host has views of, by id: its events name them so. Ids rise and are never
 * used again, which makes a list cheaper than a map.
 */
const nodes: (DravoElement | undefined)[] = []

export function registerNode(element: DravoElement) {
  element.isMounted = true
  nodes[element.nodeId] = element
}

export const findNodeById = (id: number) => nodes[id]

export const countNodes = () => nodes.filter(Boolean).length

interface Deadline {
  didTimeout: boolean
  timeRemaining(): number
}

const { requestIdleCallback } = globalThis as {
  requestIdleCallback?: (
    callback: (deadline: Deadline) => void,
    options: { timeout: number },
  ) => void
}

const whenIdle = (callback: (deadline: Deadline) => void) =>
  requestIdleCallback
    ? requestIdleCallback(callback, { timeout: 50 })
    : setTimeout(() => callback({ didTimeout: false, timeRemaining: () => Infinity }), 1)

let removed: DravoNode[] = []

/** Forgets a removed subtree when the engine has time for it. */
export function releaseNodesWhenIdle(node: DravoNode) {
  if (removed.push(node) === 1) whenIdle(release)
}

function release(deadline: Deadline) {
  if (deadline.timeRemaining() <= 0 && !deadline.didTimeout) return whenIdle(release)
  const released = removed
  removed = []
  for (const top of released) {
    // A subtree may have been put back meanwhile.
    if (!top.isMounted) top.eachNode((node) => (nodes[node.nodeId] = undefined))
  }
}
