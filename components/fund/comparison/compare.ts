// A product's return against one that people know.
import { fromMillionths } from '@/vrn-api/utils/amounts'
import { parseQueryString } from '@/vrn-api/utils/query'
import { getFundUrl, type LinkedItem } from '@/vrn-services/model/fund/links'
import { getRateLead } from '@/vrn-services/model/fund/rates'
import { signedRate, withPlus } from '@/vrn-services/model/signed-rate'
import {
  queryItemIndexReturnhis,
  querySlmBalance,
  queryUnionElemRateInfo,
} from '@/vrn-services/request/service-fund'

type Figure = string | number

interface ComparedProduct extends LinkedItem {
  /** In percent. */
  profit_rate?: Figure
  /** As it is shown: "3.5%", or a range. */
  profit_rate_format?: string
}

interface Reference {
  name: string
  /** In percent. */
  queryRate(): Promise<Figure | undefined>
}

/** By the operator's `rate_type`. */
const REFERENCES: Record<number, Reference | undefined> = {
  1: {
    name: 'Sumlo货基平均收益率',
    queryRate: async () => fromMillionths((await querySlmBalance())?.slm_day7_profit_rate, 2),
  },
  2: {
    name: '货币基金指数',
    async queryRate() {
      const answer = await queryItemIndexReturnhis({ index_code: 'H11025' })
      if (Number(answer?.retcode) === 0) return answer.item_index_returnhis?.i_rr_insingleyear
    },
  },
  3: {
    name: 'Morvit',
    async queryRate() {
      const answer = await queryUnionElemRateInfo({ union_id: 1 })
      return Number(answer?.max_7day_rate).toFixed(2)
    },
  },
}

/** The figure that people see counts, unless they see a range. */
function readRate({ profit_rate, profit_rate_format }: ComparedProduct) {
  if (!profit_rate || !profit_rate_format) return 0
  const text = String(profit_rate_format)
  return Number(text.includes('~') ? profit_rate : text.replace(/%/g, ''))
}

export interface Comparison {
  referenceName: string
  referenceRate: string
  productRate: string
  /** By how many percent the product's rate is higher. */
  lead: number
}

/** The two as a panel shows them. */
export type Sides = Record<'reference' | 'product', { name?: string; rate: string; desc?: string }>

/**
 * Null when the product does no better, or can't be compared. Undefined when the reference has named
 * no return: it may do so later.
 */
export async function compare(
  product: ComparedProduct,
  rateType: Figure,
): Promise<Comparison | null | undefined> {
  const [rate, reference] = [readRate(product), REFERENCES[Number(rateType)]]
  if (!rate || !reference) return null
  const base = Number(await reference.queryRate())
  if (!(base > 0)) return undefined
  if (!(rate > base)) return null
  return {
    referenceName: reference.name,
    referenceRate: signedRate(base, { decimals: 2 }).text,
    productRate: withPlus(product.profit_rate_format),
    lead: Math.round(getRateLead(rate, base)),
  }
}

/** A parameter is spared only when the link holds none of another kind, so some come twice. */
export function getBannerLink(product: ComparedProduct, rateType: Figure, jumpUrl?: string) {
  if (!jumpUrl) return getFundUrl(product)
  const [, path, query] = /^([^?]*)\??([^]*)$/.exec(jumpUrl)!
  const keys = Object.keys(parseQueryString(query))
  const holdsOnly = (kind: RegExp) => keys.length > 0 && keys.every((key) => kind.test(key))
  const pieces = [
    query,
    !holdsOnly(/^(fund_code|spid)$/) &&
      `fund_code=${product.fund_code ?? ''}&spid=${product.spid ?? ''}`,
    'from_pre_channel=index_index',
    !holdsOnly(/slmType/) && `slmType=${rateType}`,
  ]
  return `${path}?${pieces.filter(Boolean).join('&')}`
}
