// The index column: with tabs, ranked and overseas, and with every kind of second value.
import { indicatorsOf, WITHOUT_REAL_TIME } from '../../market/indices'
import { findListing, SECTORS } from '../../market/listings'
import { picture } from '../column-nodes'
import type { Content, Sample } from '../sample'
import { HOME_FEED, NEW_USERS_FEED } from './home'

type Values = Record<string, unknown>

/** What a tab shows, and of which indices. */
type Pool = [codes: string[], config: Values]

/**
 * The index without a rate during the day must stay among the first three, because the last tab of
 * index-caps cuts the list there to show that case.
 */
const BROAD = ['000705', WITHOUT_REAL_TIME, '000708', '399703']
const THEMES = ['399711', '399710', '399709']
/**
 * Nine codes, the three themes among them. The order here doesn't decide what is shown, as the
 * pools that use this list are ranked.
 */
const LEADERS = [...THEMES, '000705', '000706', '000708', '399702', 'HXI', 'HXTECH']
const INDUSTRIES = ['801080', '801730', '801050', '801780']

/**
 * This and the constants after it choose a row's second value. They are spread into a tab's
 * config, or into the base of the whole column as the overseas ones do.
 */
const REAL_TIME = { subInfoType: 'riseRate', subRateType: 'realtimeRiseRate' }
const MONTH = { subInfoType: 'riseRate', subRateType: 'rr1m' }
const FLOW = { subInfoType: 'mainNet', mainNetType: 'mainCapNetInflow1w' }
const VALUATION = { subInfoType: 'currentValuation' }
const SEARCHED = { subInfoType: 'faccSearchUsrCnt7dIndex' }
const BOUGHT = { subInfoType: 'fzzPurchUsrCnt7dSucceedIndex' }
const FOLLOWED = { subInfoType: 'selfSelectedUsrCur' }
const ADDED = { subInfoType: 'selfSelectedUsr7d' }

const CONSTITUENTS = { showMoreInfo: 'stockList' }
/**
 * toItems reads isRank from here and sorts the pool by its rate.
 */
const RANKED = { isRank: true, showTag: true, labelType: 'qualitativeLabel' }

const MORE = { moreJumpUrl: '/pages/finance-tools/stock-index/list' }

function toItem(code: string, tab: number, now: number) {
  // Each code in the pools needs a listing; the exclamation mark tells the type check so but tests
  // nothing.
  const listing = findListing(code)!
  // Compares by identity, so it relies on findListing handing out the very objects that SECTORS
  // holds. A copy would be taken for an ordinary index, of type 100 instead of 200.
  const isIndustry = SECTORS.includes(listing)
  // The indicators come last and win over the fields above if a name is the same. They depend on
  // now, which is why items are made per request.
  const data = {
    index_code: code,
    index_name: listing.name,
    exchange_abbr_zq: listing.market,
    index_biz_type: isIndustry ? '200' : '100',
    tab_index: String(tab),
    ...indicatorsOf(code, now),
  }
  // One index may stand in several tabs, so the tab is part of the id. In index-tabs, 801080
  // appears as 2-801080 and as 4-801080.
  return { id: `${tab}-${code}`, data }
}

/** A ranked pool stands by its main rate. */
function toItems([codes, config]: Pool, place: number, now: number) {
  // Places count from 0 and tabs from 1, the same shift that column makes for tabIndex.
  const items = codes.map((code) => toItem(code, place + 1, now))
  // The rate is turned into a number, since compared as text 9 would come after 10. A ranked index
  // must have a numeric rr_1y, because NaN would leave the order undefined.
  const rateOf = ({ data }: { data: Values }) => Number(data.rr_1y)
  // Sorts from the highest rate down. Sorting in place does no harm to the constants, as map has
  // just made this array.
  return config.isRank ? items.sort((one, other) => rateOf(other) - rateOf(one)) : items
}

/**
 * Works in two steps: the first call fixes head and pools, the second takes the time and builds
 * the content. The items of all pools form one flat list, tied to their tabs by tab_index. The
 * second pool gets tabIndex '2' and poolId '7101', and its items carry tab_index '2'. Config is
 * spread last, so a tab could set its own mainRateType.
 */
const column =
  (base: Values, ...pools: Pool[]) =>
  (now: number): Content => ({
    componentId: 1255,
    componentKey: 'c-stock-index-list',
    base: {
      ...base,
      pgTabData: pools.map(([, config], place) => ({
        tabIndex: String(place + 1),
        poolId: String(7100 + place),
        mainRateType: 'rr1y',
        ...config,
      })),
    },
    items: pools.flatMap((pool, place) => toItems(pool, place, now)),
  })

