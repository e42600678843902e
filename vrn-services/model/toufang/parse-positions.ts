// From an answer to the map of its positions.
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { toRecords } from '@/vrn-api/utils/records'
import type { DpPosition, DpQueryResponse } from '../../request/service-furecom'
import { parseContentItem, parseTemplateItem, toSingleForm } from './parse-item'
import { placementStat } from './placement-stat'
import { asList, type DpEntry, type DpMap, type DpPlanExtraInfo, type DpRecord } from './records'

/** Lists of position ids that are not read in the usual way. */
export interface DpParseOptions {
  /** By product, the first record that is meant for it. */
  assetPos?: string[]
  /** By business key, the first record whose rules match it; with `bizRuleArray` all of them. */
  bizPos?: string[]
  bizRuleArray?: boolean
  /** A list of what the position holds each time that the answer names it. */
  combinePos?: string[]
  /** Nothing draws a blank there, so it counts as seen when it arrives. */
  autoBlankReportPos?: string[]
}

export interface DpParseFlags {
  /** Every position holds its first record alone. */
  forceTranSingle?: boolean
}

/** On these pages the older positions hold one record; on all others every position holds a list. */
const SINGLE_RECORD_POSITIONS: Record<string, { below: number; except: number[] } | undefined> = {
  100000000102: {
    below: 1000000001020244,
    except: [1000000001020233, 1000000001020213, 1000000001020235],
  },
  100000000122: { below: 1000000001220130, except: [1000000001220120, 1000000001220142] },
  100000000101: { below: 1000000001010136, except: [1000000001010141, 1000000001010143] },
  100000000113: { below: 1000000001130040, except: [1000000001130005] },
}

function holdsSingleRecord(pageId: string, position: number) {
  const page = SINGLE_RECORD_POSITIONS[pageId]
  return Boolean(page && position < page.below && !page.except.includes(position))
}

const BLANK_ID = 428

function parsePositionItems(
  { dp_position: positionId, content_list }: DpPosition,
  { dp_page: pageId = '', msg_no: msgNo = '' }: DpQueryResponse,
  { assetPos, bizPos, autoBlankReportPos }: DpParseOptions,
  { forceTranSingle }: DpParseFlags,
): DpEntry | undefined {
  if (!content_list) return
  const isSingle = forceTranSingle || holdsSingleRecord(pageId, Number(positionId))
  const records = toRecords(content_list).flatMap((item, index): DpRecord | [] => {
    const place = { pageId, positionId, index, msgNo }
    if (item.format_data) return parseTemplateItem(item, place) ?? []
    const record = parseContentItem(item, place)
    if (!record) return []
    const { data } = record
    if (Number(data.componentId) === BLANK_ID && autoBlankReportPos?.includes(positionId)) {
      clickQvs('fprom.blank.data', placementStat(data, { evt: 'brow' }, data.qvsColumnData))
    }
    return isSingle ? toSingleForm(record) : record
  })
  return isSingle && !assetPos && !bizPos ? records[0] : records
}

const ruleKeys = ({ data }: DpRecord) => asList(data.planExtraInfo?.bizRuleMatchKeys)
const filterResults = ({ planExtraInfo }: DpRecord) => toRecords(planExtraInfo?.planFilterResults)

function assetKeys(record: DpRecord) {
  const results = filterResults(record)
  if (!results.length) return ruleKeys(record)
  return results.filter((result) => Number(result.filter_flag) === 1).map((hit) => hit.filter_key)
}

function ruleOrFilterKeys(record: DpRecord) {
  const keys = ruleKeys(record)
  return keys.length ? keys : filterResults(record).map((result) => result.filter_key)
}

/** `before` is what the position held when the answer last named it. */
function byKey(
  before: object | undefined,
  records: DpRecord[],
  keysOf: (record: DpRecord) => (string | undefined)[],
  keepsAll = false,
) {
  const groups = new Map(
    Object.entries(before ?? {}).map(([key, held]) => [key, asList<DpRecord>(held)]),
  )
  for (const record of records) {
    for (const key of keysOf(record)) if (key) groups.set(key, [...(groups.get(key) ?? []), record])
  }
  return Object.fromEntries([...groups].map(([key, all]) => [key, keepsAll ? all : all[0]]))
}

type Planned = { planExtraInfo?: DpPlanExtraInfo } | null

const planCodesOf = (entry: Planned | Planned[]) =>
  asList(entry).flatMap((record) => record?.planExtraInfo?.planCode ?? [])

/** Tells which plans have arrived. A single record counts twice, as itself and as its `data`. */
function reportPlanCodes(entries: object[], trace_id?: string) {
  if (!entries.length) return
  const codes = entries
    .flatMap((entry) => (Array.isArray(entry) ? [entry] : [entry, ...Object.values(entry)]))
    .flatMap(planCodesOf)
  clickQvs('public.tf.front_get_data', { evt: 'brow', v1: codes.join(), trace_id })
}

/** Items that can't be read are reported and left out. */
export function parsePositionList<Entry = DpEntry>(
  answer: DpQueryResponse,
  options: DpParseOptions = {},
  flags: DpParseFlags = {},
): DpMap<Entry> {
  const { assetPos, bizPos, bizRuleArray, combinePos } = options
  const entries = new Map<string, object>()

  function arrange(id: string, found: DpEntry) {
    const before = entries.get(id)
    if (assetPos?.includes(id)) return byKey(before, asList(found), assetKeys)
    if (bizPos?.includes(id)) {
      return byKey(before, asList(found), bizRuleArray ? ruleOrFilterKeys : ruleKeys, bizRuleArray)
    }
    return combinePos?.includes(id) ? [...asList(before), found] : found
  }

  for (const position of toRecords(answer.position_list)) {
    const found = parsePositionItems(position, answer, options, flags)
    if (found) entries.set(position.dp_position, arrange(position.dp_position, found))
  }
  reportPlanCodes([...entries.values()], answer.trace_id)
  return Object.fromEntries(entries) as DpMap<Entry>
}
