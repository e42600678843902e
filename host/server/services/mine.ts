// The two screens of a person's own page. Its assets: assets.ts.
import { amountOf, type Circumstances, type User } from '../../circumstances'
import type { Service } from '../service'
import { grayResultsOf } from './experiments'
import { createLists } from './favourites/lists'
import { PEOPLE } from './user-info'

const FRAME = '/fbp/fund/v1/rivo.com.kelmora.quarn.fubff.frame.vo.facade.FubffFrameVoService.'
const MEMBERS = '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.member.ao.facade.MemberPrizeService.'
const PAGES = '/h5/v6/pages/'

const ok = { retcode: '0', retmsg: 'ok' }

/**
 * The member level is the index: 1 gives 普通会员 and 6 gives 黑金会员. The first entry only fills index
 * 0, and a level above 6 would have no name.
 */
const LEVEL_NAMES = ['', '普通会员', '白银会员', '黄金会员', '铂金会员', '钻石会员', '黑金会员']
const USUAL_BUBBLE = 4

/**
 * Two more for each level: level 1 has 4 and level 6 has 14.
 */
const countPrivileges = (memberLevel: number) => 2 + 2 * memberLevel
/**
 * Takes whole cents and groups thousands: 963218 becomes 9,632.18. The minimum of two digits keeps
 * 100000 at 1,000.00 instead of 1,000.
 */
const toYuan = (cents: number) => (cents / 100).toLocaleString('en', { minimumFractionDigits: 2 })

/**
 * The result is spread into the core data, so for a new user both keys are absent from the answer,
 * not empty.
 */
function toMember({ user, memberLevel }: Circumstances) {
  if (user === 'new') return {}
  const count = countPrivileges(memberLevel)
  return {
    member_bubble: {
      member_level: memberLevel,
      bubble_type: USUAL_BUBBLE,
      bubble_desc: LEVEL_NAMES[memberLevel],
    },
    member_privilege: {
      item_key: 'privilege_data',
      title: `${count}项权益可享`,
      number: `${count}`,
      link: `${PAGES}vip/index/index`,
    },
  }
}

/**
 * The page is a path without a leading slash, since PAGES already ends in one; the icon is only
 * the varying part of the picture's name.
 */
const analysis = (
  item_key: string,
  title: string,
  icon: string,
  page: string,
  show_text: string[],
) => ({
  item_key,
  title,
  show_text,
  icon_link: `https://img.cdn.example.com/mine/analysis-${icon}.png`,
  link: PAGES + page,
})

/**
 * The two amounts are cents that go through amountOf for the user before they are formatted. The
 * report and score texts are the same for everybody who gets this list; new users are sent an
 * empty one instead.
 */
const toAnalyses = (user: User) => [
  analysis('profit_analysis', '收益分析', 'profit', 'basic-product/person/profit_analysis/index', [
    '今年',
    `+${toYuan(amountOf(user, 963218))}`,
  ]),
  analysis('financial_report', '理财报告', 'report', 'person/monthly-report/index', [
    '11月报告已出',
  ]),
  analysis('financial_analysis', '财智分', 'score', 'person/financial-score/index', ['85分']),
  analysis('saving_bill', '省钱账单', 'saving', 'person/saving-bill/index', [
    '已省',
    toYuan(amountOf(user, 128046)),
  ]),
]

/** Key, title, page, the existing user's figure or a way to each user's, and its unit. */
type TileRow = [string, string, string, number | ((user: User) => number), string]

/**
 * A plain number goes through amountOf, while a function's result is used as it stands. Either way
 * the number is sent as text.
 */
const toTiles = (user: User, rows: TileRow[]) =>
  rows.map(([item_key, title, page, figure, unit]) => ({
    item_key,
    title,
    link: PAGES + page,
    number: `${typeof figure === 'number' ? amountOf(user, figure) : figure(user)}`,
    unit,
  }))

const POINTS = 'action/points-mall/index/index'
/**
 * The second screen leaves this row out of one list by comparing references, so TOOLS must hold
 * this very object; an equal copy would stay in.
 */
const COUPONS: TileRow = ['coupon', '我的卡券', 'action/coupon-center/index', 2, '张']

const TOOLS: TileRow[] = [
  [
    'favorite',
    '我的自选',
    'entry/my-chosen/main/index',
    (user) => createLists(user).funds.length,
    '只',
  ],
  ['plbuy', '我的定投', 'invest/list/index', 3, '个'],
  COUPONS,
  ['salary_financing', '工资理财', 'trans-application/salary-invest/create', 1, '个'],
  ['repay_credit_card', '还信用卡', 'life/credit/index/index', 2, '张'],
  ['repay_loan', '还贷款', 'trans-application/loan/index/index', 1, '笔'],
  ['dream_plan', '梦想计划', 'trans-application/dream/index', 1, '个'],
]

/**
 * Both tool lists come from TOOLS, so a tool added there shows up in each. The points total, 3680,
 * stands in two tiles with different units and has to be changed in both.
 */
function toSecondScreen({ user, memberLevel }: Circumstances) {
  const tiles = (...rows: TileRow[]) => toTiles(user, rows)
  return {
    tool_data: tiles(...TOOLS),
    fin_tool_data: tiles(...TOOLS.filter((row) => row !== COUPONS)),
    score_data: tiles(['my_score', '我的积分', POINTS, 3680, '']),
    community_data: tiles(
      ['post', '我的帖子', 'discussion/main/mycomment/index', 8, '篇'],
      ['follow', '我的关注', 'discussion/main/myfollows/index', 21, '人'],
      ['my_community', '我的讨论区', 'content-product/discussion/square/index', 5, '个'],
    ),
    privilege_data: tiles(
      ['member_privilege', '我的权益', 'vip/index/index', countPrivileges(memberLevel), '项'],
      ['score', '我的积分', POINTS, 3680, '分'],
      COUPONS,
    ),
  }
}

export const mine: Record<string, Service> = {
  [`${FRAME}queryMineTabCoreData`](params, _request, { circumstances }) {
    const { user, memberLevel } = circumstances
    // The defaults cover a person without these fields: taking the first letter of a missing name
    // would throw, and a missing sex would be sent as the text "undefined".
    const { hide_name: name = '', sex = '' } = PEOPLE[user]
    // A new user is told apart throughout the answer: is_user_exist is 0, the level is 0 whatever
    // the circumstances say, and the bank card, membership and analyses are left out.
    const isNew = user === 'new'
    return {
      ...ok,
      front_end_trace_id: params.front_end_trace_id,
      gray_results: grayResultsOf(params.abt_expid_list, user),
      core_data: {
        user_info: {
          is_user_exist: isNew ? '0' : '1',
          name,
          first_name: name[0],
          sex: `${sex}`,
          vip_level: `${isNew ? 0 : memberLevel}`,
          ...(!isNew && { safe_card_bank_name: '远汀银行', safe_card_tail: '6218' }),
        },
        ...toMember(circumstances),
        asset_analysis_v2: isNew ? [] : toAnalyses(user),
      },
    }
  },

  [`${FRAME}queryMineTabSecondaryData`]: (_params, _request, { circumstances }) => ({
    ...ok,
    result: '0',
    secondary_data: toSecondScreen(circumstances),
  }),

  // Only acknowledges the click. Nothing is kept, so the bubble is the same in the next answer.
  [`${MEMBERS}reportBubbleClick`]: () => ok,
}
