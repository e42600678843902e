import { fetchDomainConfig } from '../app/domain-config'
import { initAppSystemInfo } from '../app/reports/app-fields'
import { sendToErrorCgi } from '../app/reports/error-cgi'
import { alsoSendErrorsTo } from '../app/send-error'
import { fetchServerTime } from '../app/server-time'
import type { Bundle } from './bundle'
import { appErrorHandler } from './error-handler'

/** Learns from host and servers what reports and pages need. Nobody waits for it. */
export function startReports({ hasErrorCgi }: Bundle) {
  if (hasErrorCgi) alsoSendErrorsTo(sendToErrorCgi)
  initAppSystemInfo()
  fetchServerTime().catch(appErrorHandler)
  fetchDomainConfig()
}
