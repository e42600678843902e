// The hot topics, as a list and as one large card, and the industry ranking.
import { indicatorsOf, WITHOUT_REAL_TIME } from '../../market/indices'
import { findListing, SECTORS } from '../../market/listings'
import { picture } from '../column-nodes'
import type { Sample, SubItem } from '../sample'
import { HOME_FEED, NEW_USERS_FEED } from './home'

const SHOP = '/pages/action/shop/hot-chance-index/index'

/**
 * Both codes must be in the listings: the `!` silences the type check only, and the topics below
 * are built while the module loads, so an unknown code would throw at import.
 */
function topic(sector: string, index: string, extract: string): SubItem {
  const content = JSON.stringify({
    hotTopic: { extract },
    industry: `${sector}-${findListing(sector)!.name}`,
    correlationIndex: [`${index}-${findListing(index)!.market}`],
    shopPageUrl: `${SHOP}?topic=${sector}`,
  })
  // `content` is already a text here, and it is wrapped in a second text. A reader has to parse
  // `materialContent` first and then the `content` inside it.
  return { id: sector, data: { materialContent: JSON.stringify({ content }) } }
}

const CHIPS = topic('801080', '000708', '算力需求持续释放，芯片产业链迎来新一轮景气周期')
const ENERGY = topic('801730', '399711', '储能装机再创新高，绿色能源有望走强')
const BANKS = topic('801780', WITHOUT_REAL_TIME, '中期分红陆续落地，高股息资产受关注')
const MEDICINE = topic('801150', '399710', '创新药出海提速')

/**
 * `base` is spread last, so a sample can add fields such as a second feature text and could also
 * replace the title.
 */
const single = (item: SubItem, base: object) => ({
  componentId: 1278,
  base: { title: '今日热点', featureTextOne: '{行业名称}行业景气度回升', ...base },
  items: [item],
})

interface Tab {
  type: number
  name: string
  desc?: string
  /** The indicator by which the sectors stand, the highest first unless `isAscending`. */
  by: string
  isAscending?: boolean
  /**
   * Gets the sector's indicators and its place after sorting, counted from 0. The fields it
   * returns are spread last into the ranking entry, so a key shared with the common fields would
   * replace them.
   */
  describe(indicators: Record<string, string>, place: number): Record<string, string>
}

const STREAKS: Tab = {
  type: 1,
  name: '连涨连跌',
  desc: '连续同向波动的行业，趋势更值得留意',
  by: 'rr_1w',
  // The days are made up from the place, not counted. With a positive `rr_1w` the places 0, 1 and
  // 2 get 5, 4 and 3 rising days; otherwise they get 2, 3 and 4 falling days. The other direction
  // is '0'.
  describe: ({ rr_1w, rr_1w_desc }, place) => ({
    ranking_value: Number(rr_1w).toFixed(2),
    ranking_desc: rr_1w_desc,
    suu_days: String(Number(rr_1w) > 0 ? 5 - place : 0),
    sdd_days: String(Number(rr_1w) > 0 ? 0 : 2 + place),
  }),
}

const VALUATION: Tab = {
  type: 2,
  name: '行业估值',
  desc: '和自己的历史相比，现在贵不贵',
  by: 'valuation_ind_value',
  isAscending: true,
  // The level is sent as the main value and the number that decides the order as its description.
  // Ascending order puts the lowest valuation first.
  describe: ({ valuation_ind_level, valuation_ind_value }) => ({
    ranking_value: valuation_ind_level,
    ranking_desc: valuation_ind_value,
  }),
}

/**
 * One `by` serves both the sorting and the displayed value, so the two can't drift apart. The
 * indicator is passed on unformatted.
 */
const flow = (type: number, name: string, by: string, ranking_desc: string): Tab => ({
  type,
  name,
  by,
  describe: (indicators) => ({ ranking_value: indicators[by], ranking_desc }),
})

