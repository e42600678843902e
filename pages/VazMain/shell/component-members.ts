import type { DravoEvent } from '@/renderer'

/** What every component has, in its template too. */
export const componentMembers = {
  statConfigDefault: '',
  proxyBrowHandler() {},
  proxyEventHandler: (event: DravoEvent, handler?: (event: DravoEvent) => unknown) =>
    handler?.(event),
}
