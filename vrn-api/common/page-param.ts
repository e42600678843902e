import { getCurrentApp } from './current-app'
import { getInitParams } from './environment'
import { getUrlParams } from './pages'

/**
 * A parameter that the page was opened with, not decoded; the empty text when there is none. The
 * host hands those of an app link over as start properties, or leaves them in the link.
 */
export function getPageParam(name: string): string {
  const { url: link, ...start } = getInitParams()
  const ofLink = typeof link === 'string' ? getUrlParams(link) : {}
  const values = [start, ofLink, getCurrentApp().getUrlParam?.()].map((params) => params?.[name])
  return values.map((value) => String(value ?? '')).find(Boolean) ?? ''
}
