/*
 * Turns plans in the older shape into records that carry product, modal and report data under the
 * same positions. Entries in the present form, and empty ones, pass through untouched. Each older
 * plan with a fund takes the next number of a counter shared by the whole call, which becomes its
 * place in the reports. Plans nested in a combined one are converted before it and can inherit its
 * report information. Modal options and report settings end up as JSON text, so a reader has to
 * parse them.
 */
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import { rateKeyTexts } from '@/vrn-services/model/fund/item/rate-keys'
import type {
  DpMap,
  Material,
  PlacementRecord,
  StatFields,
} from '@/vrn-services/model/toufang/records'
import {
  choiceInfo,
  experimentInfo,
  getJumpLink,
  type LegacyFund,
  type LegacyItem,
} from './legacy-item'
import { isPlaced, type Placements } from './records'

/** Activities of plans that don't name theirs. */
const ACTIVITIES: Record<string, number | undefined> = { 25111: 9214, 22060: 8667 }

/** Templates that describe a product by its tag, and so may have no fund. */
const TAG_TEMPLATES = [826, 827]

/**
 * The plan's own experiment wins if its policy isn't 10000. Next, a plan marked as recommended
 * uses its own recommendation, or else its experiment even under policy 10000. Then the parent is
 * asked, so an unmarked nested plan under policy 10000 reports its parent's information, while one
 * without a parent falls back to its own.
 */
function chooseReportInfo(item: LegacyItem, parent?: LegacyItem): StatFields | undefined {
  const isChosen = Number(item.is_intelligent_recom) === 1
  return (
    experimentInfo(item, false) ??
    (isChosen ? (choiceInfo(item) ?? experimentInfo(item)) : undefined) ??
    (parent ? (choiceInfo(parent) ?? experimentInfo(parent)) : experimentInfo(item))
  )
}

/**
 * The caller turns this into JSON, so an undefined report_info or act_id leaves no key. Plan 25111
 * without an act_id gets 9214 from the table above.
 */
const toStatConf = (item: LegacyItem, fund: LegacyFund, place: number, parent?: LegacyItem) => ({
  v1: place,
  type: place,
  tg_id: item.tf_id || '0000',
  tg_ch: 0,
  tg_type: item.content_type || '0',
  report_info: chooseReportInfo(item, parent),
  act_id: item.act_id || ACTIVITIES[String(item.tf_id)],
  ...(fund.fund_code && {
    fu_cd: fund.fund_code,
    spid: fund.spid,
    pro_cd: fund.product_code || '',
  }),
})

/**
 * The operators' caption for the rate beats the text of the rate key, which beats the fund's own.
 * byTag is 1 only for a tag template whose fund has neither a code nor a spid.
 */
function toProductInfo(item: LegacyItem, fund: LegacyFund, common: Material) {
  const { base_info_item: base = {}, recom_comm_instruction: words = {} } = fund
  const isByTag = TAG_TEMPLATES.includes(Number(item.display_tpl_id))
  return {
    iDuration: base.duration,
    iDurationType: base.duration_type,
    iFrontFundType: 0,
    iFundType: fund.fund_type,
    iProfitRateTypeDc: -1,
    lProfitRate: fund.profit_rate,
    tf_profit_rate: fund.tf_profit_rate,
    tf_rate_key: fund.tf_rate_key,
    sFundCode: fund.fund_code,
    sIssue: fund.issue,
    sProductCode: fund.product_code,
    sProfitRateType:
      common.rate_key_text ||
      rateKeyTexts[fund.tf_rate_key ?? ''] ||
      fund.str_profit_rate_type ||
      '',
    sShowProfitType: fund.profit_rate_type || fund.rate_key,
    sSpid: fund.spid,
    sSubDis: '',
    sTag: words.recommend_words || words.tag || '',
    sTitle: item.title || words.last1 || fund.title,
    sDis: words.dis,
    sRecommendWords: words.recommend_words,
    cover_rate_text: fund.cover_rate_text,
    rate_show_text: fund.rate_show_text,
    tfCommonData: common,
    tf_title: item.tf_title,
    tf_sub_title: item.tf_sub_title,
    tfTplId: item.display_tpl_id,
    v_content_extra_info: item.v_content_extra_info,
    newlyIssued: fund.newly_issued || 0,
    subscribe_end_time: fund.subscribe_end_time || '',
    subscribe_start_time: fund.subscribe_start_time || '',
    union_id: fund.fof_id,
    unionType: fund.union_type,
    unionSpecInfo: fund.union_spec_info,
    byTag: Number(isByTag && !fund.fund_code && !fund.spid),
  }
}

const toModalOptions = (item: LegacyItem, common: Material) => ({
  modalType: common.modal_type || item.display_tpl_id,
  mainTitle: item.tf_title || common.mainTitle || '',
  subTitle: item.tf_sub_title || common.subTitle || '',
  otherTips: common.modal_tips || '',
  modalBackground: item.tf_pic || common.modal_text || '',
  otherUrl: getJumpLink(item),
})

function reshape(item: LegacyItem, fund: LegacyFund, place: number, parent?: LegacyItem) {
  const common = readRecord(item.display_common_data)
  const { group_tag = '', group_lname = '' } = fund.recom_group ?? {}
  return {
    sGroupTag: group_tag,
    sGroupName: group_lname,
    sCustomInfo: common.custom_info || '',
    iPageInfo: item.page_id,
    iPagePos: item.position_id,
    iRecomType: item.recomm_type,
    sLinkUrl: getJumpLink(item),
    sImageUrl: item.tf_pic,
    content_type: item.content_type,
    tfCommonData: common,
    is_intelligent_recom: item.is_intelligent_recom,
    stFundProductInfo: toProductInfo(item, fund, common),
    iRecomId: item.tf_id || '0000',
    sModalOptions: JSON.stringify(toModalOptions(item, common)),
    statConf: JSON.stringify(toStatConf(item, fund, place, parent)),
    tf_info: { ...item, tfCommonData: common },
  }
}

interface LegacyTfRecord extends ReturnType<typeof reshape> {
  /** What a combined plan has in it. */
  sub_position_map?: Record<string, LegacyTfRecord>
}

/** Brings older plans into one form, and leaves out those without a fund. */
export function reshapePlacementMap(placements: Placements) {
  let place = 0

  function reshapeItem(item: LegacyItem, parent?: LegacyItem): LegacyTfRecord | undefined {
    // Nested plans take their numbers first: with plan 1 and a combined plan 8 that holds 503,
    // plan 1 gets 1, 503 gets 2 and 8 gets 3. Having a parent stops the search, so only one level
    // of nesting is read.
    const within = Object.entries((!parent && item.sub_position_map) || {}).flatMap(
      ([position, each]) => {
        const reshaped = reshapeItem(each, item)
        return reshaped ? [[position, reshaped] as const] : []
      },
    )
    const { toufang_fund_info: fund } = item
    // No number is used up here, but nested plans have already taken theirs and are dropped with
    // this one.
    if (!fund) return
    const sub_position_map = within.length > 0 && { sub_position_map: Object.fromEntries(within) }
    return { ...reshape(item, fund, ++place, parent), ...sub_position_map }
  }

  // A plan without a fund keeps its key, with undefined as its value. Short ids are integer keys,
  // so they are visited and numbered in ascending order, not in the order they were added.
  const entries = Object.entries(placements).map(([position, entry]) => [
    position,
    !entry || isPlaced(entry) ? entry : reshapeItem(entry),
  ])
  return Object.fromEntries(entries) as DpMap<PlacementRecord & LegacyTfRecord>
}
