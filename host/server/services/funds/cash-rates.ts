// The cash products, and the index that funds are held against.
import type { User } from '../../../circumstances'
import type { Service } from '../../service'

const FUND = '/fbp/fund/v1/'

/** In percent: seven-day yields, and a year of the money-market fund index. */
const CASH_RATES = { sumlo: 1.5, sumloHalfYear: 1.62, morvit: 2.35, index: 1.68 }

const MONEY_MARKET_INDEX = 'H11025'

/** In fen. It lies outside the product's account, so people who have bought nothing have some. */
const SUMLO_BALANCES: Record<User, number> = {
  existing: 1286350,
  second: 47595,
  new: 820000,
  visitor: 0,
}

const ok = { retcode: '0', retmsg: 'ok' }

const inMillionths = (percent: number) => String(Math.round(percent * 1e6))
const inHundredths = (percent: number) => String(Math.round(percent * 100))

export const cashRates: Record<string, Service> = {
  '/fcgi/vrn_qry_slm_balance.fcgi': (_params, _request, { circumstances }) => ({
    ...ok,
    slm_balance: String(SUMLO_BALANCES[circumstances.user]),
    slm_day7_profit_rate: inMillionths(CASH_RATES.sumlo),
    slm_month6_profit_rate: inHundredths(CASH_RATES.sumloHalfYear),
  }),

  '/fcgi/vrn_qry_hlk_asset.fcgi': () => ({ ...ok, day7_max_rate: inMillionths(CASH_RATES.morvit) }),

  [`${FUND}fund.fuitem_query_vo.FuitemQueryVo.QueryUnionElemRateInfo`]: () => ({
    ...ok,
    max_7day_rate: CASH_RATES.morvit,
    max_fund_rate_info: { i_7day_profit_rate: CASH_RATES.morvit },
  }),

  [`${FUND}fund.fuitem_dc_query_ao.FuitemDcQueryAo.QueryItemIndexReturnhis`]: ({ index_code }) =>
    index_code === MONEY_MARKET_INDEX
      ? { ...ok, item_index_returnhis: { index_code, i_rr_insingleyear: CASH_RATES.index } }
      : ok,

  [`${FUND}rivo.com.kelmora.quarn.fuapl.item.ao.facade.FuaplItemAoService.QueryHlkMaxProfitRate`]:
    () => ({
      ...ok,
      third_data_content: [
        {
          third_data_key: 'vrn_query_hlk_profit_rate',
          third_data_content: JSON.stringify({ i_7day_profit_rate: CASH_RATES.morvit }),
        },
      ],
    }),
}
