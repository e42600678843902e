// From one item of an answer to its record.
import { isPlainObject, toRecords } from '@/vrn-api/utils/records'
import { parseActInfo, placementStat, reportInfoStat } from './placement-stat'
import { reportProblem } from './problems'
import { readContent, readRecord, type DpContentItem } from './read-content'
import type { DpPlanExtraInfo, DpRecord, Material, PlacementRecord } from './records'
import type { ExtraEntry, TemplateData, TemplateRecord } from './records'

/** Where an item stands, and in which answer. */
interface ItemPlace {
  pageId: string
  positionId: string
  /**
   * Counted from 0. Reports add 1, so the first item is their 1.
   */
  index: number
  msgNo: string
}

/**
 * Records of one answer can be made within the same millisecond, so the random part has to tell
 * them apart. The slice drops the leading "0." and keeps at most nine digits.
 */
const createRecordId = () => Date.now().toString(36) + Math.random().toString(36).slice(2, 11)

/**
 * Only renames: the values stay as the service sent them, and a field it left out is undefined.
 * `findDenial` reads the control flag and both limits by these names.
 */
const toPlanInfo = (plan: Material): DpPlanExtraInfo => ({
  controlFlag: plan.control_flag,
  planCode: plan.plan_code,
  planFilterResults: plan.plan_filter_results,
  planLimitValue: plan.plan_limit_value,
  positionLimitValue: plan.position_limit_value,
  planLimitId: plan.plan_limit_id,
  bizRuleMatchKeys: plan.biz_rule_match_keys,
})

const nameOf = (item: DpContentItem) => `content_id: ${item.content_id || item.item_id || ''}`

/**
 * Returns undefined so that a parser can report an item and leave it out in one statement.
 */
function reportUnreadable(type: string, item: DpContentItem, { positionId, msgNo }: ItemPlace) {
  const text = `type: ${type}; ${nameOf(item)}; posId: ${positionId}; msgno: ${msgNo}`
  reportProblem('data-error', text)
  return undefined
}

/**
 * The component's id and key stand in the record, in its `data` and in `componentInfo`, all from
 * one reading, so a change to one has to reach the others. The plan's id becomes a number: "2"
 * gives 2, and a missing or unreadable one gives 0.
 */
export function parseContentItem(
  item: DpContentItem,
  place: ItemPlace,
): PlacementRecord | undefined {
  const { content, plan, baseData, componentId, componentKey, ...read } = readContent(item)
  if (!Object.keys(content).length) return reportUnreadable('normal', item, place)
  const planExtraInfo = toPlanInfo(plan)
  // An `extra_data` of '{"a":1}' is no list of entries, so it yields none and the record gets no
  // `extraData` field at all.
  const extraData = toRecords<ExtraEntry>(read.extraData as ExtraEntry[])
  return {
    id: createRecordId(),
    itemId: item.content_id,
    refreshFlag: baseData.refreshFlag ?? false,
    component_id: componentId,
    componentKey,
    data: {
      pageId: place.pageId,
      dpId: Number(plan.plan_id) || 0,
      opId: place.positionId,
      componentId,
      componentKey,
      contentBaseData: baseData,
      thirdData: read.thirdData,
      itemData: read.itemData,
      ...(extraData.length > 0 && { extraData }),
      dpFeature: plan.dp_feature,
      isBi: plan.is_bi,
      qvsColumnData: {
        item_id1: item.content_id,
        item_index1: place.index + 1,
        tg_md: 'tf',
        qvs_data: item.qvs_data,
        ...(baseData.actInfo && { act_id: parseActInfo(baseData.actInfo).actId }),
      },
      isBlankTest: read.isBlankTest,
      reportInfo: '',
      planExtraInfo,
    },
    componentInfo: { componentId, componentKey },
    planExtraInfo,
  }
}

/** What a control group gets at a position that holds a single record. */
const SINGLE_BLANK_ID = 36

/** A record that stands alone says itself where it is drawn, and how a blank is reported. */
export function toSingleForm(record: PlacementRecord, reporter = 'fprom'): PlacementRecord {
  const { data } = record
  const isBlank = Number(data.componentId) === SINGLE_BLANK_ID
  // An empty `reporter` leaves the bare name "blank.data" and also turns `testReport` off; the
  // default gives "fprom.blank.data".
  const blankStat = reporter ? `${reporter}.blank.data` : 'blank.data'
  // A blank is not drawn, so it names no element; any other record at position 7 gets
  // "dp-component7".
  const el = isBlank ? '' : `dp-component${data.opId}`
  const { qvs_data } = data.qvsColumnData
  const stat = placementStat(data, { evt: 'brow', qvs_data }, reportInfoStat(data))
  return {
    ...record,
    dpId: data.dpId,
    dpPage: data.pageId,
    dpPosition: data.opId,
    componentId: data.componentId,
    el,
    dataStat: 'blank.data',
    dataStatConf: stat,
    data: {
      ...data,
      el,
      dataStat: isBlank ? blankStat : '',
      dataStatConf: isBlank ? stat : '',
      testReport: isBlank && Boolean(reporter),
    },
  }
}

