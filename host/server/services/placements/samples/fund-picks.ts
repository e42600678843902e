// One recommended product: the fund card, and the card for new users in each of its layouts.
import { COMMENTS } from '../../community/comments'
import { PEOPLE, type Person } from '../../community/people'
import { FUNDS, toFundItem } from '../../funds/funds'
import type { ComponentContent, Sample } from '../sample'
import { HOME_FEED, NEW_USERS_FEED } from './home'

/**
 * The result is meant to be spread into base, where these four fields lie beside the product's
 * texts.
 */
const comment = ({ name, image }: Person, tag: string, text: string) => ({
  user_name: name,
  user_avatar_src: image,
  user_tag_text: tag,
  user_comments: text,
})

/**
 * The comment's text ends in a bracketed mark for an emoji, which is part of the data and should
 * stay as typed.
 */
const BOND: ComponentContent = {
  componentId: 223,
  base: {
    title: '今日推荐',
    jump_more_url: '/pages/fund/market/index',
    recommandTip: '波动小，适合稳健打底',
    is_show_retreat: 1,
    ...comment(PEOPLE.walker, '持有1年', '拿了一年多，回撤很小，很安心[la/微笑]'),
  },
  items: [toFundItem(FUNDS.bond)],
}

/**
 * Same comment fields as the bond card, but here show_user_comments is set next to them.
 */
const MORVIT: ComponentContent = {
  componentId: 370,
  base: {
    title: '零钱好去处',
    recommandTip: '随用随取，天天有收益',
    btnText: '转入试试',
    isOverPlus: true,
    show_user_comments: true,
    ...comment(PEOPLE.orange, '持有中', '工资到账就转进来，要用的时候随时能取。'),
  },
  items: [toFundItem(FUNDS.monthBond, { union_id: '1' })],
}

/**
 * The extra fields replace the fund's single rate with a range given as ready text, 3.2%~4.1%,
 * under its own caption.
 */
const RANGE: ComponentContent = {
  componentId: 223,
  base: { title: '定期精选', more_btn_txt: '更多定期', jump_more_url: '/pages/fund/market/index' },
  items: [
    toFundItem(FUNDS.yearBond, {
      rate_key_val_unit: 2,
      profit_rate_format: '3.2%~4.1%',
      profit_rate_key_text: '业绩比较基准',
    }),
  ],
}

/**
 * A label list with one entry, filed under spid and code joined by an underscore. FALLEN uses it
 * three times, for the name, picture and text of its comment, and all three must name the fund
 * that its item shows.
 */
const labelOfHealth = (labelValue: string) => [
  { fundcode: `${FUNDS.health.spid}_${FUNDS.health.code}`, labelValue },
]

/** Without a head; its comment is longer than the card shows. */
const FALLEN: ComponentContent = {
  componentId: 223,
  base: { is_show_retreat: 1, btnText: '开始定投' },
  third: {
    label_data: {
      46324: labelOfHealth(PEOPLE.saver.name),
      46323: labelOfHealth(PEOPLE.saver.image),
      46322: labelOfHealth(
        '医药这两年确实难熬，不过估值已经到了历史低位。我没有一次买入，而是每周定投一点，跌得多就多投一些，慢慢把成本摊下来，打算至少再坚持三年看看，行业的长期需求一直都在。',
      ),
    },
  },
  items: [
    toFundItem(FUNDS.health, {
      max_drawdown_Info: { max_drawdown_desc: '近3年最大回撤', max_drawdown_value: '35.20' },
    }),
  ],
}

/**
 * Base is spread after the default title and button, so a layout may replace them, as BLUE_LAYOUT
 * does with the title. Leaving out product is fine, since spreading undefined adds nothing.
 */
const forNewUsers = (base: object, product?: object, third?: ComponentContent['third']) => ({
  componentId: 164,
  base: { title: '新人专享', btnText: '买一笔试试', ...base },
  third,
  items: [toFundItem(FUNDS.monthBond, { ...product })],
})

