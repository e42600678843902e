// From the server's entries to the rows of the three tabs.
import { plainFields, toRecords } from '@/vrn-api/utils/records'
import type {
  FavorEntry,
  FavorItem,
  FavorItemRef,
  FavorList,
  Figure,
  RiseRates,
} from '../../request/favourites'
import { toMarketNumber } from '../market/links'
import {
  formatCreateDate,
  formatEstimateIncome,
  formatNetValue,
  getCategoryName,
  getProductType,
  getRiseClass,
  rateFields,
  toMonthDay,
  truncateRate,
  type RateFields,
  type RiseClass,
} from './formats'
import type { MarketDates } from './market-times'
import type { Tab } from './tabs'

const PERIODS = {
  day1RiseRate: 'day1_rise_rate',
  week1RiseRate: 'week1_rise_rate',
  month1RiseRate: 'month1_rise_rate',
  month3RiseRate: 'month3_rise_rate',
  month6RiseRate: 'month6_rise_rate',
  year1RiseRate: 'year1_rise_rate',
  year2RiseRate: 'year2_rise_rate',
  year3RiseRate: 'year3_rise_rate',
  year5RiseRate: 'year5_rise_rate',
  // Since New Year, not of one year.
  year1ProfitRate: 'this_year_rise_rate',
  setupRiseRate: 'setup_rise_rate',
} as const

type Period = keyof typeof PERIODS

/** Besides the periods: the day's estimate, and the change since the favourite was added. */
type RateName = Period | 'sDayRiseRate' | 'stockProfitRate'

export interface ShortTag {
  theme: 'pink' | 'green' | 'blue'
  labelTxt: string
}

export interface LongTag {
  /** The name of its icon. */
  tagClass: string
  labelTxt: string
}

export interface ChosenRow extends RateFields<RateName> {
  /** The product. Two rows may have the same. */
  key: string
  /** With the product code. */
  tagKey: string
  spid: string
  /** Of an index: the code that the quote service knows it by. */
  fundCode: string
  unionId: string
  productCode: string
  indexCode?: string
  market?: Figure
  issue?: Figure
  purpose?: Figure
  rateKey?: string
  category: string
  productName: string
  fundLabel?: Figure
  productType: ReturnType<typeof getProductType>
  /** The line under the name. */
  productTypeDesc: string
  createdDate: string
  isSmartAlarm?: boolean | Figure
  isAddFavor?: boolean | Figure

  netValue?: Figure
  netValueDesc: string
  netValueDate: string
  /** The net value of `netValueDue` has come. */
  isNetBothDay: boolean
  /** The day of the latest net values that were due when the row came, such as "12-24". */
  netValueDue: string

  sEstimationValue?: Figure
  netValueEstimate: Figure
  estimateDate: string
  /** The day on which the row came, in eight digits. What it says of its estimate holds for that day. */
  cameOn: string
  isShowEstPercent: boolean
  isShowEstValue: boolean
  isShowEstRate: boolean

  /** Of holdings. */
  productMoney?: Figure
  estimateIncome?: string
  sEstimateIncomeClass?: RiseClass

  shortTags: ShortTag[]
  longTags: LongTag[]
  /** What the host's chart view takes for the day's curve. */
  lineData?: string
  /** On the gray list. */
  isBlackz?: boolean
  /** For sharing. */
  selected: boolean
  rowClass: '' | 'high-light'

  fundTag: string
  dataLabel: string
  fundPositionStatus: string
  stockStatus: string
  stockStatusDesc: string
}

const text = (value: unknown) => String(value ?? '')

export const buildKey = (item: FavorItem) => text(item.fund_code || item.union_id) + text(item.spid)

const buildTagKey = (item: FavorItem) =>
  buildKey(item) + (item.fund_code ? text(item.product_code) : '')

type Codes = Partial<Pick<ChosenRow, 'fundCode' | 'spid' | 'productCode' | 'unionId'>>

export const toFavorItemRef = (row: Codes): FavorItemRef => ({
  fund_code: text(row.fundCode),
  spid: text(row.spid),
  product_code: text(row.productCode),
  union_id: text(row.unionId),
})

const readPeriods = (rates: RiseRates): RateFields<Period> =>
  Object.assign(
    {},
    ...Object.entries(PERIODS).map(([name, field]) => rateFields(name, rates[field])),
  )

