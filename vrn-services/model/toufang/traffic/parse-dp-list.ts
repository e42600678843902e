/*
 * Turns the flat list of an answer or static file into a map from position to record. An entry
 * that embeds an older plan yields that plan as it is; otherwise its JSON fields are read into one
 * data shape, made a single record, and given its template when it names one. Entries that can be
 * drawn neither way are left out. parseDpList then settles what happens when several records share
 * a position.
 */
import { parseJSON } from '@/vrn-api/utils/json'
import { isPlainObject, toRecords } from '@/vrn-api/utils/records'
import type { DpListEntry, DpListProduct, DpListResponse } from '../../../request/dp-list-query'
import { toSingleForm } from '../parse-item'
import type { DpParseOptions } from '../parse-positions'
import { placementStat } from '../placement-stat'
import { isBlankTest, readRecord } from '../read-content'
import type { DpMap, DpRecord, PlacementData, PlacementRecord } from '../records'
import { readTemplate } from './template'

/** Under whose name it is reported that people have seen a blank there. */
const BLANK_REPORTERS: Record<string, string | undefined> = {
  1000000001900001: 'index_newuser_index',
  1000000001220008: 'index_newuser_index',
}

/**
 * A top-level dp_list wins even when it is empty, since ?? moves on to data only for null or
 * undefined.
 */
export const listOf = ({ dp_list, data }: DpListResponse) => toRecords(dp_list ?? data?.dp_list)

const isFilter = ({ filter_flag }: DpListProduct) => filter_flag === 1

/** For each product that a placement is filtered by, its record. */
const byProduct = (entry: DpListEntry, record: DpRecord) =>
  Object.fromEntries(
    toRecords(entry.item_data)
      .filter(isFilter)
      .map(({ product_id }) => [product_id, record]),
  )

/**
 * tempCompId in the content outranks the entry's own component_id: 101 with a tempCompId of "36"
 * gives 36. Products flagged as filters are kept out of itemData, because byProduct uses them as
 * keys and not as goods to show.
 */
function toData(entry: DpListEntry): PlacementData {
  const contentBaseData = readRecord(entry.content_base_data)
  return {
    pageId: entry.dp_page ?? '',
    dpId: entry.dp_id ?? 0,
    opId: entry.dp_position ?? '',
    componentId: Number(contentBaseData.tempCompId || entry.component_id),
    contentBaseData,
    thirdData: readRecord(entry.third_data),
    itemData: toRecords(entry.item_data).filter((product) => !isFilter(product)),
    reportInfo: readRecord(entry.report_info),
    extraData: toRecords(parseJSON(entry.extra_data)),
    dpFeature: entry.dp_feature,
    isBi: entry.is_bi,
    isBlankTest: isBlankTest(entry.control_flag),
    qvsColumnData: { tg_md: 'tf', qvs_data: entry.qvs_data ?? '' },
  }
}

function parseDpListItem(entry: DpListEntry, index: number): DpRecord | undefined {
  const [oldest] = toRecords(entry.item_data)
  // Number() accepts the version as 1 or "1". This check stands before the one for component_id,
  // so an older plan needs no component id.
  if (Number(oldest?.data_version) === 1 && oldest.product_data_old) {
    const plan = parseJSON(oldest.product_data_old)
    return isPlainObject(plan) ? (plan as DpRecord) : undefined
  }
  if (!entry.component_id) return

  const data = toData(entry)
  const { componentId, opId, qvsColumnData, reportInfo: report_info } = data
  const record = { component_id: componentId, componentInfo: { componentId }, data }
  const placed = toSingleForm(record, BLANK_REPORTERS[opId] ?? '')
  if (!entry.format_data) return placed

  const qvs = { ...qvsColumnData, ...(entry.trace_data && { qvs_data: entry.trace_data }) }
  // The index is zero-based and counts skipped entries too, so a template's reported place is its
  // place in the answer.
  const template = readTemplate(entry, index, placementStat(data, qvs, { report_info }))
  if (!template) return placed
  const frameId = template.motherBoardComponentId
  return { ...placed, component_id: frameId, componentId: frameId, data: template }
}

/** By position the last of its records; a combined position has them all. */
export function parseDpList<Entry = PlacementRecord>(
  answer: DpListResponse,
  { combinePos, assetPos }: Pick<DpParseOptions, 'combinePos' | 'assetPos'> = {},
): DpMap<Entry> {
  const entries: DpMap<any> = {}
  for (const [index, entry] of listOf(answer).entries()) {
    const id = entry.dp_position ?? ''
    const record = parseDpListItem({ ...entry, dp_page: answer.dp_page }, index)
    if (!record) continue
    // Who wins a shared position differs by branch. A combined position appends in order. An asset
    // position spreads the earlier entries last, so the first record for a product stays.
    // Elsewhere a later record overwrites the earlier one.
    if (combinePos?.includes(id)) entries[id] = [...(entries[id] ?? []), record]
    else if (assetPos?.includes(id)) entries[id] = { ...byProduct(entry, record), ...entries[id] }
    else entries[id] = record
  }
  return entries
}