/** The service notes in a template what it could not fill in. It is shown all the same. */
function reportGaps({ log }: Material, item: DpContentItem, msgNo: string) {
  if (log?.type === 'thirdData') {
    const dataSet = `key: ${log.key ?? ''}; name: ${log.name ?? ''}`
    reportProblem('thirdData-timeout', `${nameOf(item)}; ${dataSet}; msgNo: ${msgNo}`)
  } else if (log?.type === 'noProductData') {
    reportProblem('noProductData', `${nameOf(item)}; msgNo: ${msgNo}`)
  }
}

export function parseTemplateItem(
  item: DpContentItem,
  place: ItemPlace,
  reportsGaps = true,
): TemplateRecord | undefined {
  const { template = {}, plan, componentId, componentKey } = readContent(item)
  // A text in `item` is turned down like a missing one, since the tree has to be an object. The
  // check comes before the gaps are reported, so an unreadable template brings one report, not
  // two.
  if (!template.motherBoardComponentId || !isPlainObject(template.item)) {
    return reportUnreadable('temp', item, place)
  }
  if (reportsGaps) reportGaps(template, item, place.msgNo)
  // A template brings a tree, never code.
  for (const code of ['componentUrl', 'scriptJs', 'templatJs']) delete template[code]
  const { templateId } = template
  const planExtraInfo = toPlanInfo(plan)
  // The plan's id goes in as the service sent it, so a text "2" stays a text, while a content
  // item's `dpId` is made a number. Name and index are passed only with a template id: id 5 at
  // index 1 gives "template_5" and 2.
  const reportInfoObj = placementStat(
    { dpId: plan.plan_id, opId: place.positionId },
    { qvs_data: item.qvs_data },
    templateId && { comp_name: `template_${templateId}`, comp_idx: place.index + 1 },
  )
  return {
    id: createRecordId(),
    itemId: item.content_id,
    refreshFlag: readRecord(template.contentBaseData).refreshFlag ?? false,
    component_id: componentId,
    componentKey,
    data: { ...(template as TemplateData), reportInfoObj, planExtraInfo },
    planExtraInfo,
  }
}

/** An item that no plan has placed yet: a template, or else the fields below. */
export interface PreviewItem extends DpContentItem {
  component_info?: { component_id?: number | string }
  /** The base content, as JSON text like the other data. */
  static_conf_data?: string
  third_data?: string
  entity_group_details?: {
    tab_index?: number
    entity_details?: { item_id?: string; item_data?: string }[]
  }[]
}

/** The plan and the place that reports name for such an item. */
const PREVIEW_PLACEMENT = { pageId: '100000000109', dpId: 1111, opId: '1000000001090009' }

export function formatPreviewItem(item: PreviewItem): DpRecord | undefined {
  // Any text in `format_data` decides for the template: if it can't be read, the result is
  // undefined and the other fields are not tried. Gaps noted by the service are not reported here.
  if (item.format_data) {
    return parseTemplateItem(item, { pageId: '', positionId: '', index: 0, msgNo: '' }, false)
  }
  const contentBaseData = readRecord(item.static_conf_data)
  const { componentKey, tempCompId } = contentBaseData
  const componentId = Number(tempCompId || item.component_info?.component_id)
  // The groups become one flat list, so each product carries its group's `tab_index` inside its
  // JSON text, 0 where the group has none. It is spread last and wins over a `tab_index` in the
  // product's own data.
  const itemData = toRecords(item.entity_group_details).flatMap((group) =>
    toRecords(group.entity_details).map(({ item_id, item_data }) => ({
      product_data: JSON.stringify({ ...readRecord(item_data), tab_index: group.tab_index ?? 0 }),
      product_id: item_id,
    })),
  )
  // Unlike a placed record, this one has no `id` and no `refreshFlag`, and its `qvs_data` is made
  // here from the item's id.
  return {
    component_id: componentId,
    componentKey,
    data: {
      ...PREVIEW_PLACEMENT,
      contentBaseData,
      thirdData: readRecord(item.third_data),
      itemData,
      dpFeature: '',
      componentId,
      componentKey,
      qvsColumnData: { qvs_data: JSON.stringify({ item_id1: item.item_id }) },
      planExtraInfo: readRecord(item.plan_extra_info),
    },
  }
}
