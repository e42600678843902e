// The whole record of one fund, with all that a card may show of it.
import { fetchServerTime } from '@/vrn-api/app/server-time'
import { fromMillionths } from '@/vrn-api/utils/amounts'
import { decodeOrKeep } from '@/vrn-api/utils/query'
import { isNumeric } from '../../signed-rate'
import { readRecord } from '../../toufang/read-content'
import type { HeldItem } from '../holding-links'
import { getItemRateColorClass, getRate, type RatedItem } from '../rates'
import { getBuyThresholdText, getItemRiskText, getPeriodUnitText, type TermItem } from '../texts'
import { toFall, type MaxRetreat } from './drawdown'
import { getHoldingPieces, getSuggestedHoldingParts } from './holding'
import {
  buildFundAssetUrl,
  buildFundChargeUrl,
  buildFundDetailUrl,
  type FundLinkOptions,
} from './links'
import { getRateKeyText, type KeyedItem } from './rate-keys'
import { getBuyState, getSaleStamp, isRaised, type SoldItem } from './sale'
import {
  buildMarkTags,
  getCommonTags,
  getFundAllTags,
  getPersonTags,
  splitList,
  type TaggedItem,
} from './tags'

type Figure = string | number

/** What the list wants that shows the item. */
interface FundListOptions extends FundLinkOptions {
  rate_key?: string
  /** The fund that carries the balance-plus feature. */
  balance_plus_fund_code?: string
  balance_plus_spid?: string
  /** 1: none carries it. */
  hlk_union?: Figure
}

/**
 * Codes such as `ui_type` come as numbers or as text, so they are compared only after `Number` or
 * `String`.
 */
interface FundInput extends HeldItem, TaggedItem, TermItem, KeyedItem, RatedItem, SoldItem {
  /** Encoded JSON text: further fields, for those that the item lacks. */
  ui_data?: string
  fund_position_status?: Figure
  remind_related_id?: string
  unified_duration?: Figure
  recommended_holding_time?: Figure
  buy_lower_limit?: Figure
  can_buy?: unknown
  labelFundRecomWords?: string
  labelFundComment?: string
  Fdetail_comment?: string
  /** In millionths of a percent. */
  year1_max_retreat?: Figure
  setup_max_retreat?: Figure
  /**
   * Already in percent. When present it replaces both figures above, even one that it lacks
   * itself.
   */
  max_retreat_info?: MaxRetreat
  max_retreat_val?: string
  max_retreat_desc?: string
  y3_1y_profit_probability?: Figure
  y3_6m_profit_probability?: Figure
  y5_1y_profit_probability?: Figure
}

const DAYS: Record<string, number | undefined> = { 2: 30, 3: 365 }

/**
 * A unit other than 2 or 3 counts as days, so a `duration` of 3 is 90 days with unit 2 and 3 days
 * without a unit. No length gives 0.
 */
const getDurationDays = ({ duration, duration_type }: TermItem) =>
  (Number(duration) || 0) * (DAYS[String(duration_type)] ?? 1)

const CASH_TYPE = 13
/**
 * For preformatted items with a `duration`, where `unified_duration` is the unit and not a number
 * of days. A year is 360 days here, not 365 as above.
 */
const REMIND_DAYS: Record<string, number | undefined> = { 1: 1, 2: 30, 3: 360 }

/** Names the reminder by how long the product is held. */
function getRemindRelatedId(item: FundInput, isPreformatted: boolean) {
  if (Number(item.ui_type) === CASH_TYPE) return '1005'
  const length = Number(item.unified_duration || 0)
  const unit = isPreformatted && item.duration ? REMIND_DAYS[length] : undefined
  if (unit) return String(Number(item.duration) * unit)
  // The first limit that is not exceeded counts: 90 days give '1001', 91 give '1002'. Beyond 360,
  // or for what is no number, `findIndex` returns -1 and the name is '1004'.
  const step = [30, 90, 180, 360].findIndex((days) => length <= days)
  return String(1000 + (step < 0 ? 4 : step))
}

/**
 * An empty `buy_state` becomes 0 and so is not buyable.
 */
const BUYABLE_STATES = [1, 2, 3, 5]

/**
 * Without the check of `fund_code`, an item without code and spid would match options that name no
 * fund, as undefined equals undefined.
 */
const isBalancePlus = (item: FundInput, options: FundListOptions) =>
  Number(options.hlk_union) !== 1 &&
  Boolean(item.fund_code) &&
  options.balance_plus_fund_code === item.fund_code &&
  options.balance_plus_spid === item.spid

/** Sold together with an insurance. */
const INSURED_FUND = { code: '9000128', spid: '1509104161' }

/**
 * False for other funds, and spreading false adds no field.
 */
const getCoverText = ({ fund_code, spid, profit_rate }: FundInput) =>
  fund_code === INSURED_FUND.code &&
  spid === INSURED_FUND.spid && { cover_rate_text: `${fromMillionths(profit_rate, 2)}%+送意外险` }

/**
 * Cuts off the decimals and does not round, so 93.7 becomes '93'.
 */
const toProbability = (value?: Figure) => (isNumeric(value) ? String(parseInt(`${value}`, 10)) : '')

