type Step = (...args: unknown[]) => any

/** Says that nothing is measured, and goes on. */
const unmeasured =
  (api: string, next?: () => unknown): Step =>
  () => {
    console.error(`uni API ${api} is not implemented`)
    return next?.()
  }

/** Pages can put a query together; its callbacks never run. */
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
