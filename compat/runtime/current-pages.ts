import type { PageEntry } from '../globals'

/** The global of that name until the entry knows its page. */
export function getCurrentPages(_all?: boolean, isLogged?: boolean): PageEntry[] | undefined {
  const app = globalThis.getApp?.()
  if (app) return app.getCurrentPages?.()
  if (isLogged) console.error('app is not ready')
  return []
}
