// What people follow and hold. Each call answers what the server has sent, whatever its return code,
// and rejects without an answer, unless it says otherwise.
import { getFavorStatInfo } from '@/vrn-api/app/reports/bi-stat'
import { request, type RequestOptions } from '@/vrn-api/app/request'

const SERVICE =
  '/fbp/dp/v1/rivo.com.kelmora.quarn.fuapl.user.favorite.ao.facade.FuaplUserFavoriteAoService.'

export type Figure = string | number

export interface Answer {
  retcode?: Figure
  retmsg?: string
}

export const QUIET = { hideLoading: true }
const EDIT = { isEdit: true }

export const callFavourites =
  <Body extends object, Fields = object>(method: string, defaults?: RequestOptions) =>
  (body: Body, options?: RequestOptions) =>
    request<Answer & Fields>(SERVICE + method, body, { ignoreError: true, ...defaults, ...options })

interface ItemCodes {
  fund_code: string
  spid: string
}

/** A favourite is known by fund code and spid or, without a fund code, by union id and spid. */
export interface FavorItemRef extends ItemCodes {
  product_code: string
  union_id: string
}

export interface FavorListQuery {
  offset: number
  limit: number
  filter_condition?: { product_type: number[]; position_type?: number[] }
  /** 1 for indices and sectors. */
  type?: number
  /** By a column, or by a label. Order 1 descends, 2 ascends. */
  sort_info?:
    | { sort_option: Figure; sort_order: number }
    | { sort_order: number; sort_type: number; sort_label_id: Figure; sort_label_type?: number }
}

interface DisplayFlags {
  isNetBothDay?: boolean
  isShowEstPercent?: boolean
  isShowEstRate?: boolean
  isShowEstValue?: boolean
}

export interface FavorItem extends Partial<FavorItemRef>, DisplayFlags {
  issue?: Figure
  /** The name that people read. */
  partner_nickname?: string
  favor_category?: Figure
  create_time?: string
  index_code?: string
  index_market?: string
}

type Span = 'day1' | 'week1' | `month${1 | 3 | 6}` | `year${1 | 2 | 3 | 5}` | 'this_year' | 'setup'

/** In percent. */
export type RiseRates = Partial<Record<`${Span}_rise_rate`, Figure>>

/** Dates have eight digits, or are "--". */
export interface FavorEntry extends RiseRates, DisplayFlags {
  favor_item?: FavorItem
  /** The code or name of a category. */
  fund_label?: Figure
  net_value?: Figure
  /** Of the net value. */
  profit_date?: Figure
  estimate_date?: Figure
  /** A fraction for funds and holdings, but in percent for indices. */
  estimate_rate?: Figure
  estimate_value?: Figure
  /** In percent. */
  profit_after_add?: Figure
  rate_key?: string
  purpose?: Figure
  issue?: Figure
  is_smart_alarm?: boolean | Figure
  is_add_favor?: boolean | Figure
  alarm_type?: Figure
  self_defined_alarm?: unknown
  /** Of holdings, in cents. */
  estimate_profit?: Figure
  product_money?: Figure
}

export interface FavorList {
  favor_out_list?: FavorEntry[]
  offset?: Figure
  total_count?: Figure
  /** "1" on the last page of favourites. */
  is_end?: Figure
  /** "1" on the last page of holdings. */
  is_over?: Figure
  /** While the estimate system is out of service. */
  estimate_disaster_state?: boolean
  need_update_estimateval?: Figure
  query_date?: string
  today_estimate_date?: string
  lastday_estimate_date?: string
  /** Each is a spid, "_" and a fund code. */
  highlighted_funds?: string[]
  /** Of all holdings, in cents. */
  estimate_totalmoney?: Figure
}

export const queryFavorList = callFavourites<FavorListQuery, FavorList>('queryFavorList')
export const queryPositionList = callFavourites<FavorListQuery, FavorList>('queryPositionList')

export interface FundLabel {
  /** 1 is an icon, 2 a tip. */
  label_carrier?: Figure
  label_show_type?: Figure
  label_show_color?: Figure
  label_text?: string
}

export interface LabelEntry {
  base_item_one?: Partial<ItemCodes>
  base_item?: Partial<ItemCodes>
  fund_label_info_list?: FundLabel[]
}

export interface LabelQuery {
  item_list: ItemCodes[]
  is_position?: boolean
  hideLoading?: boolean
}

export interface LabelLists {
  fund_label_out_list?: LabelEntry[]
  /** Of indices. */
  label_out_list?: LabelEntry[]
}

export const queryFundLabelList = callFavourites<LabelQuery, LabelLists>(
  'queryFundLabelList',
  QUIET,
)
export const queryIndexLabelList = callFavourites<LabelQuery, LabelLists>(
  'queryIndexLabelList',
  QUIET,
)

export interface FavorAddition {
  favor_item_list: (ItemCodes | FavorItemRef)[]
  /** 1 for indices and sectors; none for funds. */
  type?: number
}

export const addFavorFund = (body: FavorAddition, options?: RequestOptions) =>
  callFavourites('addFavorFund', EDIT)({ ...body, stat_info: getFavorStatInfo() }, options)

export const cancelFavorFund = callFavourites<{
  favor_item_list?: FavorItemRef[]
  delete_all?: number
  type: number
}>('cancelFavorFund', EDIT)

/** `favor_change` goes between the other two. */
export interface FavorMove {
  favor_front?: ItemCodes
  favor_change: ItemCodes
  favor_back: ItemCodes
  update_type?: number
  type?: number
}

export const updateFavorFund = callFavourites<FavorMove>('updateFavorFund', EDIT)
export const updatePosition = callFavourites<FavorMove>('updatePosition', EDIT)

export const importPositionFavors = callFavourites<
  { type: number },
  { succ_num?: Figure; index_succ_num?: Figure; fail_favor_item?: unknown[] }
>('importPositionFavors', { ...QUIET, ...EDIT })

interface ShareListRequest {
  item_list: (FavorItemRef & { issue: Figure })[]
  yg_name: string
  yg_avatar: string
  is_all: boolean
  is_position: boolean
  type: number
}

export const genShareList = callFavourites<ShareListRequest, { share_id?: string }>('genShareList')

export interface RelatedIndexEntry extends RiseRates {
  index_code?: string
  /** The index's name. */
  partner_nickname?: string
  product_id?: string
  /** Not 0 when the related product is held. */
  position_type?: Figure
  /** The person's product that has led to the suggestion. */
  related_item?: FavorItem
  estimate_rate?: Figure
}

const queryRelated = callFavourites<
  { offset?: number; limit?: number },
  { is_topn?: boolean | Figure; related_index?: RelatedIndexEntry[] }
>('queryMyRelatedIndex')

/** Null without an answer. */
export const queryMyRelatedIndex = (body: Parameters<typeof queryRelated>[0]) =>
  queryRelated(body).catch(() => null)

export const GRAY_FILE = '/resources/vtools/my_chosen_fund_gray_utf8.json'

/** The products that every list shows last. */
export interface GrayFile {
  my_chosen_fund_gray?: { fundcode?: string; spid?: string }[]
}
