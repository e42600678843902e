/*
 * Logs a failed navigation and sends it as an error report; a cancelled one is only logged.
 */
import { sendError } from '../../app/send-error'
import { LogType } from '../../constants/reports'

export function errorReport(error: unknown, url = '') {
  const { errMsg, message } = (error ?? {}) as { errMsg?: string; message?: string }
  const text = errMsg || message || ''
  const where = url && `, url: ${url}`
  // The person changed their mind.
  if (text.endsWith('fail cancel')) return console.error(`WARNING: 路由跳转异常, ${text}${where}`)
  // Without any text the report still names the url, and null as the error is fine too.
  const errorMsg = text || `router: navigate failed: ${url}`
  sendError({ logtype: LogType.ONERROR, logcode: 'router', errorMsg })
  console.error(`WARNING: 路由跳转失败, ${text}${where}`)
}
