// The placement service's older queries, which answer a flat list.
import { createTraceId } from '@/vrn-api/app/reports/trace-ids'
import { request, type RequestOptions } from '@/vrn-api/app/request'
import { shouldSkipLogin } from '@/vrn-api/common/pages'
import type { PlacementItem } from '../model/toufang/records'
import { getDpChannel, type DpQueryRequest } from './dp-request'
import { pathOf, withDefaults, type Code } from './service-furecom'

/** One placement. What ends in `_data` or `_info` is a JSON text. */
export interface DpListEntry {
  dp_page?: string
  dp_id?: number
  dp_position?: string
  component_id?: number
  content_base_data?: string
  third_data?: string
  report_info?: string
  /** Only of a template. */
  format_data?: string
  /** Its products; with `filter_flag` 1, those that it is filtered by. */
  item_data?: (PlacementItem & { filter_flag?: number })[]
  control_flag?: string
  dp_feature?: string
  is_bi?: number | string
  qvs_data?: string
  /** For a template it counts before `qvs_data`. */
  trace_data?: string
}

export interface DpListResponse {
  retcode?: Code
  retmsg?: string
  trace_id?: string
  /** Some servers put it under `data`. */
  dp_list?: DpListEntry[]
  data?: { dp_list?: DpListEntry[] }
}

type Options = Pick<
  RequestOptions,
  'method' | 'cache' | 'cacheTime' | 'timeout' | 'ignore_error' | 'hideLoading'
>

/** Never rejects: a failure is answered with its HTTP status as the code. */
export function queryDpMessage(
  query: Partial<DpQueryRequest>,
  { cache = true, ignore_error = true, hideLoading = true, ...options }: Options = {},
): Promise<DpListResponse> {
  const method = shouldSkipLogin()
    ? 'furecom_unregis_user_query_dp_message'
    : 'furecom_query_dp_message'
  const trace_id = query.trace_id || createTraceId()
  const params = { ...query, dp_channel: getDpChannel(), ignore_error, hideLoading, trace_id }
  return request(pathOf(method), params, withDefaults({ cache, ...options }, 3000)).catch(
    (error) => ({ retcode: error?.status, retmsg: error?.message }),
  )
}

/** The plan `dpid`. A failure is answered as it is, and has no `retcode`. */
export function queryDpMessageByDpid(
  query: Partial<DpQueryRequest>,
  options: RequestOptions = {},
): Promise<DpListResponse> {
  const params = { ...query, dp_channel: getDpChannel(), ignore_error: true, hideLoading: true }
  const settings = { method: 'post', cache: false, cacheTime: 60000, ...options }
  return request(pathOf('furecom_query_dp_message_bydpid'), params, settings).catch(
    (error) => error,
  )
}
