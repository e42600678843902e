import type { FaceContent, Product } from '../face/product'

type Figure = string | number

export const Layout = { cash: 1, blue: 2 }

/** What operators fill in for the card. */
export interface Content extends FaceContent {
  /** A `Layout`; without one the card is plain. */
  showType?: Figure
  /** Shows the cash product in place of the item. */
  showOverPlus?: unknown
  /** The line about the person's cash, with "$slmbalance$" and "$rateupper$". */
  slmInfo?: string
  /** Below this balance, in fen, a line that names it is left out. */
  slmLimitMoney?: Figure
  /** 1: `jifenText` says what the person's points are worth, with "$balance$" and "$deduct_money$". */
  isJifen?: Figure
  jifenText?: string
  is_no_show_retreat?: unknown
  /** 1: `desc` closes the card, and its part `descRed` is red. */
  showDesc?: Figure
  desc?: string
  descRed?: string
  /** 1: a comment by chance out of the pool, whose ids stand between "|". */
  comments_from?: unknown
  comments_ids_pool?: string
  /** 2: the festival's colours, and a tip with "${money}". */
  isFestivals2024?: unknown
  festivals2024_tips_a?: string
  festivals2024_tips_b?: string
}

export interface NewUserProduct extends Product {
  /** These two win over the operator's tip and cash line. */
  recommend?: string
  comment?: string
  /** Which kind of points can pay for it. */
  asset_key?: string
  /** JSON text of its tags. */
  label_info?: string
  /** In months. */
  recommended_holding_time?: Figure
}
