/** What the library asks of the app component. Until that stands, most of it is missing. */
interface CurrentApp {
  globalData?: Record<string, any>
  getProtocol?(): string | undefined
  getHost?(): string
  getOrigin?(): string
  getPath?(): string
  getUrl?(): string
  getUrlParam?(): Record<string, any>
  goTo?(target: { path: string }): void
  initShare?(): void
  setServerTime?(time: object): void
  setCurrentPages?(page: object): void
  getCurrentPages?(): object[] | undefined
}

export const getCurrentApp = (): CurrentApp => globalThis.getApp?.() ?? {}

/** Does nothing before the app stands. */
export const mergeGlobalData = (entries: object) =>
  void Object.assign(getCurrentApp().globalData ?? {}, entries)