export const estimateFlags = (percent: boolean, value: boolean, rate: boolean) => ({
  isShowEstPercent: percent,
  isShowEstValue: value,
  isShowEstRate: rate,
})

export const isOn = (day: string, date?: Figure) => day !== '' && text(date) === day

/** On a trading day only the day's own estimate is shown; on others the last value stays. */
export function flagsByDate(entry: FavorEntry, { isTradingDay, estimateDay }: MarketDates) {
  const isCurrent = isTradingDay && isOn(estimateDay, entry.estimate_date)
  return estimateFlags(isCurrent, isCurrent || !isTradingDay, isCurrent)
}

function toFundRow(entry: FavorEntry, dates: MarketDates): ChosenRow {
  const item = entry.favor_item ?? {}
  const fundCode = text(item.fund_code)
  return {
    key: buildKey(item),
    tagKey: buildTagKey(item),
    spid: text(item.spid),
    fundCode,
    unionId: text(item.union_id),
    productCode: text(item.product_code),
    indexCode: item.index_code,
    market: toMarketNumber(item.index_market) ?? '',
    issue: entry.issue,
    purpose: entry.purpose,
    rateKey: entry.rate_key,
    category: text(item.favor_category),
    productName: text(item.partner_nickname),
    fundLabel: entry.fund_label,
    productType: getProductType(entry.fund_label),
    productTypeDesc: getCategoryName(entry.fund_label, 2, fundCode),
    createdDate: formatCreateDate(item.create_time),
    isSmartAlarm: entry.is_smart_alarm,
    isAddFavor: entry.is_add_favor,

    netValue: entry.net_value,
    netValueDesc: formatNetValue(entry.net_value, fundCode),
    netValueDate: toMonthDay(entry.profit_date),
    isNetBothDay: Boolean(item.isNetBothDay) || isOn(dates.netValueDay, entry.profit_date),
    netValueDue: toMonthDay(dates.netValueDay),

    sEstimationValue: entry.estimate_value,
    netValueEstimate: 0,
    estimateDate: toMonthDay(entry.estimate_date),
    cameOn: dates.today,
    ...flagsByDate(entry, dates),

    ...rateFields('sDayRiseRate', entry.estimate_rate, 100),
    ...rateFields('stockProfitRate', entry.profit_after_add),
    ...readPeriods(entry),

    shortTags: [],
    longTags: [],
    selected: false,
    rowClass: '',
    fundTag: '',
    dataLabel: '',
    fundPositionStatus: '',
    stockStatus: 'unBuy',
    stockStatusDesc: '',
  }
}

type Particulars = (entry: FavorEntry, dates: MarketDates) => Partial<ChosenRow>

const ofIndex: Particulars = (entry) => ({
  productTypeDesc: text(entry.favor_item?.fund_code),
  ...rateFields('sDayRiseRate', entry.estimate_rate),
  ...rateFields('stockProfitRate', truncateRate(entry.profit_after_add)),
})

const ofHolding: Particulars = (entry, dates) => {
  const isNetBothDay = Boolean(entry.isNetBothDay) || isOn(dates.netValueDay, entry.profit_date)
  // With a current estimate beside a net value of another day than is due, the date can't decide.
  const isUndecided = flagsByDate(entry, dates).isShowEstRate && !isNetBothDay
  const flags = isOn(dates.estimateDay, entry.profit_date)
    ? estimateFlags(false, true, true)
    : estimateFlags(!!entry.isShowEstPercent, !!entry.isShowEstValue, !!entry.isShowEstRate)
  return {
    indexCode: undefined,
    market: undefined,
    issue: entry.favor_item?.issue,
    productMoney: entry.product_money,
    estimateIncome: formatEstimateIncome(entry.estimate_profit),
    sEstimateIncomeClass: getRiseClass(entry.estimate_profit),
    isNetBothDay,
    ...(isUndecided && flags),
  }
}

/** What a tab's rows have beyond those of funds, or in their place. */
const PARTICULARS: Partial<Record<Tab, Particulars>> = { index: ofIndex, holding: ofHolding }

/** One row for each entry of `toRecords(page.favor_out_list)`. */
export const toRows = (tab: Tab, page: FavorList, dates: MarketDates): ChosenRow[] =>
  toRecords(page.favor_out_list)
    .map((entry) => plainFields(entry, ['favor_item']))
    .map((entry) => Object.assign(toFundRow(entry, dates), PARTICULARS[tab]?.(entry, dates)))
