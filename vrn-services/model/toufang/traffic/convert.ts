/*
 * Turns an answer that is grouped by position into one of two flat forms, placements or
 * recommendations. The requested type picks a converter, which walks the positions, reads each
 * item's JSON texts and keeps the items whose plan source suits that type. What is kept gets
 * renamed field by field, and the answer's general fields are put in front. No state is held
 * between calls.
 */
import { toRecords } from '@/vrn-api/utils/records'
import type {
  DpListEntry,
  DpListResponse,
  PlanListResponse,
  RecommendedItem,
  RecommendedPlan,
} from '../../../request/dp-list-query'
import type { DpPosition, DpQueryResponse } from '../../../request/service-furecom'
import { readContent, readRecord, type DpContentItem } from '../read-content'

/** The older forms of an answer: a flat list of placements, or of recommendations. */
export interface TrafficForms {
  dp: DpListResponse
  recom: PlanListResponse
}

export type TransType = keyof TrafficForms

/** A plan's source says what it is: 1 a placement, 2 a recommendation, 3 both. */
const SOURCES: Record<TransType, number[]> = { dp: [1, 3], recom: [2, 3] }

const read = (item: DpContentItem) => ({ item, ...readContent(item) })

/**
 * `Number` lets a flag that arrives as text match, so "3" passes for both types. A plan that is
 * absent or unreadable gives NaN, which is in neither list, so its item is dropped.
 */
const contentsOf = (position: DpPosition, type: TransType) =>
  toRecords(position.content_list)
    .map(read)
    .filter(({ plan }) => SOURCES[type].includes(Number(plan.plan_source_flag)))

type Content = ReturnType<typeof read>

function toListEntry({ item, plan, ...content }: Content, dp_position: string): DpListEntry {
  // Results with any flag are passed on, after the item's own contents; readers have to look at
  // `filter_flag` themselves.
  const filters = toRecords(plan.plan_filter_results).map((result) => ({
    product_id: result.filter_key,
    product_data: result.filter_data,
    filter_flag: Number(result.filter_flag),
  }))
  return {
    dp_id: Number(plan.plan_id) || 0,
    dp_position,
    component_id: content.componentId,
    content_base_data: content.baseData,
    third_data: content.thirdData,
    format_data: content.template,
    report_info: item.extra_data,
    extra_data: item.extra_data,
    item_data: [...content.itemData, ...filters],
    control_flag: plan.control_flag,
    dp_feature: plan.dp_feature,
    is_bi: plan.is_bi,
    qvs_data: item.qvs_data,
  }
}

/**
 * The content is written back to text because `sub_item_type` has to be inside it; the other
 * payloads go on as they came.
 */
const toRecommendedItem = ({ item, plan, content }: Content): RecommendedItem => ({
  plan_id: plan.plan_id,
  item_id: item.content_id,
  item_type: item.content_type,
  item_data: JSON.stringify({ ...content, sub_item_type: 1 }),
  format_data: item.format_data,
  extra_data: item.extra_data,
  qvs_data: item.qvs_data,
  sub_items: toRecords(item.sub_contents).map((sub) => ({
    item_id: sub.content_id,
    item_data: sub.content_data,
    item_type: sub.content_type,
    qvs_data: sub.qvs_data,
  })),
})

/**
 * A position becomes one plan however many items it holds. The empty list makes `flatMap` skip a
 * position with nothing to recommend.
 */
function toPlan(position: DpPosition): RecommendedPlan | [] {
  const contents = contentsOf(position, 'recom')
  if (!contents.length) return []
  // The last item speaks for the whole position: with items of plans 7, 7 and 9, `plan_id` is 9,
  // while all three stay in `item_list` under their own ids.
  const { item, plan } = contents[contents.length - 1]
  return {
    position_id: position.dp_position,
    plan_id: plan.plan_id,
    report_info: item.extra_data,
    recommend_data: { ensure_id: plan.ensure_id, rerank_id: plan.rerank_id },
    item_list: contents.map(toRecommendedItem),
  }
}

/** The positions at which a page takes recommendations. */
const RECOMMENDING: Record<string, string[] | undefined> = {
  100000000102: ['1000000001020133', '1000000001020201', '1000000001020233'],
  100000000122: ['1000000001220049', '1000000001220120'],
  100000000101: ['1000000001010100'],
  100000000113: ['1000000001130034', '1000000001130040', '1000000001130043'],
  100000000137: ['1000000001370006'],
  100000000139: ['1000000001390004'],
  100000000190: ['1000000001900002'],
}

const CONVERTERS: { [Type in TransType]: (answer: DpQueryResponse) => TrafficForms[Type] } = {
  dp: ({ dp_page, position_list }) => ({
    dp_page,
    dp_list: toRecords(position_list).flatMap((position) =>
      contentsOf(position, 'dp').map((content) => toListEntry(content, position.dp_position)),
    ),
  }),
  // A page that is absent or not in `RECOMMENDING` gets an empty `plan_list`, not an error.
  recom: ({ dp_page = '', dp_channel, extra_info, position_list }) => ({
    page_id: dp_page,
    channel_id: dp_channel,
    rec_flag: readRecord(extra_info).rec_flag,
    plan_list: toRecords(position_list)
      .filter(({ dp_position }) => RECOMMENDING[dp_page]?.includes(dp_position))
      .flatMap(toPlan),
  }),
}

export function transTrafficData<Type extends TransType>(
  type: Type,
  answer: DpQueryResponse,
): TrafficForms[Type] {
  const { result: retcode, trace_id, msg_no, res_info } = answer
  return { retcode, trace_id, msg_no, res_info, ...CONVERTERS[type](answer) }
}
