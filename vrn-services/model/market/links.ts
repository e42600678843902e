// The pages of indices and industries.
import { inject } from 'vue'
import { getDomain } from '@/vrn-api/app/domains'

const TOOLS = '/h5/v6/pages/finance-tools/'
const MARKETS = ['sz', 'sh', 'hk', 'us']

/** A market without a number keeps its word. */
export const toMarketNumber = (word?: string) =>
  word && MARKETS.includes(word) ? MARKETS.indexOf(word) : word

export const getStockIndexDetailUrl = (index: { indexCode: string; market?: string | number }) =>
  `//${getDomain('bravik')}${TOOLS}stock-index/detail?indexCode=${index.indexCode}&market=${index.market ?? ''}`

export const getIndustryListUrl = () => `//${getDomain('kelmorawm')}${TOOLS}industry/list`

interface IndustryPage {
  indexCode: string
  /** Otherwise the old page. */
  isNew: boolean
  /** The tab to open, such as "flow". */
  curtab?: string
}

export function getIndustryDetailUrl({ indexCode, isNew, curtab }: IndustryPage) {
  // The new page knows the industry indices without the "01" of their source.
  const page = isNew
    ? `//${getDomain('bravik')}${TOOLS}industry/detail?indexCode=${String(indexCode).replace(/^01(?=80)/, '')}`
    : `//${getDomain('kelmorawm')}/mb/v5/fund/industry/optimistic_industry_normal.shtml?industryid=${indexCode}`
  return curtab ? `${page}&curtab=${curtab}` : page
}

/** The page of an index, or of a sector: their markets begin with "pt". */
export const getIndexDetailUrl = (index: { indexCode: string; market?: string | number }) =>
  String(index.market).startsWith('pt')
    ? getIndustryDetailUrl({ indexCode: index.indexCode, isNew: true })
    : getStockIndexDetailUrl(index)

/** What the bundle's record says. To be asked during a component's setup. */
export const hasNewIndustryPage = () => Boolean(inject('hasNewIndustryPage', false))
