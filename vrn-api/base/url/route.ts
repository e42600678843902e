import type { MiniProgram } from '../../app/host-calls/mini-programs'
import type { Query } from '../../utils/query'

/** Pages as the web knows them: this stands before their path. */
export const H5_BASE_PATH = '/h5/v6'

/** Where page code wants to go. */
export interface NavigateOptions extends Pick<MiniProgram, 'appId' | 'extraData'> {
  /** A page, another path of the product's site, a web address or an app link. */
  path?: string
  /** What stands in the path itself wins. */
  query?: Query
  /**
   * "app.openMiniApp" opens the mini program `appId` at the path; "back" does nothing in the app.
   * All other words of the page model open the path.
   */
  type?: string
  /** The domain key of the host that the path is on. */
  domainName?: string
  /** Called once the host has taken the address. */
  onComplete?: ((this: Route) => void) | null
  /** The path of the page that is left. */
  from?: string
  [field: string]: unknown
}

/** A navigation on its way through the middlewares. */
export interface Route extends NavigateOptions {
  /** A page's path without its query; a web address or an app link as it was written. */
  path: string
  query: Query
  /** Path and query; in the end the address that the host opens. */
  fullPath: string
  type: string
  from: string
}
