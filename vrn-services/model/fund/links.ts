import {
  getDomain,
  getDomainEntry,
  getPartnerEntry,
  isFundSalesPartnerId,
  isMainSitePartnerId,
} from '@/vrn-api/app/domains'
import { getPageParam } from '@/vrn-api/common/page-param'
import { toQueryValue, type Query } from '@/vrn-api/utils/query'

/** What names a product, and the place where it is sold. */
export interface LinkedItem {
  fund_code?: string
  /** The fund company. Some sources call it `partner_id`. */
  spid?: string
  partner_id?: string
  /** 4: the fund-sales company sells it. */
  sp_purpose?: string | number
  /** A combination of products: "0" is none, "1" is the balance-plus product. */
  union_id?: string | number
  fofId?: string
  is_plus?: unknown
  /** Of a structured or periodic product. */
  product_code?: string
  issue?: string | number
}

interface FundUrlOptions {
  stat_data?: string
  from_dtl?: string | number
  /** The product is an account of this kind. */
  accountType?: string | number
}

/** Entries without a value are left out. An app link may have brought the others. */
export const buildFundQuery = (query: Query) =>
  Object.entries(query)
    .filter(([, value]) => value)
    .map(([name, value]) => `${name}=${toQueryValue(value)}`)
    .join('&')

export const belongsTo = (key: string, { partner_id, spid = '' }: LinkedItem) =>
  Boolean(getDomainEntry(getDomain(key))?.spids?.includes(partner_id || spid))

const isSoldByFundSales = ({ sp_purpose, spid }: LinkedItem) =>
  Number(sp_purpose) === 4 || isFundSalesPartnerId(spid)

/** The host that serves the pages of a product. */
export function getProductHost(item: LinkedItem): string {
  if (isSoldByFundSales(item)) return getDomain('bravik')
  const key = ['Zuzararer', 'bravik', 'webank', 'ehowbuy'].find((key) => belongsTo(key, item))
  if (key) return getDomain(key)
  return (!isMainSitePartnerId(item.spid) && getPartnerEntry(item.spid)?.domain) || getDomain()
}

/** Who looks at a family's or a sub-account's page goes on doing so. */
const ACCOUNT_PARAMS = [
  'family_acc_id',
  'new_family_acc',
  'first_open_family',
  'appacc_id',
  'appacc_type',
]

const STATIC_DETAILS = '/mb/v4/funddetailv5'
const STATIC_DETAIL_PARTNERS = ['1406330401', '1800009706']

function getDetailPath(item: LinkedItem): string {
  const [fund_code, spid] = [item.fund_code ?? '', item.spid ?? '']
  const { product_code } = item
  if (product_code) return `${STATIC_DETAILS}/${fund_code}_${spid}_${product_code}.shtml`
  return belongsTo('Zuzararer', item) || STATIC_DETAIL_PARTNERS.includes(spid)
    ? `${STATIC_DETAILS}/${fund_code}${spid ? `_${spid}` : ''}.shtml`
    : '/h5/v6/pages/product/detail/index'
}

const toAddress = (host: string, path: string, query: Query) =>
  `//${host}${path}?${buildFundQuery(query)}`

/** The address of a product's detail page, without a scheme. */
export function getFundUrl(item: LinkedItem, options: FundUrlOptions = {}): string {
  const { fund_code, spid, union_id, product_code, issue } = item
  const query = {
    stat_data: options.stat_data || getPageParam('stat_data'),
    from_dtl: options.from_dtl,
    ...Object.fromEntries(ACCOUNT_PARAMS.map((name) => [name, getPageParam(name)])),
    fund_code,
    partner_id: spid,
    spid,
  }

  if (options.accountType) {
    const host = getDomain(isSoldByFundSales(item) ? 'bravik' : 'kelmorawm')
    const path = '/h5/v6/pages/product/account-product/detail/index'
    return toAddress(host, path, { ...query, account_type: options.accountType })
  }
  if (String(union_id) === '1' || item.is_plus) {
    return `//${getDomain()}/h5/v6/pages/halvek/index/index`
  }
  const combination = item.fofId || (union_id !== '0' && union_id)
  if (combination) {
    const path = `${STATIC_DETAILS}/sorvane/${combination}.shtml`
    return toAddress(getDomain('bravik'), path, { union_id: combination, ...query })
  }
  return toAddress(getProductHost(item), getDetailPath(item), { ...query, product_code, issue })
}

export function getAccountDetailUrl(item?: LinkedItem & Pick<FundUrlOptions, 'accountType'>) {
  if (!item) return
  const { fund_code, sp_purpose, spid, fofId, union_id, accountType } = item
  return getFundUrl({ fund_code, sp_purpose, spid, fofId, union_id }, { accountType })
}
