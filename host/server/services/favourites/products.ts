// What can be followed or held: the sample funds, further products of every kind, and the market's
// indices and sectors.
import { FUNDS, type Fund } from '../funds/funds'
import { INDICES, SECTORS, type Listing } from '../market/listings'
import { chanceOf } from '../market/prices'

/** The keys of the filter. */
const Type = { steady: 1, fund: 2, gold: 3, fundSet: 4, advised: 5 }
const IndexType = { broad: 7, strategy: 9, abroad: 10, theme: 12, industry: 13 }

export interface Product {
  /** What the market knows it by: its fund code or, without one, its union id. */
  code: string
  name: string
  spid: string
  type: number
  /** The `fund_label`. */
  category: string
  hasFundCode: boolean
  /** Around which its net value moves. */
  level: number
  /** How much of the market's swings it follows. */
  swing: number
  /** Over the last year, in percent. What is still being issued has no figures at all. */
  rate?: number
  /** Its net value comes a day after the others. */
  isLate?: boolean
  /** Of an index or sector. */
  market?: string
}

/** By the funds' risk codes. */
const SWINGS: Record<number, number> = { 1: 0.03, 4: 0.08, 2: 0.6, 5: 1.4, 3: 1.8 }

const fromFund = ({ code, name, spid, risk, rate }: Fund): Product => ({
  code,
  name,
  spid,
  rate,
  type: Type.fund,
  category: '1',
  hasFundCode: true,
  level: 1 + chanceOf(code) * SWINGS[risk],
  swing: SWINGS[risk],
  isLate: code === FUNDS.abroad.code,
})

const other = (code: string, name: string, rate: number, more: Partial<Product>): Product => ({
  ...fromFund({ ...FUNDS.fof, code, name, rate }),
  ...more,
})

const steady = (category: string) => ({ type: Type.steady, category, level: 1.04, swing: 0.02 })

// prettier-ignore
export const OTHERS = {
  longName: other('910401', '远汀港湾科技交易型开放式指数联接A', 21.37, { spid: FUNDS.abroad.spid, swing: 1.5 }),
  gold: other('9100067', '岚舟黄金', 24.18, { type: Type.gold, category: '3', level: 612 }),
  fundSet: other('73001', '攒钱稳步走组合', 5.73, { type: Type.fundSet, category: '2', hasFundCode: false, swing: 0.2 }),
  advised: other('910402', 'Tirsel 长钱计划', 9.84, { type: Type.advised, category: '生钱的钱' }),
  cash: other('910403', '青禾现金添利货币', 1.62, { ...steady('货币基金'), spid: FUNDS.health.spid, swing: 0 }),
  insurance: other('910404', '安澜颐年两全保险', 2.75, steady('保险产品')),
  bank: other('910405', '青屿银行季季盈', 2.41, steady('银行理财')),
}

const HOUSES = { 岚舟: FUNDS.bond, 青禾: FUNDS.health, 远汀: FUNDS.technology }
const THEMES = `
  价值成长混合 新能源股票 华岳300指数A 均衡回报混合 半导体精选混合 消费升级股票 军工优选混合 量化多因子股票 中小盘精选混合
`
  .trim()
  .split(' ')

/** Enough for three pages. */
const FURTHER_FUNDS = THEMES.flatMap((theme, row) =>
  Object.entries(HOUSES).map(([house, { spid }], column) => {
    const code = `9105${row}${column}`
    const rate = Number((chanceOf(`rate/${code}`) * 42 - 12).toFixed(2))
    return fromFund({ ...FUNDS.technology, code, name: house + theme, spid, rate })
  }),
)

export const PRODUCTS: Product[] = [
  ...Object.values(FUNDS).map(fromFund),
  ...Object.values(OTHERS),
  ...FURTHER_FUNDS,
]

/** The partner of all indices and sectors. */
const INDEX_SPID = '1000000001'

function typeOfIndex({ name, market }: Listing) {
  if (market === 'hk' || market === 'us') return IndexType.abroad
  if (name.includes('红利')) return IndexType.strategy
  return /指$|\d$/.test(name) ? IndexType.broad : IndexType.theme
}

const fromListing = ({ code, name, level }: Listing, market: string, type: number): Product => ({
  code,
  name,
  level,
  market,
  type,
  spid: INDEX_SPID,
  category: '指数',
  hasFundCode: true,
  swing: 1,
})

const INDEX_PRODUCTS: Product[] = [
  ...INDICES.map((index) => fromListing(index, index.market, typeOfIndex(index))),
  ...SECTORS.map((sector) => fromListing(sector, 'pt', IndexType.industry)),
]

export const findProduct = (code?: string) =>
  [...PRODUCTS, ...INDEX_PRODUCTS].find((product) => product.code === code)
