// The calls of the placement service. Pages ask through `getDpMessage`, which knows what to do
// when they fail.
import { checkEntityDomain, getDomain } from '@/vrn-api/app/domains'
import { isInGrayGroup } from '@/vrn-api/app/gray-release'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { request, type ExperimentGroup, type RequestOptions } from '@/vrn-api/app/request'
import { getHost } from '@/vrn-api/common/environment'
import { DP_STATIC_FILES } from '@/vrn-api/constants/settings'
import { formatPreviewItem, type PreviewItem } from '../model/toufang/parse-item'
import type { DpContentItem } from '../model/toufang/read-content'
import { getDpChannel, type DpQueryRequest } from './dp-request'
import { callScrmGateway, isScrmContext } from './scrm-gateway'
import { fetchVtools } from './service-fund'

export type Code = string | number

/** The service sends its codes now as texts, now as numbers. */
export const isSuccess = (code?: Code) => Number(code) === 0

export interface DpPosition {
  dp_position: string
  content_list?: DpContentItem[]
}

/** The answer of every query, and the content of the static files. */
export interface DpQueryResponse {
  /** The service's own code; `retcode` is the gateway's. */
  result?: Code
  retcode?: Code
  retmsg?: string
  /** Names the answer in the service's logs. */
  msg_no?: string
  trace_id?: string
  dp_page?: string
  dp_channel?: number
  res_info?: string
  /** JSON text. */
  extra_info?: string
  position_list?: DpPosition[]
  frontEndAbtResult?: Record<string, object>
  frontEndGrayResult?: ExperimentGroup[]
}

export interface DpCallOptions extends Pick<
  RequestOptions,
  'method' | 'cache' | 'cacheTime' | 'timeout'
> {
  /** Asks only on the hosts of this legal entity; elsewhere nothing is placed. */
  domainName?: string
}

type Answer = Promise<DpQueryResponse | undefined>

const SERVICE = 'rivo.com.kelmora.quarn.furecom.query.vo.facade.furecom_query_vo_service'
const UNIFIED_QUERY = 'furecom_unified_query_dp_message'

export const pathOf = (method: string) => `/fbp/dp/v1/${SERVICE}.${method}`

const emptyAnswer = () => ({ result: '0', retcode: '0', retmsg: 'OK', position_list: [] })

export const withDefaults = (options: DpCallOptions, timeout: number) => ({
  method: options.method ?? 'post',
  cache: options.cache ?? false,
  cacheTime: options.cacheTime ?? 60000,
  timeout: options.timeout ?? timeout,
})

const isElsewhere = ({ domainName }: DpCallOptions) =>
  domainName && !checkEntityDomain(domainName, { shouldReport: false })

const orNothing = (call: Answer): Answer =>
  call.catch((error) => void console.log('-----------err', error))

/** Answers nothing when the call fails; only through the advisers' gateway it rejects. */
export async function queryUnifiedDpMessage(
  query: DpQueryRequest,
  options: DpCallOptions = {},
): Answer {
  if (isElsewhere(options)) return emptyAnswer()
  const settings = withDefaults(options, 4000)
  if (isScrmContext()) {
    const names = { rpc_service_name: SERVICE, rpc_method_name: UNIFIED_QUERY }
    return callScrmGateway(names, query, settings)
  }
  const process = query.dp_page ? `?processNameEn=${encodeURIComponent(query.dp_page)}` : ''
  return orNothing(request(pathOf(UNIFIED_QUERY) + process, query, settings))
}

/** The plan `dpid`, whether it is live or not. Answers nothing when the call fails. */
export const queryUnifiedDpMessageByDpid = (query: DpQueryRequest, options: DpCallOptions = {}) =>
  orNothing(request(pathOf(`${UNIFIED_QUERY}_bydpid`), query, withDefaults(options, 4000)))

