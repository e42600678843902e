import { sendError } from '../app/send-error'
import { wardel } from '../app/wardel'
import { LogType } from '../constants/reports'

/** The request client reports these by itself. */
const NETWORK_ERROR = /request|response|network error|timeout/i

/** Takes what components throw; the page goes on. */
export function appErrorHandler(error: unknown, _component?: unknown, info = '') {
  console.error(error)
  const { message = '', stack = '' } = (error ?? {}) as Partial<Error>
  if (NETWORK_ERROR.test(message)) return
  wardel.error(error)
  sendError({ logtype: LogType.ONERROR, logcode: 'onerrorvue', desc: info + message + stack })
}
