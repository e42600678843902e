// The placement service's older queries, which answer a flat list.
import { createTraceId } from '@/vrn-api/app/reports/trace-ids'
import { request, type RequestOptions } from '@/vrn-api/app/request'
import { shouldSkipLogin } from '@/vrn-api/common/pages'
import type { Material, PlacementItem } from '../model/toufang/records'
import { getDpChannel, type DpQueryRequest } from './dp-request'
import { pathOf, withDefaults, type Code } from './service-furecom'

/** A JSON text, or what has been read of it. */
type Json = string | Material

export interface DpListProduct extends PlacementItem {
  /** 1: the placement is filtered by this product. */
  filter_flag?: number
  /** With 1, the placement is of the oldest form, and `product_data_old` all there is to it. */
  data_version?: Code
  product_data_old?: string
}

/** One placement. */
export interface DpListEntry {
  dp_page?: string
  dp_id?: number
  dp_position?: string
  component_id?: number
  content_base_data?: Json
  third_data?: Json
  report_info?: Json
  extra_data?: Json
  /** Only of a template. */
  format_data?: Json
  item_data?: DpListProduct[]
  control_flag?: string
  dp_feature?: string
  is_bi?: number | string
  qvs_data?: string
  /** For a template it counts before `qvs_data`. */
  trace_data?: string
}

/** What every form of an answer says about itself. */
interface AnswerHead {
  retcode?: Code
  retmsg?: string
  trace_id?: string
  msg_no?: string
  res_info?: string
}

export interface DpListResponse extends AnswerHead {
  dp_page?: string
  /** Some servers put it under `data`. */
  dp_list?: DpListEntry[]
  data?: { dp_list?: DpListEntry[] }
}

/** What a strategy recommends. `item_data`, `format_data` and `extra_data` are JSON texts. */
export interface RecommendedItem {
  plan_id?: Code
  item_id?: string
  /** Of a component, such as "asset"; a template has `format_data` in its place. */
  item_type?: string
  item_data?: string
  format_data?: string
  extra_data?: string
  qvs_data?: string
  sub_items?: Pick<RecommendedItem, 'item_id' | 'item_data' | 'item_type' | 'qvs_data'>[]
}

export interface RecommendedPlan {
  position_id: string
  plan_id: Code
  /** JSON text. */
  report_info?: string
  recommend_data?: { ensure_id?: string; rerank_id?: string }
  item_list?: RecommendedItem[]
}

export interface PlanListResponse extends AnswerHead {
  channel_id?: number
  page_id?: string
  /** 0 when nothing was worked out for this person. */
  rec_flag?: Code
  plan_list?: RecommendedPlan[]
}

interface RecommendQuery {
  channel_id: number
  page_id: string
  position_ids?: string[]
  extra_info?: string
  trace_id: string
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

/** A failure is answered as it is, and has no `retcode`. */
export function queryRecommend(query: RecommendQuery): Promise<PlanListResponse> {
  const method = shouldSkipLogin() ? 'furecom_query_backup_recommend' : 'furecom_query_recommend'
  return request(pathOf(method), query, { timeout: 3000 }).catch((error) => {
    console.log(method, error)
    return error
  })
}
