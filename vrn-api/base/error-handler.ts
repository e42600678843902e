import { NoLogin } from '../app/login'
import { sendError } from '../app/send-error'
import { wardel } from '../app/wardel'
import { LogType } from '../constants/reports'

/** The request client reports these by itself. */
export const isNetworkError = (message: string) =>
  /request|response|network error|timeout/i.test(message)

/** Takes what components throw; the page goes on. */
export function appErrorHandler(error: unknown, _component?: unknown, info = '') {
  // Visitors have none, and that is fine.
  if (error instanceof NoLogin) return
  console.error(error)
  const { message = '', stack = '' } = (error ?? {}) as Partial<Error>
  if (isNetworkError(message)) return
  wardel.error(error)
  sendError({ logtype: LogType.ONERROR, logcode: 'onerrorvue', desc: info + message + stack })
}
