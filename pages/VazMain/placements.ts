/*
 * Asks what content is placed on a page and turns the answer into records that name a component
 * and carry its data. fetchToolboxPlacements walks the positions, and toRecords makes one record
 * or none from each item. A failed request, an unsuccessful answer and one without positions all
 * give undefined, so a caller cannot tell them apart.
 */
import { request } from '@/vrn-api/app/request'
import { createTraceId } from '@/vrn-api/app/reports/trace-ids'
import { wardel } from '@/vrn-api/app/wardel'
import { toRecords as listRecords } from '@/vrn-api/utils/records'
import { placementStat } from '@/vrn-services/model/toufang/placement-stat'
import { readContent, type DpContentItem } from '@/vrn-services/model/toufang/read-content'
import { updateTraceMap } from '@/vrn-services/model/toufang/trace-map'
import type { BannerRecord } from '@/vrn-services/model/toolbox/records'
import { isSuccess, pathOf, type DpQueryResponse } from '@/vrn-services/request/service-furecom'

/** The record of one item, which the page's next start reads too. */
type Placed = BannerRecord & Record<string, unknown>

/**
 * The index counts from 0 within one position; the reports get it plus 1.
 */
interface Place {
  pageId?: string
  positionId: string
  index: number
}

/** None for a template that names no component. */
function toRecords(item: DpContentItem, { pageId, positionId, index }: Place): Placed[] {
  const { baseData, componentId, content, plan, template, ...read } = readContent(item)
  const { dp_feature, ensure_id, is_bi, plan_code, plan_filter_results, plan_id, rerank_id } = plan
  const planExtraInfo = { planCode: plan_code, planFilterResults: plan_filter_results }
  // Both kinds of record use this: a template passes it beside report_info, other content carries
  // it inside qvsColumnData.
  const stat = { bg_data: { ensure_id, rerank_id }, tg_md: 'tf', qvs_data: item.qvs_data }

  if (template) {
    const { motherBoardComponentId: component_id, templateId } = template
    if (!component_id) {
      console.error('没有配置组件id')
      wardel.reportEvent({ name: '栅格化数据格式化失败', ext1: JSON.stringify(item) })
      // The caller's flatMap drops the empty list, but later items keep their index: after a
      // dropped first item, the second still reports 2.
      return []
    }
    const reportInfoObj = placementStat(
      { dpId: plan_id, opId: positionId },
      { report_info: read.extraData || {}, ...stat },
      templateId && { comp_name: `template_${templateId}`, comp_idx: index + 1 },
    )
    // reportInfoObj comes after the spread, so it replaces a field of that name in the template.
    return [{ component_id, data: { ...template, reportInfoObj }, planExtraInfo }]
  }

  const data = {
    pageId,
    dpId: Number(plan_id),
    opId: positionId,
    componentId,
    contentBaseData: baseData,
    thirdData: read.thirdData,
    itemData: read.itemData,
    dpFeature: dp_feature,
    isBi: is_bi,
    qvsColumnData: { item_id1: item.content_id, item_index1: index + 1, ...stat },
    isBlankTest: read.isBlankTest,
    reportInfo: read.extraData || null,
  }
  const componentInfo = { componentId, componentUrl: content.componentUrl }
  return [{ component_id: componentId, data, componentInfo, planExtraInfo }]
}

/** What is placed on a page, by position. Nothing when the query fails. */
export async function fetchToolboxPlacements({ dp_page }: { dp_page: string }) {
  const query = { dp_page, dp_channel: 8, trace_id: createTraceId(), extra_info: '{}' }
  try {
    const path = pathOf('furecom_unified_query_dp_message')
    const answer = await request<DpQueryResponse>(path, query, { method: 'post', timeout: 3000 })
    if (!isSuccess(answer.result) || !answer.position_list) return
    updateTraceMap(answer)
    // A position that appears twice keeps its last list, since Object.fromEntries lets later
    // entries win.
    const entries = listRecords(answer.position_list).map(({ dp_position, content_list }) => [
      dp_position,
      listRecords(content_list).flatMap((item, index) =>
        toRecords(item, { pageId: answer.dp_page, positionId: dp_position, index }),
      ),
    ])
    return { ret: answer.retcode, msg: answer.retmsg, dp_map: Object.fromEntries(entries) }
  } catch (error) {
    // Errors thrown while the records are built land here too, and then no position is answered at
    // all.
    console.log('err', error)
  }
}
