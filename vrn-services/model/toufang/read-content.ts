// Knows neither app nor framework: bundles with a shell of their own read their placements with it.
import { parseJSON } from '@/vrn-api/utils/json'
import { asRecord, toRecords } from '@/vrn-api/utils/records'
import type { Material, PlacementItem } from './records'

/** One item of a position as the service sends it. Its payloads are JSON texts, some two deep. */
export interface DpContentItem {
  content_id?: string
  item_id?: string
  /** What kind of thing it is, such as "asset" for products. */
  content_type?: string
  qvs_data?: string
  /** For a component: `componentId`, `componentKey`, `contentBaseData`, `thirdData`. */
  content_data?: string
  /** In its place, a template: a column that is described as a tree of nodes. */
  format_data?: string
  plan_extra_info?: string
  extra_data?: string
  sub_contents?: Pick<DpContentItem, 'content_id' | 'content_type' | 'content_data' | 'qvs_data'>[]
}

type JsonReader = (text: unknown) => unknown

/** A field that is absent, empty or unreadable counts as an empty record. */
export const readRecord = (text: unknown, parse: JsonReader = parseJSON): Material =>
  asRecord(parse(text))

/** What operators have picked from their pool for an item: a post, a topic. `parse` reads that text. */
export const readMaterial = (item: PlacementItem | undefined, parse?: JsonReader) =>
  readRecord(readRecord(item?.product_data).materialContent, parse)

/** A plan's control flags are a row of "0" and "1", counted from 1. */
export const hasControlFlag = (flags: string | undefined, flag: number) =>
  String(flags ?? '')[flag - 1] === '1'

const BLANK_TEST_FLAG = 3

/** The user is in the plan's control group. */
export const isBlankTest = (flags: string | undefined) => hasControlFlag(flags, BLANK_TEST_FLAG)

/** Never fails: what an item lacks is empty, and whether it is of any use is the caller's to say. */
export function readContent(item: DpContentItem, { parse = parseJSON as JsonReader } = {}) {
  const read = (text: unknown) => readRecord(text, parse)
  const content = read(item.content_data)
  const template = item.format_data ? read(item.format_data) : undefined
  const baseData = read(content.contentBaseData)
  const plan = read(item.plan_extra_info)
  // Operators may hand a material to another component than the one it was made for.
  const ownId = Number(baseData.tempCompId) || content.componentId
  return {
    content,
    template,
    baseData,
    thirdData: read(content.thirdData),
    /** A list of switches for some components, a record for others. */
    extraData: parse(item.extra_data),
    plan,
    componentId: (template?.motherBoardComponentId || ownId) as number,
    componentKey: (template?.componentKey || baseData.componentKey || content.componentKey) as
      string | undefined,
    isBlankTest: isBlankTest(plan.control_flag),
    itemData: toRecords(item.sub_contents).map(
      ({ content_data, content_id, qvs_data }): PlacementItem => ({
        product_data: content_data,
        product_id: content_id,
        qvs_data,
      }),
    ),
  }
}
