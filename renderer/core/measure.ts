/*
 * Carries calls to an element's native view and turns measured boxes into rectangles with all four
 * edges. Both ways of measuring go through `protocol.measure` and need a mounted element, but they
 * differ when that fails: one resolves to -1 in every field, the other rejects with a reason.
 */
import type { DravoElement } from './element'
import { protocol, type UICallback } from './protocol'

/** Calls a function of the element's native view; nothing happens for what is no element. */
export function callUIFunction(
  element: DravoElement | null | undefined,
  name: string,
  params?: unknown[] | null | UICallback,
  callback?: UICallback,
) {
  if (!element?.nodeId) return
  // The callback may stand in the place of the parameters. Undefined parameters become an empty
  // list, while null is passed on as it is.
  if (typeof params === 'function') protocol.callUIFunction(element, name, [], params)
  else protocol.callUIFunction(element, name, params === undefined ? [] : params, callback)
}

const NOWHERE = { top: -1, left: -1, width: -1, height: -1, bottom: -1, right: -1 }

type WindowRect = typeof NOWHERE

/** Never rejects: what can't be measured is -1 all over. */
export const measureWith = (name: string) => (element: DravoElement | null | undefined) =>
  new Promise<WindowRect>((resolve) => {
    // A fresh copy each time, so that a caller who changes its result doesn't change the shared
    // constant.
    if (!element?.isMounted) return resolve({ ...NOWHERE })
    protocol.measure(element, name, [], (answer) => {
      if (!answer || typeof answer !== 'object') return resolve({ ...NOWHERE })
      const { x, y, width, height } = answer
      resolve({ top: y, left: x, width, height, bottom: y + height, right: x + width })
    })
  })

/**
 * Gives undefined rather than NaN when a number is missing: y = 2 without a height leaves `bottom`
 * undefined.
 */
const sum = (a: unknown, b: unknown) =>
  typeof a === 'number' && typeof b === 'number' ? a + b : undefined

interface BoundingRect {
  x: number
  y: number
  width: number
  height: number
  left: number
  top: number
  bottom?: number
  right?: number
}

export const getBoundingClientRect = (
  element: DravoElement | null | undefined,
  options?: unknown,
) =>
  new Promise<BoundingRect>((resolve, reject) => {
    if (!element?.isMounted) {
      const problem = `cannot get nodeId of ${element} or ${element} is not mounted`
      return reject(new Error(`getBoundingClientRect ${problem}`))
    }
    protocol.measure(element, 'getBoundingClientRect', [options], (answer) => {
      if (!answer) return reject(new Error('getBoundingClientRect error with no response'))
      // An answer can also carry a failure, so this comes before its numbers are read.
      if (answer.errMsg) return reject(new Error(answer.errMsg))
      const { x, y, width, height } = answer
      const edges = { left: x, top: y, bottom: sum(y, height), right: sum(x, width) }
      resolve({ x, y, width, height, ...edges })
    })
  })
