// What the servers have placed on a page, in the form that pages and columns read. "dp" and
// "toufang" both mean a placement: one plan's material at one position of a page.

/** What operators have filled in. Only the component that draws it knows its fields. */
export type Material = Record<string, any>

export type StatFields = Record<string, unknown>

export interface DpPlanExtraInfo {
  /** A row of "0" and "1"; see `hasControlFlag`. */
  controlFlag?: string
  planCode?: string
  planFilterResults?: PlanFilterResult[]
  planLimitValue?: string
  positionLimitValue?: string
  planLimitId?: string
  bizRuleMatchKeys?: string[]
}

interface PlanFilterResult {
  filter_key?: string
  /** 1: the plan is meant for this key. */
  filter_flag?: number | string
}

/** A product, or another entry of a placement. */
export interface PlacementItem {
  product_id?: string
  /** JSON text. */
  product_data?: string
  qvs_data?: string
}

export interface ExtraEntry {
  key?: string
  value?: unknown
}

/** The `toufangData` of a column or window that has a component of its own. */
export interface PlacementData {
  pageId: string
  /** The plan. */
  dpId: number
  /** The position. */
  opId: string
  componentId: number
  componentKey?: string
  contentBaseData: Material
  /** Data sets that the servers have looked up for it, by their keys. */
  thirdData: Material
  itemData: PlacementItem[]
  /** Switches of the plan, when it has any. */
  extraData?: ExtraEntry[]
  dpFeature?: string
  isBi?: number | string
  /** For every report of the column. */
  qvsColumnData: StatFields
  /** The user is in the plan's control group. */
  isBlankTest?: boolean
  reportInfo?: StatFields | string
  planExtraInfo?: DpPlanExtraInfo
  /** When the home page has asked for it, by the device's clock. */
  askedAt?: number

  // Only at a position that holds a single record. A blank has no `el`, but a report.
  el?: string
  dataStat?: string
  dataStatConf?: StatFields | ''
  testReport?: boolean
}

/** The `toufangData` of a column that the servers describe as a tree of nodes. */
export interface TemplateData extends Material {
  motherBoardComponentId: number
  templateId?: number | string
  /** The tree. */
  item: Material
  /** For every report of the column. */
  reportInfoObj: StatFields
  planExtraInfo?: DpPlanExtraInfo
}

interface RecordOf<Data> {
  /** New with every answer. An item that is previewed on its own has none. */
  id?: string
  itemId?: string
  refreshFlag?: unknown
  /** Names the component that draws it. */
  component_id: number
  componentKey?: string
  data: Data
  planExtraInfo?: DpPlanExtraInfo
}

export interface PlacementRecord extends RecordOf<PlacementData> {
  componentInfo?: { componentId: number; componentKey?: string }

  // Only at a position that holds a single record.
  dpId?: number
  dpPage?: string
  dpPosition?: string
  componentId?: number
  el?: string
  dataStat?: string
  dataStatConf?: StatFields
}

export type TemplateRecord = RecordOf<TemplateData>

export type DpRecord = PlacementRecord | TemplateRecord

/** Whether a position holds one record or a list depends on its page: read it with `asList`. */
export type DpEntry = DpRecord | DpRecord[]

/** By position id. Who asks for keyed or combined positions names the `Entry` that they have. */
export type DpMap<Entry = DpEntry> = Record<string, Entry | undefined>

/** What a control group gets: 36 at a position that holds a single record, else 428. */
export const isBlankId = (componentId?: number | string) => [36, 428].includes(Number(componentId))

export function asList<T>(entry: T | T[] | null | undefined): T[] {
  if (Array.isArray(entry)) return entry
  return entry ? [entry] : []
}
