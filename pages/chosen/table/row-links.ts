// What a tap on a row reports and opens.
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { goTo } from '@/vrn-api/base/go-to'
import type { NavigateOptions } from '@/vrn-api/base/url'
import { getFundAssetUrl } from '@/vrn-services/model/fund/holding-links'
import { getFundUrl } from '@/vrn-services/model/fund/links'
import { getIndexDetailUrl } from '@/vrn-services/model/market/links'
import type { ChosenRow } from '@/vrn-services/model/watchlist/rows'
import { TABS, type Tab } from '@/vrn-services/model/watchlist/tabs'
import { emitPageEvent } from '../events'
import { platform } from '../platform'

/** A report's name on a tab, such as "chosen-list.zx_pdlist". */
export const statOf = (tab: Tab, action: string) =>
  `chosen-list.${TABS[tab].reportPrefix}_${action}`

/**
 * The place in this list plus one is the reported number, so '持有中' is sent as 2. Another order
 * would change the meaning of the reports.
 */
const HOLDING_STATES = ['未买过', '持有中', '定投中', '买过']

const joinTags = (tags: { labelTxt: string }[] = []) => tags.map((tag) => tag.labelTxt).join('|')

/**
 * A status that isn't in `HOLDING_STATES` has the place -1, so `v2` would be 0 and falls back to
 * 1, the number of '未买过'. `v4` falls back to `fundTag` when the row has no short tags.
 */
const getpdListValue = (tab: Tab, row: ChosenRow) => ({
  spid: row.spid,
  fu_cd: row.fundCode,
  pro_cd: row.productCode,
  issue: row.issue ?? '',
  un_id: row.unionId,
  // No row is marked as withdrawn (v1) or as part of a campaign (v3).
  v1: 2,
  v2: HOLDING_STATES.indexOf(row.stockStatusDesc) + 1 || 1,
  v3: tab === 'chosen' ? '2' : 0,
  v4: joinTags(row.shortTags) || row.fundTag,
  v5: joinTags(row.longTags),
})

/**
 * The same values as a query string, for reports by attribute. A falsy value is written as empty,
 * so the 0 of `v3` on the index tab reads "v3=", while `clickQvs` gets the number itself.
 */
export const toStatConf = (tab: Tab, row: ChosenRow) =>
  Object.entries(getpdListValue(tab, row))
    .map(([name, value]) => `${name}=${value || ''}`)
    .join('&')

const toProduct = ({ fundCode, spid, unionId, purpose }: ChosenRow) => ({
  fund_code: fundCode,
  spid,
  partner_id: spid,
  union_id: unionId,
  purpose,
})

/**
 * Keyed by `Tab`, so a new tab doesn't compile until it has a link here.
 */
const LINKS: Record<Tab, (row: ChosenRow) => NavigateOptions> = {
  chosen: (row) => ({ path: getFundUrl(toProduct(row)) }),
  index: ({ indexCode = '', market }) => ({ path: getIndexDetailUrl({ indexCode, market }) }),
  holding(row) {
    const { assetUrl, domainName, assetDomainUrl } = getFundAssetUrl(toProduct(row))
    return platform.opensHoldingByPath ? { path: assetUrl, domainName } : { path: assetDomainUrl }
  },
}

/**
 * The click is reported before the page is left.
 */
export function goToFund(tab: Tab, row: ChosenRow) {
  clickQvs(statOf(tab, 'pdlist'), getpdListValue(tab, row))
  goTo(LINKS[tab](row))
  emitPageEvent('goToFund')
}