/**
 * Turns prepared columns into the contents of a sample. The clock is read only when the sample is
 * asked for, once for each column.
 */
const contents =
  (...columns: ReturnType<typeof column>[]): Sample['contents'] =>
  ({ now }) =>
    columns.map((toContent) => toContent(now()))

/** One kind of second value in both kinds of row. */
const bothRows = (columnTitle: string, plain: Values, ranked = plain) =>
  contents(
    column({ columnTitle }, [BROAD, plain]),
    column({ columnTitle: `${columnTitle}榜` }, [LEADERS, { ...ranked, ...RANKED }]),
  )

/**
 * One entry for each of LEADERS, the pool that bothRows ranks, so no row there lacks a logo. A
 * code added to LEADERS gets one too.
 */
const logoList = LEADERS.map((indexCode) => ({
  indexCode,
  companyName1: '澄川股份',
  logoImgUrl1: picture('column-star'),
}))

/**
 * Where bothRows gets two arguments, the ranked list shows the same second value as the plain one;
 * index-flow passes a third to show a month's inflow beside a week's. The overseas sample maps
 * over two kinds of second value and so yields two columns that differ in nothing else, with three
 * tabs of one index each.
 */
export const INDICES: Sample[] = [
  {
    name: 'index-tabs',
    planId: 125501,
    contents: contents(
      column(
        { columnTitle: '指数风向标', ...MORE },
        [BROAD, { tabName: '宽基指数', ...REAL_TIME, ...CONSTITUENTS }],
        [INDUSTRIES, { tabName: '热门行业', ...REAL_TIME }],
        [THEMES, { tabName: '估值水平', ...VALUATION }],
        [INDUSTRIES, { tabName: '资金流向', ...FLOW }],
        // Too short to be shown.
        [['HXI', 'HXTECH'], { tabName: '港湾市场', ...MONTH }],
      ),
    ),
    places: [{ ...HOME_FEED, rank: 20 }],
  },
  {
    name: 'index-ranked',
    planId: 125502,
    contents: contents(
      column({ columnTitle: '近一年领涨指数', capsType: 13, ...MORE }, [
        LEADERS,
        { ...REAL_TIME, ...CONSTITUENTS, ...RANKED },
      ]),
    ),
    places: [{ ...NEW_USERS_FEED, rank: 40 }],
  },
  {
    name: 'index-overseas',
    planId: 125503,
    contents: contents(
      ...[REAL_TIME, VALUATION].map((subInfo) =>
        column(
          {
            columnTitle: '放眼全球市场',
            capsType: 7,
            isOversea: true,
            mainRateType: 'rr1y',
            ...subInfo,
          },
          [['HXTECH'], { imgSrc: picture('index-harbour') }],
          [['WST100'], { imgSrc: picture('index-bridge') }],
          [['WST500'], { imgSrc: picture('index-skyline') }],
        ),
      ),
    ),
  },
  {
    name: 'index-caps',
    planId: 125504,
    contents: contents(
      column(
        { columnTitle: '大家都在看', capsType: 2, ...MORE },
        [BROAD, { tabName: '热搜', ...SEARCHED }],
        [THEMES, { tabName: '加仓', ...BOUGHT }],
        [INDUSTRIES, { tabName: '本周自选', ...ADDED }],
        // One of its three has no rate during the day.
        [BROAD.slice(0, 3), { tabName: '盘中异动', ...REAL_TIME }],
      ),
    ),
  },
  { name: 'index-period', planId: 125505, contents: bothRows('近期表现', MONTH) },
  {
    name: 'index-flow',
    planId: 125506,
    contents: bothRows('主力资金', FLOW, { ...FLOW, mainNetType: 'mainCapNetInflow1m' }),
  },
  { name: 'index-valuation', planId: 125507, contents: bothRows('指数估值', VALUATION) },
  { name: 'index-heat', planId: 125508, contents: bothRows('指数人气', FOLLOWED, BOUGHT) },
  {
    name: 'index-recommended',
    planId: 125509,
    contents: bothRows(
      '精选指数',
      { subInfoType: 'recommend', showMoreInfo: 'ugc', ugcCnt: '2.6万人正在讨论' },
      { subInfoType: 'companyLogo', logoList },
    ),
  },
]
