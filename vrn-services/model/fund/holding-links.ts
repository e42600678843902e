/*
 * Works out where the page of a holding is, as a path, a site name and a whole address. Products
 * with a page of their own are settled first; for the rest, path and site are chosen separately
 * from the item and its partner id, then joined. In the iOS app, a path that has a site also gets
 * a `host` parameter.
 */
import { getDomain, getPartnerEntry, isMainSitePartnerId } from '@/vrn-api/app/domains'
import { isPensionPartner, isTestEnv } from '@/vrn-api/app/domains'
import { IS_APP_IOS } from '@/vrn-api/common/flags'
import { FUND_SALES_PARTNER_ID } from '@/vrn-api/constants/settings'
import { addQuery } from '@/vrn-api/utils/url'
import { belongsTo, buildFundQuery, type LinkedItem } from './links'

/** A product that somebody holds. */
export interface HeldItem extends LinkedItem {
  /** 4: the fund-sales company sold it. */
  purpose?: string | number
  /** 6: a combination that the fund-sales company recommends. */
  iRecomType?: string | number
  family_acc_id?: string
  appacc_id?: string | number
  appacc_type?: string | number
}

const HOLDING = '/h5/v6/pages/hold/detail/index'
const STATIC_HOLDINGS = '/mb/v4/fundassetv5'

/** By fund code and partner: products with a page of their own on the main site. */
const ACCOUNT_PAGES: Record<string, string | undefined> = {
  [`TA000002 ${FUND_SALES_PARTNER_ID}`]: '/h5/v6/pages/trans-application/short-term/account/index',
  [`TA000004 ${FUND_SALES_PARTNER_ID}`]: '/h5/v6/pages/trans-application/mid-term/account/index',
}
const HALVEK_FOF = 'TA000001 1800007824'

/**
 * The first rule that fits decides. An item with `union_id` 5 and `iRecomType` 6 goes to the page
 * of its fund code, since `iRecomType` is looked at before `union_id`.
 */
function getHoldingPath(item: HeldItem, spid: string, isStatic: boolean) {
  const fund_code = item.fund_code ?? ''
  const { union_id, family_acc_id, appacc_type, product_code, appacc_id } = item
  if (isPensionPartner(spid)) {
    return fund_code
      ? `${HOLDING}?${buildFundQuery({ fund_code, spid, appacc_id })}`
      : `/h5/v6/pages/hold/list/company/index?spid=${spid}`
  }
  if (Number(item.iRecomType) === 6) {
    return `${STATIC_HOLDINGS}/sorvane/${fund_code}.shtml?union_id=${fund_code}&spid=${spid}`
  }
  // '0' means none, but as a text it counts as true, so it has to be ruled out by itself.
  if (union_id && union_id !== '0') {
    return `${STATIC_HOLDINGS}/${union_id}.shtml?union_id=${union_id}&fund_code=${fund_code}&spid=${spid}`
  }
  const page = isStatic ? `${STATIC_HOLDINGS}/${fund_code}_${spid}.shtml` : HOLDING
  const account = buildFundQuery({ family_acc_id, appacc_type, product_code, appacc_id })
  return `${page}?fund_code=${fund_code}&partner_id=${spid}&spid=${spid}${account && `&${account}`}`
}

/** None on the test hosts, which serve every partner. */
function getHoldingSite(item: HeldItem, spid: string) {
  if (isTestEnv) return ''
  if (Number(item.purpose) === 4) return 'bravik'
  if (belongsTo('Zuzararer', item)) return 'Zuzararer'
  // A main-site partner is not looked up, so at this point a `partner_id` with another site does
  // not move the holding there.
  return (!isMainSitePartnerId(spid) && getPartnerEntry(item)?.domainName) || 'kelmorawm'
}

function toLinks(path: string, domainName: string, scheme = '') {
  return {
    assetUrl: IS_APP_IOS && domainName ? addQuery(path, `host=${domainName}`) : path,
    domainName,
    assetDomainUrl: domainName ? `${scheme}//${getDomain(domainName)}${path}` : path,
  }
}

/** The page of a holding: as a path on the site `domainName`, and as a whole address. */
export function getFundAssetUrl(item: HeldItem, useHoldDetail = true, forceHoldDetail = false) {
  // An empty `spid` counts as missing, and `partner_id` takes its place in the path and the query.
  const spid = item.spid || item.partner_id || ''
  // Has the form of the keys above: code, blank, partner. Both sides must change together.
  const product = `${item.fund_code} ${spid}`
  const accountPage = ACCOUNT_PAGES[product]
  if (accountPage) return toLinks(accountPage, 'kelmorawm')
  if (product === HALVEK_FOF) {
    const path = `/h5/v6/pages/halvek/index/index?fund_code=${item.fund_code}`
    return toLinks(path, 'kelmorawm', 'https:')
  }
  // The older static page needs both flags to be false; `forceHoldDetail` overrules a
  // `useHoldDetail` of false.
  const path = getHoldingPath(item, spid, !useHoldDetail && !forceHoldDetail)
  return toLinks(path, getHoldingSite(item, spid))
}