/**
 * The marks between dollar signs stay in the text as they are, and no third is passed with values
 * for them. label_info has to be JSON text of a list, not the list itself.
 */
const CASH_LAYOUT = forNewUsers(
  {
    showType: 1,
    slmInfo: '你的Sumlo有$slmbalance$元，本产品收益率高$rateupper$',
    slmLimitMoney: 100000,
  },
  { label_info: JSON.stringify([{ label_value_show: '1元起购' }]) },
)

/**
 * Adds a comment to the layout, plus two fields of the product: a line of recommendation and a
 * holding time.
 */
const BLUE_LAYOUT = forNewUsers(
  {
    showType: 2,
    title: '第一笔理财',
    ...comment(PEOPLE.orange, '新手', '第一次买基金就选了它，一个月下来比放着不动强多了。'),
  },
  { recommend: '短期闲钱，稳稳起步', recommended_holding_time: 1 },
)

/**
 * asset_key is fund, and vrn_points files its record under that same key, so the two must change
 * together. The record is JSON text. Keep descRed an exact piece of desc, as 8元红包 is now.
 */
const POINTS = forNewUsers(
  {
    isJifen: 1,
    jifenText: '你有$balance$积分，买入可抵$deduct_money$元',
    showDesc: 1,
    desc: '首次买入满1000元，再得8元红包，次日到账',
    descRed: '8元红包',
  },
  { asset_key: 'fund' },
  {
    vrn_points: {
      fund: JSON.stringify({ balance: 12345, points_use_flag: 1, exchange_rate: '1|2' }),
    },
  },
)

/**
 * The two tips use plain quotes, so ${money} stays in the text as a mark and isn't filled in by
 * TypeScript. With backquotes the name would be looked up here and the file would not compile.
 */
const FESTIVAL = forNewUsers(
  {
    title: '新春有礼',
    is_no_show_retreat: 1,
    isFestivals2024: 2,
    festivals2024_tips_a: '${money}元红包已到账',
    festivals2024_tips_b: '现在买入，可领${money}元新春红包',
  },
  {},
  { label_data: {}, score_act: { state: 1, score_amount: 1888 } },
)

/**
 * The id is set after the spread and changes 164 to 362. The pool joins the ids of all COMMENTS
 * with a bar, so a comment added there joins it without a change here.
 */
const RANDOM_COMMENT = {
  ...forNewUsers({
    showOverPlus: 1,
    btnText: '转入试试',
    jump_link: '/pages/halvek/index/index',
    comments_from: 1,
    comments_ids_pool: COMMENTS.map(({ id }) => id).join('|'),
  }),
  componentId: 362,
}

/**
 * The rank of -10 lies below the 10, 20 and 30 that the new user's columns have in the same feed,
 * and pick-morvit's 45 lies above them. Keep these in mind together when moving a card.
 */
export const FUND_PICKS: Sample[] = [
  { name: 'pick-bond', planId: 22301, contents: [BOND], places: [{ ...HOME_FEED, rank: 5 }] },
  { name: 'pick-range-and-fall', planId: 22302, contents: [RANGE, FALLEN] },
  {
    name: 'pick-morvit',
    planId: 37001,
    contents: [MORVIT],
    places: [{ ...NEW_USERS_FEED, rank: 45 }],
    lastText: '+2.3500%',
  },
  {
    name: 'pick-new-user',
    planId: 16402,
    contents: [CASH_LAYOUT],
    places: [{ ...NEW_USERS_FEED, rank: -10 }],
    lastText: '1元起购',
  },
  { name: 'pick-new-user-blue', planId: 16403, contents: [BLUE_LAYOUT] },
  { name: 'pick-new-user-rewards', planId: 16404, contents: [POINTS, FESTIVAL] },
  { name: 'pick-new-user-comment', planId: 36201, contents: [RANDOM_COMMENT], lastText: '：' },
]