function describeRetreat(item: FundInput, isPreformatted: boolean) {
  const { max_retreat_info: info, rate_key } = item
  const toShown = (value?: Figure) => (isNumeric(value) ? fromMillionths(value, 2) : '')
  const year1 = info ? toFall(info.i_1year_max_retreat) : toShown(item.year1_max_retreat)
  const setup = info ? toFall(info.i_setup_max_retreat) : toShown(item.setup_max_retreat)
  // A rate under another key has no drawdown to show and gets the empty text.
  const byKey: Record<string, string | undefined> = {
    setup_annual_profit: setup,
    setup_rise_rate: setup,
    year1_rise_rate: year1,
  }
  const hasYearRate = ['setup_annual_profit', 'year1_rise_rate'].includes(rate_key ?? '')
  // A preformatted item keeps its own figure, and takes the period from its description: 近3年最大回撤
  // becomes 近3年. Without a description the rate key decides the period.
  return {
    year1_max_retreat_show: year1,
    setup_max_retreat_show: setup,
    show_max_retreat: hasYearRate ? (item.year1_max_retreat ?? '') : '',
    show_max_retreat_show: isPreformatted ? item.max_retreat_val : (byKey[rate_key ?? ''] ?? ''),
    show_max_retreat_text_show:
      (isPreformatted && item.max_retreat_desc?.replace('最大回撤', '')) ||
      (rate_key === 'year1_rise_rate' ? '近1年' : '成立以来'),
  }
}

/**
 * Takes the finished item, since the personal tags link to its `assetDomainUrl` and the marks
 * depend on `is_plus`. `comm_tags` becomes a list, so the text it came as is kept in
 * `comm_tags_origin`.
 */
function describeTags(item: FundInput) {
  const { tags: markTags, netTag, isVipProdcut } = buildMarkTags(item)
  const tags = getCommonTags(item)
  return {
    comm_tags_origin: item.comm_tags,
    comm_tags: tags,
    tags,
    fund_all_tags: getFundAllTags(item),
    personFundTags: getPersonTags(item),
    markTags,
    netTag,
    isVipProdcut,
  }
}

/** An item that a service has formatted already keeps some of that service's own fields. */
export async function formatFundItem<Input extends FundInput>(
  input: Input,
  options: FundListOptions = {},
  isPreformatted = false,
) {
  // One moment of the server's clock serves both the state and the stamp, so both judge the sale
  // by the same time.
  const { SERVER_TIME_STR: now } = await fetchServerTime()
  const uiData = readRecord(decodeOrKeep(input.ui_data))
  // The item's own fields come last and win, even when they are empty: with `fund_code` X in
  // `ui_data` and F in the item, F stays. Copying also leaves the input unchanged.
  const source = { ...uiData, ...input }
  const days = getDurationDays(source)
  // Computed fields come after the copied ones, so a `buy_state` that came with the data is
  // replaced. Rate, stamp and tags below read this object, not `source`.
  const item = {
    ...source,
    ...(input.ui_data && { ui_data_json: uiData }),
    url: buildFundDetailUrl(source, options),
    chargeUrl: buildFundChargeUrl(source, options),
    ...buildFundAssetUrl(source),
    days,
    investDdays: days,
    is_plus: Number(isBalancePlus(source, options)),
    is_muji: Number(isRaised(source)),
    buy_state: getBuyState(source, now),
  }
  // Has to be a text in the end, '--' if need be, because the colour class is worked out from it
  // alone.
  const rate = getRate(item, options, isPreformatted) || '--'
  const fundRiskName = getItemRiskText(item)
  const stamp = getSaleStamp(item, now)
  // Later entries overwrite earlier ones, so `...item` has to stay first; otherwise the raw
  // `comm_tags` and `labelFundRecomWords` would replace the lists made from them.
  return {
    ...item,
    ...(isPreformatted && { partner_nickname: item.fund_brief_name }),
    Fsuggested_holding_text: getSuggestedHoldingParts(item.recommended_holding_time),
    isCanBuy: isPreformatted ? item.can_buy : BUYABLE_STATES.includes(Number(item.buy_state)),
    rate,
    rateShowText: getRateKeyText(item, options),
    rateClass: getItemRateColorClass({ rate }),
    bigTag: getHoldingPieces(item).join(''),
    ...describeTags(item),
    fundRiskName,
    buy_lower_limit_show: getBuyThresholdText(item.buy_lower_limit),
    riskAndUiTypeTags: [item.ui_type_name, fundRiskName],
    remind_related_id: item.remind_related_id || getRemindRelatedId(item, isPreformatted),
    stampText: stamp.text,
    stampClass: stamp.class,
    ...getCoverText(item),
    labelFundRecomWords: splitList(item.labelFundRecomWords, ';'),
    ...(Number(item.duration) > 0 && {
      duration_type_text: getPeriodUnitText(item.duration_type),
      duration_text: Number(item.duration),
    }),
    labelFundComment: item.labelFundComment || item.Fdetail_comment || '',
    ...describeRetreat(item, isPreformatted),
    y3_1y_profit_probability_show: toProbability(item.y3_1y_profit_probability),
    y3_6m_profit_probability_show: toProbability(item.y3_6m_profit_probability),
    y5_1y_profit_probability_show: toProbability(item.y5_1y_profit_probability),
  }
}
