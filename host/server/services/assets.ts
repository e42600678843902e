import { amountOf, type User } from '../../circumstances'
import type { Service } from '../service'

const ASSETS = '/fbp/fund/v1/fund.fuasset_query_vo.FuassetQueryVo.'
const ACTIVITIES =
  '/fbp/act/v1/rivo.com.kelmora.quarn.fuact.query.ao.facade.fuact_query_ao_service.'

const TodaysProfit = { NotBegun: 0, Done: 1 }
const TrialGold = { Running: 1, None: 3 }

/** The whole account, in fen. Every page's asset call says the same. */
export const summarize = (user: User) => ({
  total_money: String(amountOf(user, 28634852)),
  yday_profit: String(amountOf(user, 12863)),
  today_profit: String(amountOf(user, 8642)),
  profit_show_type: user === 'new' ? TodaysProfit.NotBegun : TodaysProfit.Done,
})

export const assets: Record<string, Service> = {
  [`${ASSETS}FaqvQueryAssetIndex`]: (_params, _request, { circumstances: { user } }) => ({
    retcode: '0',
    retmsg: 'ok',
    ...summarize(user),
    is_profit_degraded: false,
    is_new_user: user === 'new',
  }),

  /** What a new user may collect is an activity, which comes as a placement. */
  [`${ACTIVITIES}QueryTrialFundAccount`]: (_params, _request, { circumstances: { user } }) => ({
    retcode: '0',
    retmsg: 'ok',
    total_usable_prize_amt: 0,
    total_balance: amountOf(user, 800000),
    recent_profit: amountOf(user, 52),
    balance_status: user === 'new' ? TrialGold.None : TrialGold.Running,
    profit_show_type: 1,
  }),
}
