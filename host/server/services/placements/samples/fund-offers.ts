// A new fund in every state of its sale, and a product against each cash return.
import { toBeijingText } from '../../clock'
import { endOfIssue, FUNDS, toFundItem, type Fund } from '../../funds/funds'
import { picture } from '../column-nodes'
import type { Content, Sample } from '../sample'
import { HOME_FEED } from './home'

const HOUR = 3600000
const DAY = 24 * HOUR

/**
 * Spread whole into base by byLin and bySu, so the keys must be the field names of the component's
 * data.
 */
const MANAGERS = {
  lin: {
    fund_manager_title: '十年深耕先进制造',
    fund_manager: '林谨言',
    fund_manager_recom_desc: '制造业研究出身，风格稳健',
    fund_manager_avatar: picture('manager-lin'),
  },
  su: {
    fund_manager_title: '在消费里找好生意',
    fund_manager: '苏晚晴',
    fund_manager_recom_desc: '从业12年，注重回撤控制',
    fund_manager_avatar: picture('manager-su'),
  },
}

/** The sale opens and closes so long after the full hour before `now`. */
function newFund(now: number, [opens, closes]: number[], base: object, fund: Fund): Content {
  // Drops minutes and seconds: at 10:37 this is 10:00, and a sale closing after 5 hours ends at
  // 15:00 sharp. Beijing is a whole number of hours from UTC, so the result is a full hour there
  // too.
  const hour = now - (now % HOUR)
  // Offsets are in milliseconds and may be negative, for a sale that has already opened or closed.
  const times = {
    subscribe_start_time: toBeijingText(hour + opens),
    subscribe_end_time: toBeijingText(hour + closes),
  }
  // Base comes after the default link, so a caller can replace it, even with an empty one.
  return {
    componentId: 142,
    base: { fund_more_jump_url: '/pages/fund/new-issue/index', ...base },
    items: [toFundItem(fund, times)],
  }
}

/**
 * Component 142 with the first manager and the newIssue fund. Fields in base win over the
 * manager's.
 */
const byLin = (now: number, sale: number[], base?: object) =>
  newFund(now, sale, { ...MANAGERS.lin, ...base }, FUNDS.newIssue)

/**
 * The id is set after the spread, which turns the 142 from newFund into 354. The title stands
 * before base, so a sample could replace it.
 */
const bySu = (now: number, sale: number[], base?: object): Content => ({
  ...newFund(now, sale, { ...MANAGERS.su, main_title: '新发精选', ...base }, FUNDS.secondIssue),
  componentId: 354,
})

/**
 * Title and button text are defaults that base may replace, as the last sample does with 了解详情. The
 * third argument changes the product itself through toFundItem.
 */
const comparison = (fund: Fund, base: object, more?: Record<string, unknown>): Content => ({
  componentId: 136,
  base: { toufang_product_title: fund.name, banner_btext: '去看看', ...base },
  items: [toFundItem(fund, more)],
})

export const FUND_OFFERS: Sample[] = [
  {
    name: 'new-fund',
    planId: 14201,
    // endOfIssue gives a moment, but newFund wants an offset, so the hour is taken off here and
    // added back there. Both sides have to use the same full hour; otherwise the sale would close
    // at another moment than endOfIssue says.
    contents({ now }) {
      const hour = now() - (now() % HOUR)
      return [byLin(hour, [-5 * DAY, endOfIssue(hour) - hour])]
    },
    places: [{ ...HOME_FEED, rank: 50 }],
    lastText: '立即认购',
  },
  {
    name: 'new-fund-coming',
    planId: 14202,
    // One sale not yet open, starting two days on, beside one that opened a day ago and runs nine
    // days more.
    contents: ({ now }) => [byLin(now(), [2 * DAY, 16 * DAY]), bySu(now(), [-DAY, 9 * DAY])],
    lastText: '立即认购',
  },
  {
    name: 'new-fund-last-day',
    planId: 14203,
    // Five hours count from the last full hour, so between four and five remain: at 37 minutes
    // past, 4 hours and 23 minutes. The second offer clears its link to more funds.
    contents: ({ now }) => [
      byLin(now(), [-9 * DAY, 5 * HOUR], { bnt_text: '抓紧认购' }),
      bySu(now(), [-HOUR, 5 * HOUR], { fund_more_jump_url: '' }),
    ],
    lastText: '立即认购',
  },
  {
    name: 'new-fund-ended',
    planId: 14204,
    // Closed two days ago, and with the manager's picture cleared, so this sample covers two cases
    // at once.
    contents: ({ now }) => [bySu(now(), [-20 * DAY, -2 * DAY], { fund_manager_avatar: '' })],
    lastText: '已结束',
  },
  {
    name: 'comparison',
    planId: 13601,
    contents: [
      comparison(FUNDS.shortBond, { tf_title: '闲钱升级', tf_sub_title: '收益率比Sumlo高' }),
    ],
    places: [{ ...HOME_FEED, rank: 80 }],
    lastText: '去看看',
  },
  {
    name: 'comparison-halves',
    planId: 13602,
    contents: [
      comparison(FUNDS.bond, {
        theme_type: 2,
        rate_type: 2,
        tf_title: '稳健之选',
        tf_sub_title: '近一年跑赢货币基金',
        my_product_desc: '近一年涨跌幅',
        tf_product_desc: '近一年涨跌幅',
      }),
      comparison(
        FUNDS.yearBond,
        {
          theme_type: 2,
          rate_type: 3,
          tf_sub_title: '一年不用的钱，可以多赚一点',
          is_show_tip: 0,
          my_product_desc: '最高7日年化',
          tf_product_desc: '业绩比较基准',
          banner_btext: '了解详情',
        },
        { profit_rate: 3.2, profit_rate_format: '3.2%~4.1%' },
      ),
    ],
    lastText: '了解详情',
  },
]
