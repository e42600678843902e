/*
 * Builds the product record that the page's blocks draw from one older plan. The fund is formatted
 * first, and then the texts that operators wrote in the plan's JSON take precedence over the
 * fund's for rate, duration and tags. A plan picked by the servers changes the product type, the
 * review text and the reported plan id. The small readers above the main function each supply one
 * optional group of fields.
 */
import { formatFundItem } from '@/vrn-services/model/fund/item/format'
import { buildToufangFundItem } from '@/vrn-services/model/fund/item/toufang'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import type { Material } from '@/vrn-services/model/toufang/records'
import { getJumpLink, type LegacyItem } from './legacy-item'

/** Its yield is a range. */
const RANGE_PRODUCT = 3

/** For how long a product is held whose chance of a profit is told. */
const PROBABILITY_PERIODS = ['', '1个月', '3个月', '6个月', '1年', '2年', '3年']

/**
 * Accepts both the plain and the full-width tilde: "3%～5%" gives "3" and "5". Text without a tilde
 * gives a single piece, which is how a missing upper end is recognised.
 */
const splitRange = (text?: string) =>
  String(text ?? '')
    .replace(/%/g, '')
    .split(/[~～]/)

/**
 * Takes the first text that has an upper end, so a plain "4%" from operators gives way to the
 * fund's range. If neither is a range, both ends are undefined.
 */
function readEstimates(own?: string, ofFund?: string) {
  const [start, end] = [own, ofFund].map(splitRange).find(([, end]) => end) ?? []
  return { estimatesProfitStart: start, estimatesProfitEnd: end }
}

/**
 * Only the first entry of each list counts. Type 4 becomes "1年", and a type outside the table
 * gives an empty text. Progress is squeezed into the upper half of the scale: 31 becomes 50 + 15 =
 * 65, and unreadable progress becomes 50.
 */
function readExtraInfo({ v_content_extra_info }: LegacyItem, showsProcess: boolean) {
  const { v_profit_prob, v_insur_process } = v_content_extra_info?.[0] ?? {}
  const probability = v_profit_prob?.[0]
  const insurance = showsProcess ? v_insur_process?.[0] : undefined
  return {
    ...(probability && {
      profit_probability_time_text: PROBABILITY_PERIODS[Number(probability.type)] ?? '',
      profit_probability_time_show: probability.prob,
    }),
    ...(insurance && {
      process_state: insurance.state,
      process: 50 + Math.floor((Number(insurance.process) || 0) / 2),
    }),
  }
}

const MAIN_PLACES = [504, 510]

/** What is said for the product; a recommendation may have its own words for its place. */
function chooseReview(item: LegacyItem, common: Material, isChosen: boolean): string {
  const { recom_comm_instruction: words } = item.toufang_fund_info ?? {}
  const isMain = MAIN_PLACES.includes(Number(item.sub_id))
  // The recommendation's own words need both a chosen plan and a sub_id. A main place without its
  // special wording uses the list wording, and if that is missing too, the general texts below
  // apply.
  const chosen =
    isChosen && item.sub_id
      ? (isMain && words?.slm_main_push_recommend) || words?.slm_list_recommend
      : ''
  return chosen || common.advanced_recom_text || common.banner_tips || words?.recommend_words || ''
}

/** `chosen` is the plan that the servers have picked the item for, if they did. */
export async function shapeProductRecord(item: LegacyItem, chosen?: LegacyItem) {
  const fund = await formatFundItem<Material>(buildToufangFundItem(item))
  const common = readRecord(item.display_common_data)
  const { recom_comm_instruction: instruction, fund_type } = item.toufang_fund_info ?? {}
  // The recommendation's type counts only for a chosen plan. The result also replaces product_type
  // in the returned display_common_data, so both agree.
  const productType = (chosen && instruction?.recom_fund_type) || common.product_type
  const isRange = Number(productType) === RANGE_PRODUCT
  const tags = common.product_tag || common.banner_tips || fund.recommend_words
  // A fof_id replaces the fund code only where there is a fund code. position_id falls back to
  // sub_id, which lets nested plans without a position of their own be filed by the caller.
  return {
    name: fund.title,
    fundCode: fund.fund_code && (fund.fof_id || fund.fund_code),
    fof_id: fund.fof_id,
    issue: fund.issue || '',
    spid: fund.partner_id || fund.spid,
    productCode: fund.product_code,
    rate: common.cus_rate || fund.fmtRate,
    rateDesc: common.cus_rate_desc || fund.str_profit_rate_type,
    rateClass: fund.rate_color,
    duration: common.cus_duration || fund.duration,
    durationText: common.cus_duration_text || fund.durationText,
    duration_desc: common.cus_duration_desc,
    url: fund.url,
    iCanBuy: fund.iCanBuy,
    recomLink: getJumpLink(item),
    tf_pic: item.tf_pic,
    tf_id: chosen?.tf_id || item.tf_id,
    tf_title: item.tf_title,
    tf_sub_title: item.tf_sub_title,
    fund_type,
    attach: { content_type: item.content_type, st_abtest_rsp: item.st_abtest_rsp ?? {} },
    display_tpl_id: item.display_tpl_id,
    display_tpl_type: item.display_tpl_type,
    position_id: item.position_id || item.sub_id,
    display_common_data: { ...common, product_type: productType },
    toufang_fund_info: item.toufang_fund_info,
    is_combination_position: item.is_combination_position,
    sub_position_map: item.sub_position_map,
    isAddFav: common.add_fav,
    tagList: tags && String(tags).split('|'),
    ...(isRange && {
      ...readEstimates(common.cus_rate, fund.profit_range),
      cus_rate_desc: common.cus_rate_desc,
    }),
    cover_rate_text: fund.cover_rate_text?.replace(/%/g, ''),
    ...readExtraInfo(item, Number(common.show_process) === 1),
    reviews: chooseReview(item, common, Boolean(chosen)),
    tab_title: common.tab_title,
  }
}

export type NewUserProductRecord = Awaited<ReturnType<typeof shapeProductRecord>>
