import type { HostModulePart } from './module'

/** A phone would connect the page to a developer's machine; here the call is only listed. */
export const remoteDebugger: HostModulePart = () => ({ async: { debug() {} } })
