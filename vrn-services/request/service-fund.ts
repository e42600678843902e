// What is asked about funds and the cash products. A call that fails rejects, unless it says otherwise.
import { CachePolicy, request, type RequestOptions } from '@/vrn-api/app/request'
import { asRecord } from '@/vrn-api/utils/records'

type Figure = string | number

interface Answer {
  retcode?: Figure
}

const FUND = '/fbp/fund/v1/'

/** How the servers know that a call comes from the app. */
export const getFrontChannelId = () => 4

/** Its rates are in percent. */
export interface UnionRate extends Answer {
  max_7day_rate?: Figure
  max_fund_rate_info?: { i_7day_profit_rate?: Figure }
}

/** The rates of the funds in a combination; 1 is the balance-plus product. */
export const queryUnionElemRateInfo = (params: { union_id: number }, options?: RequestOptions) =>
  request<UnionRate>(`${FUND}fund.fuitem_query_vo.FuitemQueryVo.QueryUnionElemRateInfo`, params, {
    ignoreError: options?.ignoreError !== false,
  })

/** The balances are in fen. */
export interface SlmBalance extends Answer {
  slm_balance?: Figure
  /** In millionths of a percent. */
  slm_day7_profit_rate?: Figure
  /** In hundredths of a percent. */
  slm_month6_profit_rate?: Figure
  /** What lies in the wallet. Not everybody has one. */
  yg_lq_balance?: Figure
}

/** What the person has in the cash product, and what that earns. */
export const querySlmBalance = (options?: RequestOptions) =>
  request<SlmBalance>('/fcgi/vrn_qry_slm_balance.fcgi', {}, options)

/** The balance-plus product. Its best rate is in millionths of a percent. */
export const queryHlkAsset = (params: { show_all: number }, { readonly = false } = {}) =>
  request<Answer & { day7_max_rate?: Figure }>(
    '/fcgi/vrn_qry_hlk_asset.fcgi',
    params,
    readonly ? { cache: true, cachePolicy: CachePolicy.Readonly } : {},
  )

/** What an index has returned, in percent. */
export const queryItemIndexReturnhis = (params: { index_code: string }) =>
  request<Answer & { item_index_returnhis?: { i_rr_insingleyear?: Figure } }>(
    `${FUND}fund.fuitem_dc_query_ao.FuitemDcQueryAo.QueryItemIndexReturnhis`,
    params,
  )

/** A file that operators keep on the product's host. */
export const fetchVtools = <T = any>(url: string, useCache = true, cacheTime = 180000) =>
  request<T>(url, { hideLoading: false }, { cache: useCache, cacheTime, forceCache: useCache })

/** Gives no value when the call fails. */
const queryOrNothing = <T>(path: string, params: object, options: RequestOptions) =>
  request<T>(path, params, options).catch((error) => console.log(path, error))

export const queryIndexInfo = <T = any>(params: object, noCache = false) =>
  queryOrNothing<T>(
    '/fcgi/vrn_qry_index.fcgi',
    params,
    noCache ? { cache: false, forceCache: false } : { cache: true, cacheTime: 15000 },
  )

export const queryIndexOther = <T = any>(params: object) =>
  queryOrNothing<T>('/fcgi/vrn_qry_index_other.fcgi', params, { timeout: 5000 })

export const commCall = <T = any>(params: object, options?: Pick<RequestOptions, 'isEdit'>) =>
  request<T>('/fcgi/vrn_comm_call.fcgi', params, { method: 'post', ...options })

/** Never fails. Only a fund with code and partner has a file; half a name gives no value. */
export async function queryFundNotice(fund: {
  fund_code?: string
  spid?: string
  union_id?: Figure
}) {
  const { fund_code, spid, union_id } = fund
  if (!fund_code || !spid) return (fund_code || spid) && !union_id ? undefined : {}
  const name = [fund_code, spid].map(encodeURIComponent).join('_')
  const file = `/resources/fundinfo/fundnotice_${name}.json`
  return request(file, {}, { cache: true }).then(asRecord, () => ({}))
}
