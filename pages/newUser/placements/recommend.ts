/*
 * Asks what to recommend on a page and turns the answer into the same kind of records that
 * placements have. The service comes first; a failed, empty or unusable answer leads to the static
 * copy, which goes through the same parser but is marked by another `recommendType`. Within a plan
 * an item becomes a template record, a component record with its products, or nothing. The trace
 * id of the request is stored together with the service's answer, so reports of its plans can
 * carry it.
 */
import { toRecords } from '@/vrn-api/utils/records'
import { placementStat } from '@/vrn-services/model/toufang/placement-stat'
import { readContent, readRecord } from '@/vrn-services/model/toufang/read-content'
import type {
  DpRecord,
  ExtraEntry,
  Material,
  PlacementItem,
  PlacementRecord,
} from '@/vrn-services/model/toufang/records'
import { TraceKind, TraceMode, writeTraceMap } from '@/vrn-services/model/toufang/trace-map'
import { loadStaticTrafficData } from '@/vrn-services/model/toufang/traffic/query'
import { readTemplate } from '@/vrn-services/model/toufang/traffic/template'
import {
  queryRecommend,
  type PlanListResponse,
  type RecommendedItem,
  type RecommendedPlan,
} from '@/vrn-services/request/dp-list-query'
import { buildDpRequest, type DpQueryRequest } from '@/vrn-services/request/dp-request'
import { isSuccess, type Code } from '@/vrn-services/request/service-furecom'

export interface RecommendResult {
  data: {
    /** 0 when nothing was worked out for this person. */
    recFlag?: Code
    /** Of the service, or of a static copy. */
    recommendType: 'tj' | 'tj2cdn_h'
    /** Of the last plan. */
    planId?: Code
    /**
     * Also of the last plan, and undefined when the answer holds no plans.
     */
    positionId?: string
  }
  componentData: DpRecord[]
}

/** Products may belong to tabs. Only tabs with products stay, in the products' order. */
function readProducts(item: RecommendedItem, allTabs: Material[]) {
  // A Map keeps the place of a key's first entry, so products of the tabs 2, 1, 2 give the order
  // 2, 1.
  const tabs = new Map<number, Material | undefined>()
  const itemData = toRecords(item.sub_items).map((sub): PlacementItem => {
    const { item_type, item_id: product_id, item_data: product_data, qvs_data } = sub
    // The empty item holds the place, so the products after it keep their index.
    if (item_type !== 'asset') return {}
    const product = readRecord(product_data)
    if (product.parent_item_type !== 'asset_group') return { product_data, product_id, qvs_data }
    // A missing or unreadable number counts as tab 0.
    const tab_index = Number(product.parent_item_index) || 0
    const tab = allTabs.find((each) => Number(each.tab_index) === tab_index)
    tabs.set(tab_index, tab)
    return { product_data: JSON.stringify({ ...product, tab_index }), product_id, qvs_data }
  })
  // A number that fits no known tab was stored as undefined and drops out here, though its product
  // stays in `itemData`.
  return { itemData, usedTabs: [...tabs.values()].flatMap((tab) => tab ?? []) }
}

interface Place {
  index: number
  plan: RecommendedPlan
  pageId?: string
}

function toRecord(item: RecommendedItem, { index, plan, pageId = '' }: Place): PlacementRecord {
  const { item_data: content_data, extra_data } = item
  const { baseData, componentId, ...read } = readContent({ content_data, extra_data })
  const { itemData, usedTabs } = readProducts(item, toRecords(baseData.tab))
  // When no product names a known tab, the base data stays as it was, with all its tabs.
  const contentBaseData = usedTabs.length ? { ...baseData, tab: usedTabs } : baseData
  // In `reportInfo` the kept tabs are numbered anew from 1. The tabs 2 and 1, in this order, get
  // the keys 1 and 2, whatever their `tab_index` says.
  const { report_info } = plan
  // The item's own plan id goes before that of its plan, and an id that is no number becomes 0.
  // `item_index1` counts from 1 within the plan, including items that give no record.
  return {
    component_id: componentId,
    data: {
      pageId,
      dpId: Number(item.plan_id || plan.plan_id) || 0,
      opId: plan.position_id,
      componentId,
      contentBaseData,
      thirdData: read.thirdData,
      itemData,
      // Each tab reports by itself, by its number.
      reportInfo: toRecords(contentBaseData.tab).length
        ? Object.fromEntries(usedTabs.map((_, place) => [place + 1, report_info]))
        : report_info,
      extraData: toRecords(read.extraData as ExtraEntry[]),
      dpFeature: '',
      isBi: 1,
      qvsColumnData: {
        item_id1: item.item_id,
        item_index1: index + 1,
        tg_md: 'tj',
        bg_data: plan.recommend_data,
        qvs_data: item.qvs_data,
      },
    },
  }
}

