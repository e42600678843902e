import { createTraceId } from '@/vrn-api/app/reports/trace-ids'
import { getCurrentApp } from '@/vrn-api/common/current-app'
import { getPageParam } from '@/vrn-api/common/page-param'
import { safeStringify } from '@/vrn-api/utils/json'
import { isPlainObject } from '@/vrn-api/utils/records'
import { reportProblem } from '../model/toufang/problems'
import { readRecord } from '../model/toufang/read-content'

type ExtraInfo = Record<string, unknown>

/** The body of every query for placements. */
export interface DpQueryRequest {
  dp_page: string
  /** Without any, the whole page is asked for. */
  dp_positions?: string[]
  dp_channel: number
  trace_id: string
  /** JSON text, or empty: what the service's rules decide by. */
  extra_info?: string
  /** The one plan to preview. */
  dpid?: number
  abt_expid_list?: unknown[]
  abt_module_code_list?: unknown[]
  front_end_trace_id?: string
}

export interface DpQueryParams extends Partial<Omit<DpQueryRequest, 'extra_info' | 'dpid'>> {
  dp_page: string
  extra_info?: string | ExtraInfo
  dpid?: number | string
  /** Only placements for these products. */
  fund_list?: string[]
}

/** What an operator previews, as the page parameter `isExpDps` says it. */
export const DpPreviewType = { Normal: 1, ContentPool: 2, RecomStrategy: 3 } as const

/** The service's number for the native app. */
export const getDpChannel = () => 8

const KNOWN_KEYS = [
  'preview_plan_id',
  'filterProductList',
  'external_channel',
  'subject_id',
  'buy_fee',
  'filterGroupAssetKey',
  'trans_rule_param_context',
  'filter_community_id',
  'filtered_live_id',
  'fund_code',
  'filterLabel',
  'bizRuleParam',
  'thirdDataCarryParam',
  'context_filter_key',
  'source_channel',
]

/** Of these keys the service knows only some members. */
const KNOWN_MEMBERS: Record<string, string[] | undefined> = {
  bizRuleParam: ['asset', 'stockIndex'],
  thirdDataCarryParam: [
    'asset_key',
    'listid',
    'fund_code',
    'spid',
    'origin_play_id',
    'origin_batch_id',
    'userInputAmount',
    'page_key',
    'index_code',
  ],
  context_filter_key: [
    'channel',
    'fromto',
    'useraction',
    'inputamount',
    'itemid',
    'filteridlist',
    'buyfee',
    'paychannel',
    'producttypes',
  ],
}

/** What the service knows of it, as JSON text. The rest is reported: a caller meant it to count. */
export function filterExtraInfo(info: ExtraInfo): string {
  const dropped: string[] = []
  function keep(record: ExtraInfo, known: string[], parent = '') {
    const kept: ExtraInfo = {}
    for (const [key, value] of Object.entries(record)) {
      const members = KNOWN_MEMBERS[parent + key]
      if (!known.includes(key)) dropped.push(parent + key)
      else kept[key] = members && isPlainObject(value) ? keep(value, members, `${key}.`) : value
    }
    return kept
  }
  const kept = keep(info, KNOWN_KEYS)
  if (dropped.length) reportProblem('unifiedDp-extraInfo', JSON.stringify(dropped))
  return Object.keys(kept).length ? safeStringify(kept) : ''
}

/** The plans of a recommendation strategy that an operator previews on this page. */
function describePreview(page: string) {
  const plans = getPageParam('previewPlanId')
  const pageId = getPageParam('pageId')
  const isStrategy = Number(getPageParam('isExpDps')) === DpPreviewType.RecomStrategy
  if (!plans || !isStrategy || !Number(pageId) || pageId !== String(page)) return
  try {
    return { preview_plan_id: decodeURIComponent(plans).split('|').map(Number) }
  } catch {
    // A link that doesn't decode names no plans.
  }
}

function describeProducts(ids: unknown) {
  if (!Array.isArray(ids)) return
  const asset = Object.fromEntries(
    ids.map((id) => [id, { fundcode: id, prodId: String(id).split('_')[1] ?? id }]),
  )
  return { filterProductList: ids, ...(ids.length > 0 && { bizRuleParam: { asset } }) }
}

/** Only the home page says through which outside channel people came. */
function describeChannel() {
  const channel = getCurrentApp().getPath?.() === '/pages/index/index' && getPageParam('stat_data')
  return channel && { external_channel: channel }
}

export function buildDpRequest(params: DpQueryParams): DpQueryRequest {
  const { dp_page, fund_list } = params
  const given = readRecord(params.extra_info)
  return {
    dp_page,
    dp_positions: params.dp_positions,
    dp_channel: params.dp_channel || getDpChannel(),
    trace_id: params.trace_id || createTraceId(),
    extra_info: filterExtraInfo({
      ...given,
      ...describePreview(dp_page),
      ...(describeProducts(fund_list) ?? describeProducts(given.filterProductList)),
      ...describeChannel(),
    }),
    dpid: Number(params.dpid) || undefined,
    abt_expid_list: params.abt_expid_list,
    abt_module_code_list: params.abt_module_code_list,
    front_end_trace_id: params.front_end_trace_id,
  }
}
