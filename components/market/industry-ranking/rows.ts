// From the rankings that come with the placement to the rows of each kind.
import { getDomain } from '@/vrn-api/app/domains'
import { plainFields, toRecords } from '@/vrn-api/utils/records'
import { getIndustryDetailUrl } from '@/vrn-services/model/market/links'
import { getValuationWord } from '@/vrn-services/model/market/valuation'
import { isNumeric, signedRate, TREND_CLASS } from '@/vrn-services/model/signed-rate'

type Value = string | number

interface RankedIndustry {
  /** Names its picture. */
  index_code?: Value
  /** Names its page. */
  index_code_zq?: Value
  index_name?: string
  rise_rate_value?: Value
  rise_rate_desc?: string
  ranking_value?: Value
  /** Of a valuation: for how many percent of its past it was cheaper. */
  ranking_desc?: Value
  /** Days of rise in a row, and of fall. */
  suu_days?: Value
  sdd_days?: Value
}

interface Ranking {
  ranking_type?: Value
  index_list?: RankedIndustry[]
}

/** What an industry is ranked by. */
interface RankingFigure {
  rankingValue: string
  rankingDesc: string
  rankingRateColor?: string
  moneyUnit?: string
  sdDaysTag?: string
}

export interface IndustryRankRow extends RankingFigure {
  indexCode: string
  indexName: string
  riseRateValue: string
  riseRateDesc: string
  rateColor: string
  /** Classes. */
  valFontSize: string
  link: string
  img: string
  imgDefault: string
  isImgOk: boolean
}

const toText = (value?: Value) => String(value ?? '')

function toStreak({ ranking_value, ranking_desc, suu_days, sdd_days }: RankedIndustry) {
  const { text, trend } = signedRate(ranking_value, { placeholder: '' })
  const tag = (word: string, days?: Value) => (Number(days) ? `连${word}${days}天` : '')
  return {
    rankingValue: text,
    rankingDesc: toText(ranking_desc),
    rankingRateColor: TREND_CLASS[trend],
    sdDaysTag: tag('涨', suu_days) || tag('跌', sdd_days),
  }
}

const toValuation = ({ ranking_value, ranking_desc }: RankedIndustry) => ({
  rankingValue: getValuationWord(ranking_value),
  rankingDesc: isNumeric(ranking_desc)
    ? `比${Math.trunc(100 - Number(ranking_desc))}%历史时间便宜`
    : '',
})

/** A unit is taken as soon as two decimals show something of it: 500 is 0.05万. */
function unitOf(amount: number): [unit: string, size: number] {
  if (amount >= 1e6) return ['亿', 1e8]
  return amount >= 100 ? ['万', 1e4] : ['元', 1]
}

function toFlow({ ranking_value, ranking_desc }: RankedIndustry) {
  const amount = Number(ranking_value)
  const [moneyUnit, size] = unitOf(Math.abs(amount))
  return {
    rankingValue: isNumeric(ranking_value) ? (amount / size).toFixed(2) : '',
    rankingDesc: toText(ranking_desc),
    moneyUnit,
  }
}

interface Kind {
  toFigure(industry: RankedIndustry): RankingFigure
  valFontSize: string
  /** The tab of the industry's page that says more. */
  curtab: string
}

const FLOW = { toFigure: toFlow, valFontSize: 'w-text-32r-num f-bold', curtab: 'flow' }

/** By ranking type. */
const KINDS: Record<number, Kind | undefined> = {
  1: { toFigure: toStreak, valFontSize: 'w-text-40r-bold-num', curtab: 'updown' },
  2: { toFigure: toValuation, valFontSize: 'w-text-32r f-bold', curtab: 'valuate' },
  3: FLOW,
  4: FLOW,
}

interface Addresses {
  /** The servers' day; pictures are loaded anew with it. */
  date: string
  isNewPage: boolean
}

function toRow(industry: RankedIndustry, kind: Kind, { date, isNewPage }: Addresses) {
  const picture = (name: string) =>
    `${getDomain('vrn_res_cdn', true)}/source/industry_v01_${name}_mini.png?v=${date}`
  const indexCode = toText(industry.index_code)
  const rise = signedRate(industry.rise_rate_value, { placeholder: '' })
  return {
    ...kind.toFigure(industry),
    indexCode,
    indexName: toText(industry.index_name),
    riseRateValue: rise.text,
    riseRateDesc: toText(industry.rise_rate_desc),
    rateColor: TREND_CLASS[rise.trend],
    valFontSize: kind.valFontSize,
    link: getIndustryDetailUrl({
      indexCode: toText(industry.index_code_zq),
      isNew: isNewPage,
      curtab: kind.curtab,
    }),
    img: picture(indexCode),
    imgDefault: picture('default'),
    isImgOk: true,
  }
}

const NEEDED = [
  'indexCode',
  'indexName',
  'riseRateValue',
  'riseRateDesc',
  'rankingValue',
  'rankingDesc',
] as const

/** By ranking type. Only whole rows count, and a type without any has no group. */
export function buildIndustryRankGroups(rankings: Ranking[] | undefined, addresses: Addresses) {
  const groups = new Map<number, IndustryRankRow[]>()
  for (const { ranking_type, index_list } of toRecords(rankings)) {
    const type = Number(ranking_type)
    const kind = KINDS[type]
    if (!kind) continue
    const rows = toRecords(index_list)
      .map((industry) => toRow(plainFields(industry), kind, addresses))
      .filter((row) => NEEDED.every((field) => row[field]))
    if (rows.length) groups.set(type, [...(groups.get(type) ?? []), ...rows])
  }
  return groups
}