function toTemplateRecord(item: RecommendedItem, { index, plan }: Place): DpRecord | undefined {
  const placed = { dpId: item.plan_id || plan.plan_id, opId: plan.position_id }
  const stat = placementStat(placed, {
    report_info: readRecord(plan.report_info),
    bg_data: plan.recommend_data,
    tg_md: 'tj',
    qvs_data: item.qvs_data ?? '',
  })
  const data = readTemplate(item, index, stat)
  // Without readable template data this is undefined, and the caller leaves the item out.
  return data && { component_id: data.motherBoardComponentId, data }
}

/** A component for products that has got none. Others have no list of them. */
const isBare = ({ format_data, item_type, sub_items, item_data }: RecommendedItem) =>
  !format_data && item_type && sub_items?.length === 0 && !readRecord(item_data).sub_item_type

/** Nothing when a plan lacks what it recommends: then none of the answer is of use. */
export function parseRecommendPlans(
  { rec_flag: recFlag, page_id: pageId, plan_list }: PlanListResponse,
  recommendType: RecommendResult['data']['recommendType'],
): RecommendResult | undefined {
  const plans = toRecords(plan_list)
  const itemsOf = ({ item_list }: RecommendedPlan) => toRecords(item_list)
  // One plan without items, or one bare item, rejects the whole answer. An empty list of plans
  // passes, because `some` finds nothing in it, and gives a result without records.
  if (plans.map(itemsOf).some((items) => !items.length || items.some(isBare))) return

  const componentData = plans.flatMap((plan) =>
    itemsOf(plan).flatMap((item, index) => {
      const place = { index, plan, pageId }
      if (item.format_data) return toTemplateRecord(item, place) ?? []
      // An item with neither a template nor a type is skipped without rejecting the rest.
      return item.item_type ? toRecord(item, place) : []
    }),
  )
  const last = plans[plans.length - 1]
  const data = { recFlag, recommendType, planId: last?.plan_id, positionId: last?.position_id }
  return { data, componentData }
}

async function loadStaticRecommend(request: DpQueryRequest) {
  const answer = await loadStaticTrafficData(request, 'recom')
  // An empty copy counts as none, even for the pages that may be empty.
  return answer?.plan_list?.length ? parseRecommendPlans(answer, 'tj2cdn_h') : undefined
}

/** Here it is an answer that nothing is recommended. */
const MAY_BE_EMPTY = ['100000000190', '100000000101']

/** What is recommended on a page; nothing when service and static copies fail. Never rejects. */
export async function queryPageRecommend(
  page_id: string,
): SafePromise<RecommendResult | undefined> {
  // One request serves both ways, so the static copy is looked up with the same data the service
  // was asked with.
  const request = buildDpRequest({ dp_page: page_id })
  const { dp_channel: channel_id, extra_info, trace_id } = request
  const query = { channel_id, page_id, position_ids: [], extra_info, trace_id }
  const answer = await queryRecommend(query)
  // Success without plans is accepted for the listed pages alone; elsewhere it leads to the static
  // copy.
  if (isSuccess(answer.retcode) && (answer.plan_list?.length || MAY_BE_EMPTY.includes(page_id))) {
    // Happens before the parsing, so the trace is stored even if the parser then rejects the
    // answer.
    writeTraceMap(answer, TraceMode.SET, TraceKind.RECOMMENDATIONS, trace_id)
    const result = parseRecommendPlans(answer, 'tj')
    if (result) return result
  }
  return loadStaticRecommend(request)
}
