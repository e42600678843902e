import type { Platform } from '../../bundles'
import type { Circumstances } from '../../circumstances'
import type { HostStore } from '../storage'

/** A host method gets what the script gives it; records also where Android sends a map. */
export type HostMethod = (...args: any[]) => unknown

/** The methods that answer with a promise, and those that answer at once (`getTurboModule`). */
export interface HostModule {
  async: Record<string, HostMethod>
  sync: Record<string, HostMethod>
}

export interface Connectivity {
  /** "NONE" without a network */
  network_info: string
}

/** What host methods work with. */
export interface HostContext {
  platform: Platform
  store: HostStore
  circumstances(): Circumstances
  systemInfo(): Record<string, unknown>
  connectivity(): Connectivity
  /** Asks the surroundings of the page for what only they can show. */
  tellApp(action: string, data?: unknown): void
  /** Adds to the list of what the page reports about its use. */
  report(text: string, detail: unknown): void
  /** Asks the view side for what only it knows, such as the size of an image. */
  callView(name: string, params: unknown[]): Promise<unknown>
  /** Sends an app event, such as "networkStatusDidChange", to the script. */
  emit(name: string, params: unknown): void
}

/** One file's share of a host module. */
export type HostModulePart = (host: HostContext) => Partial<HostModule>

/** The form in which module `yg` answers. */
export const success = (data?: unknown) => ({ retcode: 0, retmsg: 'ok', data })
