// What the cards of one recommended product read from their placement.
import { safeStringify } from '@/vrn-api/utils/json'
import { plainFields } from '@/vrn-api/utils/records'
import { getFundUrl, type LinkedItem } from '@/vrn-services/model/fund/links'
import { isNumeric } from '@/vrn-services/model/signed-rate'
import {
  placementStat,
  productStat,
  reportInfoStat,
} from '@/vrn-services/model/toufang/placement-stat'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import type { PlacementData, StatFields } from '@/vrn-services/model/toufang/records'
import { findSkuNameAlias } from '../column-config'

type Figure = string | number

export interface Product extends LinkedItem {
  fund_brief_name?: string
  sku_name_alias?: string
  risk_level?: Figure
  /** In percent. */
  profit_rate?: Figure
  /** As it is shown, but without "+": "3.5%", or a range. */
  profit_rate_format?: string
  rate_key_val_unit?: Figure
  profit_rate_key_text?: string
  url?: string
  max_retreat_info?: { i_1year_max_retreat?: Figure }
  max_drawdown_Info?: { max_drawdown_desc?: string; max_drawdown_value?: Figure }
}

const NESTED_FIELDS = ['label_info', 'max_retreat_info', 'max_drawdown_Info']

/** From the JSON text of an item. */
export const readProduct = (text: unknown): Product => plainFields(readRecord(text), NESTED_FIELDS)

/** What operators can fill in for both cards. */
export interface FaceContent {
  title?: string
  recommandTip?: string
  btnText?: string
  jump_link?: string
  /** The product's own `url` wins over `jump_link`. */
  use_config_jump_link?: unknown
  user_name?: string
  user_avatar_src?: string
  user_tag_text?: string
  user_comments?: string
}

export interface UserComment {
  userName?: string
  avatarSrc?: string
  userTagText?: string
  userComments?: string
}

/** The cash product, which both cards can show in place of their item. */
export const MORVIT = { name: 'Morvit', riskLevel: 1, caption: '最高7日年化' }

/**
 * The alias wins only when findSkuNameAlias finds something in the placement's extraData and the
 * product has one. Otherwise the brief name stands, which may itself be undefined.
 */
export const getName = (product: Product, { extraData }: Partial<PlacementData>) =>
  (findSkuNameAlias(extraData) && product.sku_name_alias) || product.fund_brief_name

/**
 * The switch picks one address and ignores the other: when it is on and the product has no url,
 * jump_link is not tried. An empty pick falls through to the address that getFundUrl builds.
 */
export const getLink = (product: Product, content: FaceContent) =>
  (content.use_config_jump_link ? product.url : content.jump_link) || getFundUrl(product)

/**
 * The product's own wording comes first, but only with both its text and its value; a numeric
 * value of 0 counts as missing. Then the fall of one year is tried: 3.456 reads "近1年最大回撤3.46%".
 * Without either the result is empty text.
 */
export function getDrawdown({ max_drawdown_Info: own, max_retreat_info: year }: Product) {
  if (own?.max_drawdown_desc && own.max_drawdown_value) {
    return `${own.max_drawdown_desc}${own.max_drawdown_value}%`
  }
  const fall = year?.i_1year_max_retreat
  // The first test drops undefined, empty text and the number 0, so none of them is shown as a
  // drawdown of 0.00%.
  return fall && isNumeric(fall) ? `近1年最大回撤${Number(fall).toFixed(2)}%` : ''
}

/**
 * Fields that operators left empty stay undefined here, so a comment record is returned even when
 * there is nothing to show in it.
 */
export const getConfiguredComment = (content: FaceContent): UserComment => ({
  userName: content.user_name,
  avatarSrc: content.user_avatar_src,
  userTagText: content.user_tag_text,
  userComments: content.user_comments,
})

/**
 * Only three of the fields from productStat are taken over. The card's own fields are spread last,
 * so they can replace these three and tg_md.
 */
export function getStatConf(data: Partial<PlacementData>, product: Product, own: StatFields) {
  const { fu_cd, spid, pro_cd } = productStat(product)
  const fields = { fu_cd, spid, pro_cd, tg_md: 'tf', ...own }
  return safeStringify(placementStat(data, fields, data.qvsColumnData, reportInfoStat(data)))
}
