// Plans that are older than the present form. They stand at short position ids, such as 504.
import { getByPath } from '@/vrn-api/utils/records'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import type { Material, StatFields } from '@/vrn-services/model/toufang/records'

type Code = string | number

export interface LegacyFund extends Material {
  fund_code?: string
  spid?: string
  product_code?: string
  fof_id?: Code
  title?: string
  base_info_item?: { duration?: Code; duration_type?: Code }
  recom_comm_instruction?: {
    recommend_words?: string
    tag?: string
    last1?: string
    dis?: string
    recom_fund_type?: Code
    slm_main_push_recommend?: string
    slm_list_recommend?: string
  }
  recom_group?: { group_tag?: string; group_lname?: string }
  tf_rate_key?: string
  str_profit_rate_type?: string
}

export interface LegacyItem {
  page_id?: Code
  position_id?: Code
  /** Its own place within a combined position. */
  sub_id?: Code
  sub_position_map?: Record<string, LegacyItem>
  is_intelligent_recom?: number
  is_combination_position?: number
  toufang_fund_info?: LegacyFund
  /** JSON text: what operators have filled in. */
  display_common_data?: string
  display_tpl_id?: Code
  display_tpl_type?: Code
  jump_info?: { url?: string }
  title?: string
  tf_id?: Code
  tf_pic?: string
  tf_title?: string
  tf_sub_title?: string
  act_id?: Code
  content_type?: Code
  recomm_type?: Code
  v_content_extra_info?: {
    v_fund_position_state?: { position_state?: Code }[]
    v_profit_prob?: { type?: Code; prob?: Code }[]
    v_insur_process?: { state?: Code; process?: Code }[]
  }[]
  st_abtest_rsp?: { abtest_policy_id?: Code; report_info?: StatFields }
  st_quobel_rsp?: { report_info?: StatFields }
}

/** Of the experiment that the plan is part of. Policy 10000 is the one for everybody. */
export function experimentInfo({ st_abtest_rsp = {} }: LegacyItem, countsUsual = true) {
  const { abtest_policy_id: policy, report_info } = st_abtest_rsp
  return policy && (countsUsual || String(policy) !== '10000') ? report_info : undefined
}

/** Of the recommendation that has picked the plan. */
export function choiceInfo({ st_quobel_rsp }: LegacyItem) {
  const info = st_quobel_rsp?.report_info
  return info?.fpos_id ? info : undefined
}

/** Funds that move to another company lead to what people hold of them. */
export function getJumpLink(item: LegacyItem) {
  const { display_common_data, position_id, toufang_fund_info } = item
  const { fund_code, spid } = toufang_fund_info ?? {}
  const isMoving =
    [1, 2, 3].includes(Number(position_id)) &&
    fund_code &&
    getByPath(readRecord(display_common_data), 'transfer_data.transfer_fund_list')
  if (!isMoving) return item.jump_info?.url
  const page = `/mb/v4/fundassetv5/${fund_code}_${spid}.shtml`
  return `${page}?fund_code=${fund_code}&partner_id=${spid}`
}
