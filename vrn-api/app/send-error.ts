import { traits } from '../common/traits'
import { LogType } from '../constants/reports'
import { setDateErrorListener } from '../utils/dates'
import { wardel } from './wardel'

export interface ErrorReport {
  logtype: LogType
  logcode?: string
  /** The message has three names; the first that is given counts. */
  desc?: string
  msg?: string
  errorMsg?: string
  /** The operation of the monitoring SDK that takes the report. */
  type?: 'info' | 'reportEvent' | 'report' | 'error'
  name?: string
  [field: string]: unknown
}

const LOG_TYPES: readonly string[] = Object.values(LogType)

let sendElsewhere: ((report: ErrorReport) => void) | undefined

/** Some page bundles report their errors to a second place. */
export const alsoSendErrorsTo = (receiver: typeof sendElsewhere) => {
  sendElsewhere = receiver
}

/** Errors and business events for the monitoring. */
export function sendError({ type = 'reportEvent', msg, ...report }: ErrorReport) {
  const { logtype, errorMsg, name = logtype } = report
  if (!LOG_TYPES.includes(logtype)) {
    console.error(`暂不支持该类型logtype: ${logtype}，可取logtype范围为: ${LOG_TYPES.join()}`)
    return
  }
  const full = { ...report, desc: report.desc || msg || errorMsg || '', name }
  if (!traits.reportsByItself) wardel[type](full)
  sendElsewhere?.(full)
}

setDateErrorListener((msg, info) =>
  sendError({ logtype: LogType.BUSINESS, logcode: 'dateMod', msg, info }),
)
