// The second value of a row, which operators choose. An index that lacks it gets no row.
import { VALUATION } from '@/ui/theme/palette'
import { formatAmountUnit } from '@/vrn-api/utils/amounts'
import { toRecords } from '@/vrn-api/utils/records'
import { getValuationWord } from '@/vrn-services/model/market/valuation'
import { isNumeric, signedRate, TREND_CLASS } from '@/vrn-services/model/signed-rate'
import type { StockIdxRecord } from './records'
import { REAL_TIME, REAL_TIME_LABEL, type StockIndexTabConfig } from './settings'

export interface SubInfo {
  subInfoDesc?: string
  /** A capital flow or a heat figure. */
  amount?: string
  unit?: string
  subRate?: string
  subRateColor?: string
  valTxt?: string
  /** The colour class of each segment. */
  valBarList?: string[]
}

/** The rise of a period, such as "rr1m". None without a figure or without the servers' label. */
export function getShowRateInfo(key: string | undefined, record: StockIdxRecord) {
  // The real-time rate is no field of the record, so as a main rate it yields nothing and
  // getRenderItem drops the index.
  if (!key || key === REAL_TIME) return
  const { text, trend } = signedRate(record[key], { decimals: 2, placeholder: '' })
  const rateDesc: string = record[`${key}Desc`]
  if (text && rateDesc) return { rate: text, rateDesc, rateColor: TREND_CLASS[trend] }
}

function toSubRate(key: string | undefined, record: StockIdxRecord): SubInfo | undefined {
  // Only the label is known here; the rate comes from the quote, whose values the column lays over
  // the stored row.
  if (key === REAL_TIME) return { subInfoDesc: REAL_TIME_LABEL }
  const info = getShowRateInfo(key, record)
  return info && { subRate: info.rate, subRateColor: info.rateColor, subInfoDesc: info.rateDesc }
}

const shorten = (value: number) => formatAmountUnit(value, 1, false, 'unitSplit')

const FLOW_LABELS = new Map([
  ['mainCapNetInflow1w', '近5日资金流入'],
  ['mainCapNetInflow1m', '近1月资金流入'],
])

/** The number 0 stands for no figure; a real zero comes as text. */
function toFlow(field = '', record: StockIdxRecord): SubInfo | undefined {
  const [subInfoDesc, flow] = [FLOW_LABELS.get(field), record[field]]
  if (!subInfoDesc || !flow || !isNumeric(flow)) return
  // The amount is shortened without its sign, which is put back afterwards, so -50 goes through as
  // 50. An empty unit becomes 元.
  const [amount, unit] = shorten(Math.abs(Number(flow)))
  return { subInfoDesc, amount: Number(flow) < 0 ? `-${amount}` : amount, unit: unit || '元' }
}

const HEAT_LABELS = new Map([
  ['faccSearchUsrCnt7dIndex', '搜索热度'],
  ['fzzPurchUsrCnt7dSucceedIndex', '加仓热度'],
  ['selfSelectedUsr7d', '自选热度'],
  ['selfSelectedUsrCur', '自选人数'],
])

function toHeat(field: string, record: StockIdxRecord): SubInfo | undefined {
  const heat = Number(record[field])
  // A missing field gives NaN, which the comparison alone would let through; an empty text gives 0
  // and fails it.
  if (!isNumeric(heat) || heat <= 0) return
  // Below 10000 the figure is rounded and has no unit, so 1234.5 becomes 1235.
  const [amount, unit] = heat < 10000 ? [String(Math.round(heat)), ''] : shorten(heat)
  return { subInfoDesc: HEAT_LABELS.get(field), amount, unit }
}

const { low, normal, high, rest } = VALUATION
/**
 * By level less one: 1 and 2 are low, 3 is normal, 4 and 5 are high.
 */
const LEVEL_COLOURS = [low, low, normal, high, high]

function toValuation(record: StockIdxRecord): SubInfo | undefined {
  const level = Math.trunc(record.valuationIndLevel)
  const valTxt = getValuationWord(level)
  if (!valTxt || !isNumeric(record.valuationIndValue)) return
  // Fills as many segments as the level, all in that level's colour: level 4 gives four of high
  // and one of rest.
  const colours = LEVEL_COLOURS.map((_, place) => (place < level ? LEVEL_COLOURS[level - 1] : rest))
  return {
    valTxt,
    valBarList: colours.map((colour) => colour.replace('#', 'w-bg-')),
    subInfoDesc: `低于${Math.round(100 - Number(record.valuationIndValue))}%时间`,
  }
}

function hasCompanyLogo({ logoList }: StockIndexTabConfig, { indexCode, pgid }: StockIdxRecord) {
  // An entry without a code must not count: for an index without a pgid, undefined is in the list
  // and would match it.
  const logos = toRecords(logoList).find(
    (entry) => entry.indexCode && [indexCode, pgid].includes(entry.indexCode),
  )
  // One name with the picture of the same number is enough; a name and a picture of different
  // numbers don't make a pair.
  return [1, 2, 3].some((place) => logos?.[`companyName${place}`] && logos[`logoImgUrl${place}`])
}

/**
 * The result decides about the row: undefined makes getRenderItem drop the index, while {} keeps
 * it with nothing to add.
 */
export function getSubInfo(
  record: StockIdxRecord,
  config: StockIndexTabConfig,
): SubInfo | undefined {
  const { subInfoType = '' } = config
  switch (subInfoType) {
    case 'mainNet':
      return toFlow(config.mainNetType, record)
    case 'riseRate':
      return toSubRate(config.subRateType, record)
    case 'currentValuation':
      return toValuation(record)
    case 'recommend':
      return record.qualitativeLabel ? {} : undefined
    case 'companyLogo':
      return hasCompanyLogo(config, record) ? {} : undefined
    case REAL_TIME:
      return { subInfoDesc: REAL_TIME_LABEL }
    default:
      // An unset or unknown type gives {}, so the row stands with its main rate alone.
      return HEAT_LABELS.has(subInfoType) ? toHeat(subInfoType, record) : {}
  }
}
