// In what servers and host can tell page bundles apart, where the library does the work.
import type { ComponentPublicInstance } from 'vue'

/** Left out means: as most bundles do. */
export interface Traits {
  /**
   * The page tells the monitoring by itself what happens: the library doesn't, and leaves no beacon
   * for the next page.
   */
  reportsByItself?: boolean
  /** The monitoring counts the library's diagnostics as events by their names. */
  namesDiagnostics?: boolean
  /**
   * Servers and host know its requests from an older client: they leave without a login when the
   * host has none, carry their cookies on every system, and don't leave again after a new login.
   */
  hasOlderRequests?: boolean
  /** Stands before the page's route in the reports of taps and exposures. */
  reportPath?: string
  /** What every report says besides. */
  reportFields?(): object
  /** What reports say of a component besides its name. */
  describePlace?(component: ComponentPublicInstance): object
  /** Learns of the calls that got no answer, and of those that a server refused. */
  takeFailure?(call: FailedCall): void
  /** Under this key the host keeps the domain configuration for the next start. */
  domainConfigKey?: string
}

export interface FailedCall {
  /** The full address, without what the library adds. */
  url: string
  params: Record<string, unknown>
  /** The HTTP status, 0 without an answer; none when a server refused the call. */
  status?: number
  retcode?: string | number
  message: string
}

/** Those of the running bundle. Read them when they are needed, not while modules are evaluated. */
export const traits: Traits = {}

export const setTraits = (own: Traits = {}) => void Object.assign(traits, own)
