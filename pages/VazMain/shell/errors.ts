import { NoLogin } from '@/vrn-api/app/login'
import { describeVisit } from '@/vrn-api/app/monitor-info'
import { sendError as sendToServers, type ErrorReport } from '@/vrn-api/app/send-error'
import { wardel } from '@/vrn-api/app/wardel'
import { isNetworkError } from '@/vrn-api/base/error-handler'
import { LogType } from '@/vrn-api/constants/reports'
import { safeStringify } from '@/vrn-api/utils/json'
import { log } from './monitoring'
import { nativeConsole } from './native-console'

/** The monitoring takes every report, the servers only those of a kind that they know. */
export function sendError(report: ErrorReport) {
  const full = { ...report, ...describeVisit() }
  log(safeStringify(full))
  sendToServers(full)
}

/** Takes what components throw, and what promises that nobody awaits reject with. */
export function handleError(error: unknown, _component?: unknown, info = '') {
  // Visitors have none, and that is fine.
  if (error instanceof NoLogin) return
  console.error(error)
  wardel.error(error)
  const { message = '', stack = '' } = (error ?? {}) as Partial<Error>
  if (isNetworkError(message)) return
  sendError({ logtype: LogType.ONERROR, logcode: 'onerrorvue', stack, info, desc: message })
}

/** What the engine tells of a script that nobody has caught. */
export function followUncaughtErrors() {
  Dravo.on('uncaughtException', ({ message = '', stack = '' }: Partial<Error> = {}) => {
    const name = 'uncaughtException'
    nativeConsole.error(`${name} ${stack || message}`)
    wardel.reportEvent({ name, ext3: safeStringify({ stack, message }) })
    sendError({ logtype: LogType.UNKNOWN_ERROR, logcode: name, stack, desc: message })
  })
  Dravo.on('unhandledRejection', (reason: unknown) => {
    // The JSON text of an error says nothing.
    const info = safeStringify({ reason: (reason as Error | undefined)?.message ?? reason })
    nativeConsole.error(`unhandledRejection ${info}`)
    wardel.reportEvent({ name: 'unhandledRejection', ext3: info })
    const kind = LogType.UNHANDLED_REJECTION
    sendError({ logtype: kind, logcode: kind, info })
  })
}
