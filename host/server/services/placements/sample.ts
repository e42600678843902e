// What operators have placed, written as plain values. `wire.ts` makes the JSON texts of them.
import type { Occasion } from '../../../circumstances'

type Values = Record<string, unknown>

/** One plan. The panel lists it by its name, and a browser check keeps its pictures. */
export interface Sample {
  /** Unique, in kebab case. */
  name: string
  /** Unique; by custom the component id and two digits. Reports carry it as `tg_id`. */
  planId: number
  /** One record each. None for somebody who isn't to see the plan. */
  contents: Content[] | ((occasion: Occasion) => Content[])
  /** Where pages find it. Without any it has a position to itself, on a page that nobody opens. */
  places?: Place[]
  /** Not yet published at its places: it is found only by its plan id or an item id. */
  isDraft?: boolean
  /** By what the preview page is asked for it: its plan id, unless this says otherwise. */
  openedBy?: 'plan' | 'position' | 'item' | 'nothing'
  /** A text that comes later than the rest; the browser check waits for it. */
  lastText?: string
  rules?: Rules
}

export interface Place {
  page: string
  position: string
  /** Lower ones stand first in the position; 0 when left out. Equal ones keep the table's order. */
  rank?: number
}

/** How a plan is handed out. */
interface Rules {
  /** Served to a control group. */
  isBlankTest?: boolean
  /** Only the plan's own limit counts. */
  isRedPointCurtain?: boolean
  /** Exposures a day. */
  dailyLimit?: { position?: number; plan?: number }
  /** The products that the plan is filtered by, and whether each of them matched. */
  filters?: Record<string, boolean>
  /** The keys of the business rules that matched. */
  bizKeys?: string[]
  /** A placement when left out. */
  source?: 'placement' | 'recommendation' | 'both'
}

/** Its item id is the plan id and its number in the plan, as in "31201-1". */
export type Content = ComponentContent | TemplateContent

interface AnyContent {
  /** Report fields; `item_id1` and `tg_code` are there unless these say otherwise. */
  qvs?: Values
  /** Laid over the item as the queries send it: rare fields, and texts that are spoiled on purpose. */
  wire?: Values
}

/** Names the component that draws it. */
export interface ComponentContent extends AnyContent {
  componentId: number
  componentKey?: string
  /** What the component gets as `contentBaseData`. */
  base?: Values
  /** What it gets as `thirdData`. */
  third?: Values
  /** What it gets as `itemData`. */
  items?: SubItem[]
}

/** Brings its own tree of nodes. */
export interface TemplateContent extends AnyContent {
  /** The whole of `format_data`. */
  template: { motherBoardComponentId: number; item: object; [field: string]: unknown }
}

/** A product, a post or another thing that a component lists. */
export interface SubItem {
  id: string
  /** A text is sent as it stands: one that is spoiled on purpose. */
  data: Values | string
  qvs?: Values
}
