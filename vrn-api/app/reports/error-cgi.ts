/*
 * Turns an error report into two GET calls to the same service: one describes the error and the
 * surroundings it happened in, the other places it on a time line. sendToErrorCgi first drops
 * reports that concern reporting itself, then fills in the page and visit and starts both calls
 * without waiting. A call that fails ends in a console warning, so it raises no further error
 * report.
 */
import { getHost } from '../../common/environment'
import { getCookie } from '../../common/login-info'
import { getPathName } from '../../common/pages'
import { traits } from '../../common/traits'
import { DomainTable } from '../../constants/domains'
import { LogType } from '../../constants/reports'
import { MONITORING_HOST } from '../../constants/settings'
import { formatDate } from '../../utils/dates'
import { safeStringify } from '../../utils/json'
import { DravoBridge } from '../dravo-bridge'
import { describeVisit } from '../monitor-info'
import { request } from '../request'
import type { ErrorReport } from '../send-error'

/**
 * Stands among REPORT_ADDRESSES too, so an error about this service is not sent back to it.
 */
const PATH = '/fund_act_fcg/report_acc_fcgi.fcgi'
const NAMESPACE = 'dravo'

/** Errors of these addresses are about reports: they would go round in circles. */
const REPORT_ADDRESSES = [MONITORING_HOST, '/http/trace/v2/initSession', '/webview/pingd', PATH]

async function send(cmdname: string, record: object): SafePromise {
  // The whole record travels as one query parameter, so its JSON has to be encoded: an "&" in a
  // message would otherwise cut it short.
  const param = encodeURIComponent(safeStringify(record))
  const url = `https://${DomainTable.vrn_pluff.domain}${PATH}?cmdname=${cmdname}&param=${param}`
  // The request client reports a failed login, which would report itself for ever.
  const ask = traits.reportsByItself ? request : DravoBridge.request
  // A warning and not sendError, which could lead straight back here.
  await ask(url).catch((error) => console.warn(`${cmdname} error`, error))
}

const getUin = () => getCookie('vruin') || getCookie('pluff_connect_openid')

/** Where it happened and in whose hands. */
function describeError({ logtype, logcode = '', loglevel = 'error', ...data }: ErrorReport) {
  // Read from data without being taken out of it, so p2 repeats these four next to the remaining
  // details. Only logtype, logcode and loglevel are missing there, as they have e3 to e5.
  const { file = '', line = '', timeCost = '', logurl } = data
  return {
    file: String(file)
      .replace(/^https:\/\/[^/]*/, '')
      .slice(0, 31),
    line: String(line),
    time: formatDate(new Date(), '%Y-%MM-%dd %hh:%mm:%ss'),
    server: getHost(),
    service: getPathName(),
    uin: getUin(),
    e1: '2',
    e2: DravoBridge.Platform,
    e3: logtype,
    e4: logcode,
    e5: loglevel,
    e6: NAMESPACE,
    time_cost: timeCost,
    ret_code: '',
    req_pack: logurl,
    p1: '',
    p2: safeStringify(data),
  }
}

/** When it happened, for the servers' time line. */
function describeMoment({ desc: descriptor, loglevel: level = 'error', ...data }: ErrorReport) {
  const time = Date.now()
  // Padded to four digits, so 42 becomes "0042" and the number appended to the time keeps its
  // width. It tells apart errors of the same millisecond, though not with certainty.
  const random = String(Math.floor(Math.random() * 1e4)).padStart(4, '0')
  return {
    iBillID: 802,
    sUin: getUin(),
    sUploadNum: `${time}${random}`,
    sFrontUa: '',
    sPlatform: 2,
    vReportTimeInfo: [
      { sExt: safeStringify({ time, namespace: NAMESPACE, level, descriptor, data }) },
    ],
  }
}

/** Reports an error to the product's own servers. */
export function sendToErrorCgi(report: ErrorReport) {
  // Taken from the report as it came in, before the page's path stands in for a missing logurl
  // below. Without either address the text is empty and matches none of the listed parts.
  const address = String(report.url || report.logurl || '')
  if (report.logtype === LogType.CGI_MONITOR) return
  if (REPORT_ADDRESSES.some((part) => address.includes(part))) return
  // The visit is spread last, so its fields win over those of the same name in the report.
  const full = { ...report, logurl: report.logurl || getPathName(), ...describeVisit() }
  send('reportfrontendmonitor', describeError(full))
  send('reporttime', describeMoment(full))
}
