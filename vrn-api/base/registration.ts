import { fetchDomainConfig } from '../app/domain-config'
import { sendToErrorCgi } from '../app/reports/error-cgi'
import { alsoSendErrorsTo } from '../app/send-error'
import { fetchServerTime } from '../app/server-time'

interface ReportOptions {
  /** The product's own servers get the errors of the bundle, too. */
  hasErrorCgi?: boolean
}

/** Learns from the servers what reports and pages need. Nobody waits for it. */
export function startReports({ hasErrorCgi }: ReportOptions = {}) {
  if (hasErrorCgi) alsoSendErrorsTo(sendToErrorCgi)
  fetchServerTime()
  fetchDomainConfig()
}
