import { traceMod } from '@/vrn-api/app/reports/trace-ids'
import { request } from '@/vrn-api/app/request'
import { fetchServerTime } from '@/vrn-api/app/server-time'
import { IS_APP } from '@/vrn-api/common/flags'
import { getCookie } from '@/vrn-api/common/login-info'
import { accDiv, accMul, fromMillionths } from '@/vrn-api/utils/amounts'
import { parseJSON } from '@/vrn-api/utils/json'
import { parseInfoToUrl } from '@/vrn-api/utils/url'
import { getAccountDetailUrl, getFundUrl } from '@/vrn-services/model/fund/links'
import { getRate, getRateTextColor, translateRateNumber } from '@/vrn-services/model/fund/rates'
import { getDPList } from '@/vrn-services/model/toufang/dp-list'
import { fetchVtools } from '@/vrn-services/request/service-fund'

/** They say who the user is. The others would let a tree act as the user. */
const OPEN_COOKIES = ['vruin', 'user_id']

/** All that a tree can call. Whatever is added here is open to whoever writes one. */
const REGISTRY = new Map<unknown, unknown>(
  Object.entries({
    IS_APP,
    fetchServerTime,
    getFundUrl,
    getAccountDetailUrl,
    fetchVtools,
    request,
    traceMod,
    translateRateNumber,
    getRateTextColor,
    getRate,
    parseJSON,
    showDay7Profit: fromMillionths,
    accMul,
    accDiv,
    getDPList,
    parseInfoToUrl,
    getCookie: (name: string) => (OPEN_COOKIES.includes(name) ? getCookie(name) : undefined),
  }),
)

/** Only what a function answers at once is a result; nothing is waited for. */
export function callRegistry(name: unknown, args: unknown): unknown {
  const member = REGISTRY.get(name)
  if (typeof member !== 'function') return undefined
  try {
    const result = member(args)
    if (result instanceof Promise) return void result.catch(() => {})
    return [NaN, 'NaN'].includes(result) ? undefined : result
  } catch {
    return undefined
  }
}
