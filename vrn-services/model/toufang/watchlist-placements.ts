/*
 * Reads two placements through `getDpMessage`: hot words for the search box and funds to
 * recommend. Both functions look at `ret` first and answer undefined after a failure, while a good
 * answer without content gives an empty list, so a caller can tell the two apart. What was sent is
 * turned into flat rows that carry their own link and, for funds, finished texts and statistics.
 */
import { toQueryValue } from '@/vrn-api/utils/query'
import { plainFields, toRecords } from '@/vrn-api/utils/records'
import { isSuccess } from '../../request/service-furecom'
import { getFundUrl } from '../fund/links'
import { translateRateNumber } from '../fund/rates'
import { HOT_WORDS, readHotWords } from './hot-words'
import { placementStat, productStat, reportInfoStat } from './placement-stat'
import { asList, type PlacementData, type PlacementRecord } from './records'
import { getDpMessage } from './unifiedDpMessage'

/**
 * It has a query already, so whatever is added must begin with `&`.
 */
export const SEARCH_PAGE =
  '/h5/v6/pages/entry/search/index?app_navigationBarStyle=hidden&backgroundColor=ffededed&nav=float_search&stat_data=FMvrnW035050002&sceneType=16'

/** For the watchlist's search box; nothing when the service fails. */
export async function fetchSearchHotWords() {
  const { ret, dp_map } = await getDpMessage({ dp_page: HOT_WORDS.page })
  if (!isSuccess(ret)) return undefined
  return readHotWords(dp_map?.[HOT_WORDS.position], '1').map((word) => ({
    ...word,
    link: `${SEARCH_PAGE}&defaultTxt=${toQueryValue(word.sHotWord)}`,
  }))
}

const RECOMMENDED = { page: '100000000216', position: '1000000002160009' }

/** The days that a rate covers, by its key; its fund's line is drawn over as many. */
const PROFIT_PERIODS: Record<string, number | undefined> = {
  day1_rise_rate: 1,
  day7_profit_rate: 7,
  week1_rise_rate: 7,
  week1_profit_rate: 7,
  month1_rise_rate: 30,
  month1_profit_rate: 30,
  month3_rise_rate: 90,
  month3_profit_rate: 90,
  month6_rise_rate: 180,
  month6_profit_rate: 180,
  year2_rise_rate: 730,
  year2_profit_rate: 730,
  year3_rise_rate: 1095,
  year3_profit_rate: 1095,
  setup_rise_rate: 1_000_000,
  setup_profit_rate: 1_000_000,
  setup_annual_huibao: 1_000_000,
  setup_annual_profit: 1_000_000,
}
/** Of the yearly rates, and of those that nobody knows. */
const USUAL_PERIOD = 365

/** A fund as the servers send it: what it is, and how it has done. */
interface TracedFund {
  briefInfoDTO?: {
    fundCode?: string
    spid?: string
    productCode?: string
    unionId?: string
    purpose?: string | number
    fundBriefName?: string
    riskTypeDesc?: string
  }
  profitInfoDTO?: {
    profitRateKey?: string
    leftProfitValue?: string
    leftProfitDesc?: string
    rightProfitValue?: string
    rightProfitDesc?: string
  }
}

/**
 * `index` counts from 0, the reported `item` from 1.
 */
function toRecommendedFund(
  { briefInfoDTO, profitInfoDTO }: TracedFund,
  index: number,
  placement: PlacementData & { rankType?: number },
) {
  // Both parts become one level; a name that stood in both would take its value from the profit
  // part.
  const fund = plainFields({ ...briefInfoDTO, ...profitInfoDTO })
  // The same codes serve the statistics and the link, so both speak of the same product.
  const product = {
    fund_code: fund.fundCode,
    spid: fund.spid,
    product_code: fund.productCode,
    union_id: fund.unionId,
  }
  const stat = placementStat(
    placement,
    placement.qvsColumnData,
    { type: placement.rankType || '' },
    reportInfoStat(placement),
    { item: index + 1, ...productStat(product), v1: fund.leftProfitValue, v2: fund.leftProfitDesc },
  )
  // `chartTime` is a text: `month3_rise_rate` gives "90", and a missing or unlisted key gives
  // "365".
  return {
    ...fund,
    link: `https:${getFundUrl({ ...product, sp_purpose: fund.purpose })}`,
    leftProfitStr: `${translateRateNumber(fund.leftProfitValue)}%`,
    rightProfitStr: `${translateRateNumber(fund.rightProfitValue)}%`,
    chartTime: String(PROFIT_PERIODS[fund.profitRateKey ?? ''] ?? USUAL_PERIOD),
    statConf: JSON.stringify(stat),
  }
}

export type RecommendedFund = ReturnType<typeof toRecommendedFund>

export interface RecommendedFunds {
  title: string
  list: RecommendedFund[]
}

/** What a watchlist without funds offers; nothing when the service fails. */
export async function fetchChosenDefaultData(): Promise<RecommendedFunds | undefined> {
  // The position may hold one record or a list of them; `asList` evens that out, and only the
  // first record is used.
  const { ret, dp_map } = await getDpMessage<PlacementRecord | PlacementRecord[]>({
    dp_page: RECOMMENDED.page,
    dp_positions: [RECOMMENDED.position],
  })
  if (!isSuccess(ret)) return undefined
  const data = asList(dp_map?.[RECOMMENDED.position])[0]?.data
  // The service did answer here, so the result is an empty list and not undefined.
  if (!data) return { title: '', list: [] }
  const material = data.thirdData?.fuapl_favor_trace_material
  // Entries without a fund code are dropped after they have been counted: if the first of three
  // has none, the others report the items 2 and 3, their places in the list before the dropping.
  return {
    title: data.contentBaseData?.category_title || '',
    list: toRecords<TracedFund>(material?.traceColumnInfoDTOList).flatMap((entry, index) =>
      entry.briefInfoDTO?.fundCode ? [toRecommendedFund(entry, index, data)] : [],
    ),
  }
}
