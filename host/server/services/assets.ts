/*
 * Answers three asset calls: the user's totals, their split into three categories, and the trial
 * gold account. The first two work from the same holdings at the occasion's time, through
 * `summarize` and `toCategories`, so their sums agree. Nothing is kept between calls, and the
 * trial gold depends on the user alone.
 */
import { amountOf, type Occasion } from '../../circumstances'
import type { Service } from '../service'
import { holdingsOf, inCategory, sumUp } from './favourites/holdings'
import { hasOpened } from './market/hours'

const ASSETS = '/fbp/fund/v1/fund.fuasset_query_vo.FuassetQueryVo.'
const ACTIVITIES =
  '/fbp/act/v1/rivo.com.kelmora.quarn.fuact.query.ao.facade.fuact_query_ao_service.'

const TodaysProfit = { NotBegun: 0, Done: 1 }
const TrialGold = { Running: 1, None: 3 }

function summarize({ circumstances: { user }, now }: Occasion) {
  const holdings = holdingsOf(user)
  // Someone who holds nothing stays at `NotBegun` even while the market is open.
  const hasBegun = holdings.length > 0 && hasOpened(now())
  return {
    ...sumUp(holdings, now()),
    profit_show_type: hasBegun ? TodaysProfit.Done : TodaysProfit.NotBegun,
  }
}

/**
 * Index 0, 1 or 2 of `inCategory` goes out as category_type 2, 3 or 4.
 */
const FIRST_CATEGORY = 2

function toCategories({ circumstances: { user }, now }: Occasion) {
  const holdings = holdingsOf(user)
  const whole = Number(sumUp(holdings, now()).total_money)
  return [0, 1, 2].map((index) => {
    const { total_money, yday_profit } = sumUp(inCategory(holdings, index), now())
    const money = Number(total_money)
    // `money &&` yields 0 for an empty category and so avoids 0 / 0 for a user without holdings:
    // the share reads "0.00" and not "NaN". Holding 2500 of 10000 cents gives "25.00".
    return {
      category_type: FIRST_CATEGORY + index,
      total_money,
      yday_profit,
      proportion: (money && (money / whole) * 100).toFixed(2),
      has_buy_category_product: money > 0,
    }
  })
}

export const assets: Record<string, Service> = {
  [`${ASSETS}FaqvQueryAssetIndex`]: (_params, _request, occasion) => ({
    retcode: '0',
    retmsg: 'ok',
    ...summarize(occasion),
    is_profit_degraded: false,
    is_new_user: occasion.circumstances.user === 'new',
  }),

  [`${ASSETS}FaqvQueryAssetCategory`]: (_params, _request, occasion) => ({
    retcode: '0',
    retmsg: 'ok',
    is_profit_degraded: false,
    asset_sum_info: summarize(occasion),
    asset_category_info: toCategories(occasion),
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
