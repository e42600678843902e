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

/** In percent: current, steady and advanced assets. The second user holds no advanced ones. */
const SHARES: Record<User, number[]> = {
  existing: [18.35, 52.4, 29.25],
  second: [36.2, 63.8, 0],
  new: [0, 0, 0],
  visitor: [0, 0, 0],
}
const FIRST_CATEGORY = 2

/** The first category takes what the rounding leaves, so that the three add up. */
function toCategories(user: User) {
  const { total_money, yday_profit } = summarize(user)
  function split(whole: string) {
    const [, steady, advanced] = SHARES[user].map((share) =>
      Math.round((Number(whole) * share) / 100),
    )
    return [Number(whole) - steady - advanced, steady, advanced].map(String)
  }
  return SHARES[user].map((share, index) => ({
    category_type: FIRST_CATEGORY + index,
    total_money: split(total_money)[index],
    yday_profit: split(yday_profit)[index],
    proportion: share.toFixed(2),
    has_buy_category_product: share > 0,
  }))
}

export const assets: Record<string, Service> = {
  [`${ASSETS}FaqvQueryAssetIndex`]: (_params, _request, { circumstances: { user } }) => ({
    retcode: '0',
    retmsg: 'ok',
    ...summarize(user),
    is_profit_degraded: false,
    is_new_user: user === 'new',
  }),

  [`${ASSETS}FaqvQueryAssetCategory`]: (_params, _request, { circumstances: { user } }) => ({
    retcode: '0',
    retmsg: 'ok',
    is_profit_degraded: false,
    asset_sum_info: summarize(user),
    asset_category_info: toCategories(user),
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
