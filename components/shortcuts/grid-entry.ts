export interface GridEntry {
  /** Unique in a grid. */
  title: string
  /** By it the entry finds its red dot. */
  code: string
  /** An address, or a page of a mini program. */
  link: string | { mp: string; appId: string; originAppId?: string; h5?: string }
  /** A built-in icon, which wins over the address of one. */
  iconClass?: string
  iconUrl?: string
  /** How reports name the entry, and their fields. */
  hottag?: string
  dataStatConfig?: Record<string, unknown>
  /** A class of its cell. */
  liClass?: string
}