const INFLOW = {
  ...flow(3, '资金流入', 'main_cap_net_inflow_1w', '近7日主力净流入'),
  desc: '看看主力资金最近在买什么',
}
/**
 * Ascending order brings the smallest net inflow to the top, so sectors with a net outflow come
 * before those with an inflow.
 */
const OUTFLOW = {
  ...flow(4, '资金冷门', 'main_cap_net_inflow_1m', '近1月主力净流入'),
  isAscending: true,
}

/**
 * Looks up each sector's facts once, so that sorting and description use the same values. For a
 * descending tab, 3 against 5 gives (3 - 5) * -1 = 2, which puts 5 first. The sort works on the
 * mapped array and leaves `SECTORS` in its own order. Only the first three remain, and `place` is
 * counted after that.
 */
function toRanking({ type, by, isAscending, describe }: Tab, now: number) {
  const index_list = SECTORS.map((sector) => ({ sector, facts: indicatorsOf(sector.code, now) }))
    .sort(
      (one, other) => (Number(one.facts[by]) - Number(other.facts[by])) * (isAscending ? 1 : -1),
    )
    .slice(0, 3)
    .map(({ sector, facts }, place) => ({
      index_code: sector.code,
      index_code_zq: `01${sector.code}`,
      index_name: sector.name,
      rise_rate_value: Number(facts.rr_1y).toFixed(2),
      rise_rate_desc: facts.rr_1y_desc,
      ...describe(facts, place),
    }))
  return { ranking_type: String(type), index_list }
}

/**
 * Returns a function, so the rankings are computed for the occasion's time and not at load. `tab`
 * and `ranking_list` come from the same array and match entry by entry. `tab_index` follows the
 * argument order while `tab_type` stays with the tab: OUTFLOW before INFLOW gives indices 1 and 2
 * but types '4' and '3'.
 */
const ranking =
  (componentId: number, base: object, ...tabs: Tab[]): Sample['contents'] =>
  ({ now }) => [
    {
      componentId,
      base: {
        moreJumpUrl: '/pages/finance-tools/industry/list',
        tab_num: tabs.length,
        tab: tabs.map(({ type, name, desc }, place) => ({
          tab_name: name,
          tab_index: place + 1,
          tab_type: String(type),
          tab_desc: desc,
        })),
        ...base,
      },
      third: {
        vrn_query_index_ranking: { ranking_list: tabs.map((tab) => toRanking(tab, now())) },
      },
    },
  ]

export const SECTOR_COLUMNS: Sample[] = [
  {
    name: 'sector-hot-list',
    planId: 127701,
    contents: [
      {
        componentId: 1277,
        base: { title: '热点机会', moreLink: SHOP },
        items: [CHIPS, MEDICINE, BANKS, ENERGY],
      },
    ],
    places: [{ ...HOME_FEED, rank: 40 }],
  },
  {
    name: 'sector-hot-single',
    planId: 127801,
    contents: [single(ENERGY, { featureTextTwo: '政策支持力度持续加大' })],
    places: [{ ...NEW_USERS_FEED, rank: 45 }],
  },
  {
    name: 'sector-hot-without-rate',
    planId: 127802,
    contents: [single(BANKS, { featureImage: picture('column-saving'), jumpUrlType: 'shopPage' })],
  },
  {
    name: 'sector-ranking',
    planId: 68501,
    contents: ranking(685, { title: '大数据选行业' }, STREAKS, VALUATION, INFLOW),
    places: [{ ...HOME_FEED, rank: 70 }],
  },
  {
    name: 'sector-ranking-caps',
    planId: 68701,
    contents: ranking(687, { title: '从估值看行业', capsType: 1 }, VALUATION, STREAKS),
  },
  {
    name: 'sector-ranking-flow',
    planId: 68502,
    contents: ranking(685, { title: '主力资金动向' }, OUTFLOW, INFLOW),
  },
]