/** Answers nothing when the call fails. */
export async function queryBackupDpMessage(
  query: DpQueryRequest,
  options: DpCallOptions = {},
): Answer {
  if (isElsewhere(options)) return emptyAnswer()
  const path = pathOf('furecom_unified_query_backup_dp_message')
  return orNothing(request(path, query, withDefaults(options, 3000)))
}

const STATIC_FOLDER = '/resources/static_cgi_data/furecom/'

/** Where the service keeps the copies for the host that the page stands on; elsewhere it has none. */
export function getStaticSpace() {
  const host = getHost()
  if (host === getDomain('kelmorawm')) return 'fund_pelliq_space'
  return host === getDomain('bravik') ? 'fund_sorvane_space' : ''
}

type FileQuery = Pick<DpQueryRequest, 'dp_page' | 'dp_channel'>

/** All three may come from an app link, which must not get to choose another file of the host. */
const toFileName = (prefix: string, { dp_page, dp_channel }: FileQuery) =>
  `${/^\w+$/.test(prefix) ? prefix : 'H'}_${encodeURIComponent(`${dp_page}_${dp_channel}`)}.json`

/** A copy of a page's answer that the service has made in advance; nothing when it can't be read. */
export async function fetchStaticDpFile(file: FileQuery & { prefix: 'H' | 'L' }): Answer {
  const space = getStaticSpace()
  if (!file.prefix || !file.dp_page || !file.dp_channel || !space) return emptyAnswer()
  const name = toFileName(`${space}_${file.prefix}_V3`, file)
  const { place, bucketHost } = DP_STATIC_FILES
  return orNothing(
    place === 'bucket' || (place === 'gray' && isInGrayGroup())
      ? request(`//${bucketHost}/fudp/furecom-biz-batch/${name}`, {}, { withCredentials: false })
      : fetchVtools(STATIC_FOLDER + name),
  )
}

/** The older form of that copy. A failure is answered as it is, and has no `retcode`. */
export const fetchLegacyStaticDpFile = <T = DpQueryResponse>(
  query: FileQuery,
  { prefix = 'H' } = {},
): Promise<T> => fetchVtools(STATIC_FOLDER + toFileName(prefix, query)).catch((error) => error)

interface DpActionReport {
  dp_id: number
  dp_position: string
  action: number
  prod_id?: string
}

/** Tells the service what people did. A failure is answered as it is, and has no `retcode`. */
export function submitDpAction(
  body: { report_items?: DpActionReport[] },
  { method = 'post', ignore_error = true, hideLoading = true }: RequestOptions = {},
): SafePromise<{ retcode?: Code; result?: Code; data?: { result?: Code } }> {
  const report_items = (body.report_items ?? []).map((item) => {
    const fields = { evt: 'brow', tg_id: item.dp_id, sub_type2: item.dp_position, v1: item.action }
    clickQvs('develop.check.dp-action-report', fields)
    return { ...item, dp_channel: getDpChannel() }
  })
  const params = { ...body, report_items, ignore_error, hideLoading }
  return request(pathOf('furecom_sumbit_check_value'), params, { method, isEdit: true }).catch(
    (error) => error,
  )
}

const ENTITY_DOMAINS = new Map([
  ['00', 'kelmorawm'],
  ['01', 'bravik'],
])

interface ItemPreviewResponse {
  retcode?: Code
  retmsg?: string
  item_content?: PreviewItem
}

/** One version of a material item, before any plan places it. Rejects when the call fails. */
export async function previewDpItem(
  params: { item_id: string; item_ver: string; extra_info?: string },
  entity = '',
) {
  const domain = ENTITY_DOMAINS.get(entity)
  const origin = domain ? getDomain(domain, { withProtocol: true }) : ''
  const { retcode, retmsg, item_content } = await request<ItemPreviewResponse>(
    origin + pathOf('furecom_comm_item_preview'),
    { appid: 10, ...params },
    { timeout: 3000 },
  )
  const data = isSuccess(retcode) && item_content ? formatPreviewItem(item_content) : undefined
  return { retcode, retmsg, data }
}
