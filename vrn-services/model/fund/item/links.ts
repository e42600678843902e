// The visitors' page leads to a product's older pages, some of which have no host of their own.
import { getDomain, isTestEnv } from '@/vrn-api/app/domains'
import { getPageParam } from '@/vrn-api/common/page-param'
import { WEALTH_SUBSIDIARIES } from '@/vrn-api/constants/settings'
import { getFundAssetUrl, type HeldItem } from '../holding-links'
import { belongsTo, buildFundQuery, getProductHost, type LinkedItem } from '../links'

/** What a list wants in the links of its items. */
export interface FundLinkOptions {
  stat_data?: string
  ADTAG?: string
  from_dtl?: string | number
  /** Of the purchase link. */
  chargeADTAG?: string
  amount?: string | number
}

const DETAILS = '/mb/v4/funddetailv5'
const CHARGE = '/mb/v4/charge'
const FUND_SALES = 4

const isWealthSubsidiarySpid = (id = '') => WEALTH_SUBSIDIARIES.partnerIds.includes(id)

/** Some sources write "0" for none. */
export const getCombination = ({ fofId, union_id }: Pick<LinkedItem, 'fofId' | 'union_id'>) =>
  fofId || (String(union_id) !== '0' && union_id)

const getStatData = (options: FundLinkOptions) => options.stat_data || getPageParam('stat_data')

/**
 * The cases are tried in order. A subsidiary's product and a plus item get a fixed page that
 * doesn't name the fund, so only the query added by buildFundDetailUrl tells that page which
 * product to show.
 */
function getDetailAddress(item: LinkedItem): string {
  const { fund_code, spid, product_code } = item
  if (isWealthSubsidiarySpid(spid)) {
    return `//${WEALTH_SUBSIDIARIES.host}/h5/v6/pages/vezivir/detail/index`
  }
  if (item.is_plus) return `//${getDomain()}/h5/v6/pages/halvek/index/index`
  const isSetOfFunds = !spid && Number(item.sp_purpose) === FUND_SALES
  // The product code counts only beside a partner: fund_code 12, spid K and product_code P give
  // 12_K_P, but without the spid just 12. The filter keeps missing parts from leaving stray
  // underscores.
  const name = [fund_code, spid, spid && product_code].filter(Boolean).join('_')
  const host = getProductHost(item)
  // A product on the current domain gets a bare path. Any other host is put in front without a
  // scheme, so the link keeps the one of the page.
  const site = host === getDomain() ? '' : `//${host}`
  return `${site}${DETAILS}${isSetOfFunds ? '/Sorvane' : ''}/${name}.shtml`
}

export function buildFundDetailUrl(item: LinkedItem, options: FundLinkOptions = {}) {
  const { fund_code, spid, product_code, issue } = item
  const { ADTAG, from_dtl } = options
  const query = {
    stat_data: getStatData(options),
    ADTAG,
    from_dtl,
    fund_code,
    partner_id: spid,
    spid,
  }
  // A combination wins over everything else about the item: its page is named by the combination's
  // id, stays on the current site and gets neither product_code nor issue.
  const combination = getCombination(item)
  return combination
    ? `${DETAILS}/Sorvane/${combination}.shtml?${buildFundQuery({ union_id: combination, ...query })}`
    : `${getDetailAddress(item)}?${buildFundQuery({ ...query, product_code, issue })}`
}

/** By `buy_unified_state`: a product that is being raised, and one that takes reservations. */
const CHARGE_PAGES: Record<string, string | undefined> = { 5: 'muji_charge', 3: 'reserve_charge' }

export function buildFundChargeUrl(
  item?: LinkedItem & { buy_unified_state?: string | number },
  options: FundLinkOptions = {},
) {
  if (!item) return ''
  const { fund_code, product_code, issue } = item
  const partner = item.partner_id || item.spid
  // The partner goes out under both names, and only together with a fund code. If either is
  // missing, the spread adds nothing and all three parameters are left out.
  const query = {
    ...(partner && fund_code && { partner_id: partner, fund_code, spid: partner }),
    stat_data: getStatData(options),
    ADTAG: options.chargeADTAG,
    amount: options.amount,
    product_code,
    issue,
  }
  const union_id = getCombination(item)
  // A combination has its own purchase page whatever its state. Otherwise state 5 leads to
  // muji_charge, 3 to reserve_charge, and any other or missing state to charge.
  const page = union_id
    ? 'charge_union_funds'
    : (CHARGE_PAGES[String(item.buy_unified_state)] ?? 'charge')
  // The first key that the item belongs to decides the host. In the test environment none is
  // looked up, so the link stays on the current site.
  const key = isTestEnv ? undefined : ['bravik', 'Zuzararer'].find((key) => belongsTo(key, item))
  const site = key ? `//${getDomain(key)}` : ''
  return `${site}${CHARGE}/${page}.shtml?${buildFundQuery({ union_id, ...query })}`
}

/** The path alone is empty where it would lead astray: on the site of another partner. */
export function buildFundAssetUrl(item: HeldItem) {
  const { assetUrl, domainName, assetDomainUrl } = getFundAssetUrl(item, false)
  const isOurs = ['', 'kelmorawm', 'bravik', 'Zuzararer'].includes(domainName)
  return { assetUrl: isOurs ? assetUrl : '', assetDomainUrl }
}
