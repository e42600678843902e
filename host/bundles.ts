// The form of `bundles.json`, by which a host finds the scripts of a page.

export type Platform = 'ios' | 'android'

/** What a host evaluates for a page; the files lie beside `bundles.json`. */
export interface Bundle {
  /** In the order in which they run in one global scope. */
  scripts: string[]
  /** What the page loads when it first needs it. */
  late?: string
  /** Such a bundle speaks the host's older protocol. */
  generation?: 'previous'
}

export type Bundles = Record<string, Record<Platform, Bundle>>
