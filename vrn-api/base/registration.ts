import { fetchDomainConfig } from '../app/domain-config'
import { sendToErrorCgi } from '../app/reports/error-cgi'
import { alsoSendErrorsTo } from '../app/send-error'
import { fetchServerTime } from '../app/server-time'
import type { Bundle } from './bundles'

/** Learns from the servers what reports and pages need. Nobody waits for it. */
export function startReports({ hasErrorCgi }: Bundle) {
  if (hasErrorCgi) alsoSendErrorsTo(sendToErrorCgi)
  fetchServerTime()
  fetchDomainConfig()
}
