// A fund as the older placements carry it, made into the product that the others are.
import { asRecord } from '@/vrn-api/utils/records'
import { isNumeric } from '../../signed-rate'
import { readRecord } from '../../toufang/read-content'
import { getRate } from '../rates'
import { getBuyThresholdText } from '../texts'
import { buildFundChargeUrl } from './links'
import { rateKeyTexts } from './rate-keys'
import { splitList } from './tags'

type Figure = string | number

interface RatedFund {
  rate_key?: string
  profit_rate?: Figure
  str_profit_rate_type?: string
  tf_rate_key?: string
  tf_profit_rate?: Figure
}

/** One recommendation. What its placement says may stand on the item itself. */
interface ToufangItem extends ToufangContent {
  toufang_fund_info?: object
  recomm_type?: Figure
  tf_pic?: string
}

interface ToufangContent {
  jump_info?: { url?: string }
  v_content_extra_info?: { v_fund_position_state?: { position_state?: Figure }[] }[]
  /** JSON text. */
  display_common_data?: string
  tf_title?: string
}

/**
 * The index is the duration_type: 0 is redeemable at will, 2 counts months. A type outside the
 * list gets an empty text in buildToufangFundItem.
 */
const DURATION_UNITS = ['灵活申赎', '天', '个月', '年']

/** Percent as the millionths that products carry. */
const toMillionths = (percent: unknown) =>
  isNumeric(percent) ? Math.round(Number(percent) * 1000000) : ''

/** Operators may have set another rate than the fund's own. */
function chooseRate(fund: RatedFund) {
  // The operators' rate counts as set only with a key and a figure other than zero. Then a key
  // month3_rise_rate also brings its own text, 近3月涨跌幅; a key without a known text falls back to
  // the fund's.
  const hasOwn = fund.tf_rate_key && Number(fund.tf_profit_rate)
  const rate_key = fund.tf_rate_key || fund.rate_key
  return {
    isActFundData: !hasOwn,
    rate_key,
    profit_rate: fund.tf_profit_rate || fund.profit_rate,
    str_profit_rate_type:
      (hasOwn && rateKeyTexts[rate_key ?? '']) || fund.str_profit_rate_type || '',
  }
}

/**
 * The placement's texts, link and position state are read from content, which is the item itself
 * unless the caller passes another. The fund's figures come from toufang_fund_info in either case.
 */
export function buildToufangFundItem(item: ToufangItem, content: ToufangContent = item) {
  const fund = asRecord(item.toufang_fund_info)
  // The order of the names must match that of the array below, as the groups are told apart by
  // position alone.
  const [base, advice, falls, limits] = [
    fund.base_info_item,
    fund.recom_comm_instruction,
    fund.stDrawdownInfo,
    fund.stBuyLimitInfo,
  ].map(asRecord)
  const { fund_code, spid } = fund
  const rate = chooseRate(fund)
  const profit = Number(rate.profit_rate)
  // Later fields replace earlier ones, so the chosen rate has to follow the fund's fields to
  // override its profit_rate and rate_key. The purchase link is built from fund code and partner
  // only, and so leads to the usual charge page. The position state becomes fund_position_status,
  // whose bits getPersonTags reads; if any level of the nested lists is missing it is undefined,
  // which means no tags there.
  return {
    ...fund,
    ...rate,
    rate_color: profit >= 0 ? 'f-red' : 'f-green',
    rate_sign: profit > 0 ? '+' : '-',
    fmtRate: getRate({ ...fund, ...rate }),
    rate_text: rate.str_profit_rate_type,
    recommend_words: advice.recommend_words,
    recommendTags: splitList(advice.recommend_words),
    mark_tags: advice.labels,
    Fdetail_comment: advice.comments,
    turnBuyLowerLimit: getBuyThresholdText(limits.iBuyLimit),
    buy_lower_limit: limits.iFirstBuyLimit,
    duration: base.duration,
    duration_type: base.duration_type,
    durationText: DURATION_UNITS[base.duration_type] ?? '',
    sp_purpose: base.sp_purpose,
    ui_type: base.ui_type,
    profit_bits: base.profit_bits,
    sp_risk_type: base.iRiskLevel,
    suggested_holding: base.recommended_holding_time,
    setup_max_retreat: toMillionths(falls.sSinceEstabMaxDrawdown),
    year1_max_retreat: toMillionths(falls.s1YMaxDrawdown),
    buy_valid_flag: 1,
    buy_state: String(fund.iCanBuy ?? ''),
    union_id: fund.fof_id,
    cover_rate_text: fund.profit_range || fund.cover_rate_text,
    changeUrl: buildFundChargeUrl({ fund_code, spid }),
    fund_position_status:
      content.v_content_extra_info?.[0]?.v_fund_position_state?.[0]?.position_state,
    link: content.jump_info?.url,
    partner_nickname: content.tf_title || fund.title,
    displayCommonData: readRecord(content.display_common_data),
    recomm_type: item.recomm_type,
    tf_pic: item.tf_pic,
    recomItem: item,
  }
}
