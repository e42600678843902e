// Page code asks other platforms where its nodes are. Here it can put its questions together, but
// their callbacks never run.

type Step = (...args: unknown[]) => any

/** Says that nothing is measured, and goes on. */
const unmeasured =
  (api: string, next?: () => unknown): Step =>
  () => {
    console.error(`uni API ${api} is not implemented`)
    return next?.()
  }

export function createSelectorQuery() {
  const toQuery = unmeasured('NodesRef', () => query)
  const node = {
    boundingClientRect: toQuery,
    fields: toQuery,
    scrollOffset: toQuery,
    context: toQuery,
  }
  const toNode = unmeasured('SelectorQuery', () => node)
  const query: Record<string, Step> = {
    in: unmeasured('SelectorQuery', () => query),
    select: toNode,
    selectAll: toNode,
    selectViewport: toNode,
    exec: unmeasured('SelectorQuery'),
  }
  return query
}

export function createIntersectionObserver(_component?: unknown, _options?: unknown) {
  const step = unmeasured('IntersectionObserver', () => observer)
  const observer: Record<string, Step> = {
    relativeTo: step,
    relativeToViewport: step,
    observe: step,
    disconnect: step,
  }
  return observer
}
