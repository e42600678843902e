// The toolbox's records. Their fields are spelled as the server spells them.
import type { Material } from '../toufang/records'

export const ToolKind = { WebPage: 1, MiniProgram: 2 } as const

export interface ToolItem {
  tool_id?: string
  tool_name?: string
  tool_desc?: string
  tool_seq?: number
  /** Of a mini program. */
  tool_app_id?: string
  /** The address of a web page, or the path within a mini program. */
  tool_url?: string
  tool_icon_url?: string
  tool_source?: number
  state?: number
  /** A `ToolKind`; tools of other kinds don't open. */
  continer_type?: number
  /** 1: the partner wants an authorization. */
  third_bind_flag?: number
}

interface ToolGroup {
  open_tool_second_name: string
  open_tool_list: ToolItem[]
}

/** One tab, and one card. */
export interface ToolCategory {
  open_tool_first_name: string
  open_tool_second_list: ToolGroup[]
}

export interface CatalogueAnswer {
  retcode?: string
  open_tool_first_list?: ToolCategory[]
}

export interface ToolTab {
  tool_type_id: number
  tool_type_name: string
  tool_type_seq: number
}

export interface BannerTool extends ToolItem {
  tool_swiper_url?: string
  /** "mp" for a mini program; all else is a web page. */
  jumpTpye?: string
}

/** What the toolbox reads of a placement. */
export interface BannerRecord {
  data?: Material
}

/** The host's storage, as the page reaches it. */
export interface ToolboxStorage {
  getItem(key: string): unknown
  setItem(key: string, value: unknown): void
}

/**
 * All that the screen shows; the page makes it reactive. Fields are replaced whole, since the
 * framework's previous generation sees no new key and no write to an index.
 */
export const createToolboxStore = () => ({
  miniProgramList: [] as ToolCategory[],
  tabs: [] as ToolTab[],
  /** The last one opened stands first. */
  latestUseMiniProgramList: [] as ToolItem[],
  latestSilerDataSource: [] as BannerTool[],
  chosenIndex: 0,
  /** From 0 to 1 as the head of the list scrolls away. */
  titleColorFactor: 0,
  /** From 0 to 1 once the tab bar sticks. */
  tabColorFactor: 0,
  showLoading: true,
})

export type ToolboxStore = ReturnType<typeof createToolboxStore>
