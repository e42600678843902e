// The lists of the visitors' home page: steady products by tab, and fund picks.
import { toBeijingText } from '../../../clock'
import { endOfIssue, FUNDS, toFundItem } from '../../../funds/funds'
import type { Content, Sample } from '../../sample'

const PAGE_ID = '100000000122'
const DAY = 86400000

/**
 * The labels travel as a JSON text inside the item's data, in argument order: `labels('HOT')`
 * gives [{"label_value_show":"HOT"}] as text.
 */
const labels = (...texts: string[]) => ({
  label_info: JSON.stringify(texts.map((label_value_show) => ({ label_value_show }))),
})

/**
 * A tab's number is its index plus one. The `inTab` calls repeat these numbers by hand, so
 * reordering the tabs means changing them too.
 */
const TABS = ['灵活取用', '短期理财', '长期稳健']

/**
 * Borrows its parameter types from `toFundItem`, so it follows that signature. A `tab_index` in
 * `more` would win over the argument.
 */
const inTab = (tab_index: number, ...[fund, more]: Parameters<typeof toFundItem>) =>
  toFundItem(fund, { tab_index, ...more })

/**
 * The `wire` fields are laid over the sent item and not put into its base, so `extra_data` stands
 * beside `content_id` in a content item. Its keys are the tab numbers 1 to 3. The data of
 * 'spoiled' is a string, which `toSubContent` passes on untouched, so the broken text reaches the
 * reader.
 */
const STEADY: Content = {
  componentId: 101,
  base: {
    tab: TABS.map((label, index) => ({ tab_index: index + 1, label })),
    bnt_text: '去看看',
  },
  items: [
    inTab(1, FUNDS.bond, labels('随时可取')),
    inTab(1, FUNDS.monthBond, { ...labels('HOT'), recommend: '按月滚动，到期可取;波动小' }),
    inTab(2, FUNDS.shortBond, labels('新用户专享')),
    inTab(2, FUNDS.halfYearBond, { buy_state: '4' }),
    inTab(3, FUNDS.yearBond, {
      profit_rate_format: '3.20%~4.10%',
      profit_rate_key_text: '业绩比较基准',
    }),
    inTab(3, FUNDS.fof, labels('稳中求进')),
    // Belongs to no tab, and can't be read.
    toFundItem(FUNDS.abroad),
    { id: 'spoiled', data: '{"fund_code":' },
  ],
  wire: {
    extra_data: JSON.stringify(
      Object.fromEntries(TABS.map((_, index) => [index + 1, { rank: `steady-${index + 1}` }])),
    ),
  },
}

/**
 * A function of the time because the new issue's dates are relative: its subscription starts 2 *
 * 86400000 = 172800000 ms before `now`. As a constant it would keep the dates of the moment the
 * module loaded.
 */
const toPicks = (now: number): Content => ({
  componentId: 101,
  base: { show_fav: 1, show_reviews: 1 },
  items: [
    toFundItem(FUNDS.technology, {
      ...labels('热门'),
      recommended_holding_time: 365,
      comment: '聚焦科技龙头，波动较大，适合长期持有',
    }),
    toFundItem(FUNDS.newIssue, {
      ...labels('新品首发'),
      is_newly_issued: 1,
      subscribe_start_time: toBeijingText(now - 2 * DAY),
      subscribe_end_time: toBeijingText(endOfIssue(now)),
    }),
    toFundItem(FUNDS.dividend, { recommended_holding_time: 180 }),
    toFundItem(FUNDS.health, { buy_unified_state: '7' }),
    toFundItem(FUNDS.abroad, { ...labels('定投优选'), recommended_holding_time: 730 }),
  ],
})

export const LISTS: Sample[] = [
  {
    name: 'visitors-steady',
    planId: 31331,
    contents: [STEADY],
    places: [{ page: PAGE_ID, position: `${PAGE_ID}0001` }],
    openedBy: 'nothing',
  },
  {
    name: 'visitors-picks',
    planId: 31332,
    contents: ({ now }) => [toPicks(now())],
    places: [{ page: PAGE_ID, position: `${PAGE_ID}0002` }],
    openedBy: 'nothing',
  },
]
