import { callWithAsyncErrorHandling, ErrorCodes } from '@vue/runtime-core'
import type { ComponentInternalInstance } from '@vue/runtime-core'
import type { DravoElement } from '../core/element'
import type { DravoEvent } from '../core/event'
import type { ListenerOptions } from '../core/event-target'
import { remember } from '../core/remember'

type Handler = Function | Function[]

interface Invoker {
  (event: DravoEvent): void
  /** Changes with every render; the host knows only the invoker. */
  handler: Handler
}

/** "onClickOnce" is "click" with the option `once`. */
const parseKey = remember((key: string): [name: string, options?: ListenerOptions] => {
  const suffixes = /(?:Once|Passive|Capture)*$/.exec(key)![0]
  const name = key.slice(key[2] === ':' ? 3 : 2, key.length - suffixes.length)
  const options = suffixes.match(/Once|Passive|Capture/g)?.map((o) => [o.toLowerCase(), true])
  return [name[0].toLowerCase() + name.slice(1), options && Object.fromEntries(options)]
})

function createInvoker(handler: Handler, instance: ComponentInternalInstance | null) {
  const invoker: Invoker = (event) => {
    callWithAsyncErrorHandling(
      invoker.handler as Function,
      instance,
      ErrorCodes.NATIVE_EVENT_HANDLER,
      [event],
    )
  }
  invoker.handler = handler
  return invoker
}

export function patchEvent(
  element: DravoElement,
  key: string,
  handler: Handler | null | undefined,
  instance: ComponentInternalInstance | null = null,
) {
  const known = (element.invokers ??= {}) as Record<string, Invoker | undefined>
  const invoker = known[key]
  if (invoker && handler) {
    invoker.handler = handler
  } else if (handler) {
    const [name, options] = parseKey(key)
    element.addEventListener(name, (known[key] = createInvoker(handler, instance)), options)
  } else if (invoker) {
    const [name, options] = parseKey(key)
    element.removeEventListener(name, invoker, options)
    known[key] = undefined
  }
}
