import type { HostModulePart } from './module'

/** The log of an Android device: the list of calls shows what is written to it. */
export const deviceLog: HostModulePart = () => ({ async: { log() {}, error() {} } })
