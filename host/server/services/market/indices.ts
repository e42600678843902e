// Quotes, constituents, indicators and curves of the indices and sectors.
import type { Service } from '../../service'
import { toBeijingText } from '../clock'
import { marketTimeAt, MINUTES_A_DAY, momentOf } from './hours'
import { findListing } from './listings'
import { chanceOf, priceAt, quoteOf } from './prices'

const SERVICES = '/fbp/fund/v1/rivo.com.kelmora.quarn.'
const QUOTES = `${SERVICES}fuapl.item.ao.facade.FuaplItemAoService.`
const MATERIAL = `${SERVICES}furecom.material.query.ao.facade.FurecomMaterialQueryAoService.`
const SHOP = `${SERVICES}fushop.core.ao.FuShopCoreAoService.`

const OK = { retcode: '0', retmsg: 'ok' }

/** This index is worked out only after the close. */
export const WITHOUT_REAL_TIME = '000707'

/** A day's curve has 40 points. */
const MINUTES_A_POINT = 6

const STOCKS = `
  澄川股份 北辰微电 云杉医药 嘉禾食品 远帆新能 青屿银行 岚峰智控 沐光材料 砚山矿业 星澜汽车
  长汀精密 临溪生物 松原软件 白鹭光电 和畅电气 锦川酒业
`
  .trim()
  .split(/\s+/)

/** Each period's indicator, its length in trading days and its label. */
const PERIODS: [string, number, string][] = [
  ['rr_1w', 5, '近7日涨跌幅'],
  ['rr_1m', 21, '近1月涨跌幅'],
  ['rr_3m', 63, '近3月涨跌幅'],
  ['rr_6m', 126, '近6月涨跌幅'],
  ['rr_1y', 250, '近1年涨跌幅'],
  ['rr_3y', 750, '近3年涨跌幅'],
]

const QUALITIES = ['景气回升', '政策利好', '长期配置', '业绩稳健']
const QUANTITIES = ['资金持续流入', '近1月新高', '连涨3天', '放量上涨']

/** All that the servers know of an index from its last close. Placements carry it, too. */
export function indicatorsOf(code: string, now: number): Record<string, string> {
  // The code is part of the seed, so each index has figures of its own. The time isn't, so they
  // stay the same from call to call.
  const chance = (topic: string) => chanceOf(`${topic}/${code}`)
  const count = (topic: string, most: number) => String(Math.round(chance(topic) * most))
  // Taking off 0.3 lets money flow out as well: with a most of 4e9, a chance of 0.1 gives
  // -800000000 and one of 0.5 gives 800000000.
  const inflow = (topic: string, most: number) => String(Math.round((chance(topic) - 0.3) * most))
  // The first word serves as the topic, so the two lists of labels draw separately, and changing a
  // first word changes the draw.
  const oneOf = (words: string[]) => words[Math.floor(chance(words[0]) * words.length)]
  const { day } = marketTimeAt(now)
  // The end of the trading day before the current one, so the rises hold still while the market
  // trades. During a Monday's trading it is Friday at 15:00.
  const lastClose = momentOf({ day: day - 1, minutes: MINUTES_A_DAY })
  const rise = (days: number) => quoteOf(code, lastClose, days).percent.toFixed(4)
  const periods = PERIODS.flatMap(([name, days, label]) => [
    [name, rise(days)],
    [`${name}_desc`, label],
  ])
  // Value and level come from one draw, so they agree: 37 gives level floor(37 / 20) + 1 = 2.
  const percentile = chance('valuation') * 100
  return {
    nvr_daily_growth_rate_dsp: rise(1),
    nvr_daily_growth_rate_dsp_desc: '昨日涨跌幅',
    ...Object.fromEntries(periods),
    qualitative_label: oneOf(QUALITIES),
    quantitative_label: oneOf(QUANTITIES),
    valuation_ind_value: percentile.toFixed(2),
    valuation_ind_level: String(Math.floor(percentile / 20) + 1),
    main_cap_net_inflow_1w: inflow('week', 4e9),
    main_cap_net_inflow_1m: inflow('month', 2e10),
    facc_search_usr_cnt_7d_index: count('searched', 90000),
    fzz_purch_usr_cnt_7d_succeed_index: count('bought', 14000),
    self_selected_usr_7d: count('added', 9000),
    self_selected_usr_cur: count('followed', 800000),
  }
}

/**
 * Codes without a listing are dropped without an error, and a missing list counts as empty.
 */
const listed = (codes: string[] = []) => codes.filter(findListing)

function toQuote(code: string, now: number) {
  const { price, percent } = quoteOf(code, now)
  // Without real time the price and rate are still sent, but as empty text.
  const isLive = code !== WITHOUT_REAL_TIME
  return {
    index_code: code,
    index_name: findListing(code)?.name,
    as_of_time: toBeijingText(momentOf(marketTimeAt(now))),
    realtime_price: isLive ? price.toFixed(2) : '',
    realtime_rise_rate: isLive ? percent.toFixed(2) : '',
  }
}

/** Only the indicators that are named; all without a list. */
function toMaterial(code: string, now: number, fields?: string[]) {
  const all = Object.entries(indicatorsOf(code, now))
  // An empty list of fields is still a list and leaves no indicators.
  const wanted = all.filter(([name]) => !fields || fields.includes(name))
  return { index_code: code, indicator_data: JSON.stringify(Object.fromEntries(wanted)) }
}

/** Single stocks swing further than their index. */
function toStockGroup(code: string, now: number) {
  const weightOf = (name: string) => chanceOf(code + name)
  // Sorts a copy, since sort works in place and STOCKS is shared. The weights depend on index and
  // name alone, so an index keeps its six stocks.
  const heaviest = [...STOCKS].sort((one, other) => weightOf(other) - weightOf(one)).slice(0, 6)
  // The stock's name stands in for a code, so a stock shows the same change in every index: 0.8
  // percent becomes 2.40.
  const stock_list = heaviest.map((name) => ({
    i_stock_name: name,
    i_change_percent: (quoteOf(name, now).percent * 3).toFixed(2),
  }))
  return { index_code: code, stock_list }
}

/** Of the last day that has closed, where there is no real time. */
function toCurve(code: string, now: number) {
  const latest = marketTimeAt(now)
  const closed = { day: latest.day - 1, minutes: MINUTES_A_DAY }
  const { day, minutes } = code === WITHOUT_REAL_TIME ? closed : latest
  // The last point is capped at the present minute: after 32 minutes there are six points, at 6,
  // 12, 18, 24, 30 and 32. At the very opening there are none.
  const pricePoint = Array.from({ length: Math.ceil(minutes / MINUTES_A_POINT) }, (_, place) =>
    priceAt(code, { day, minutes: Math.min((place + 1) * MINUTES_A_POINT, minutes) }),
  )
  // The close before the day that is drawn, which for the index without real time lies one trading
  // day further back.
  const preClose = priceAt(code, { day: day - 1, minutes: MINUTES_A_DAY })
  return { data: { index_code: code, pricePoint, preClose } }
}

const material: Service = ({ index_codes, indicator_fields }, _request, { now }) => ({
  ...OK,
  records: listed(index_codes).map((code) => toMaterial(code, now(), indicator_fields)),
})

export const indices: Record<string, Service> = {
  [`${QUOTES}QueryIndexRealtimeQuote`]: ({ index_code_list }, _request, { now }) => ({
    ...OK,
    realtime_quota_list: listed(index_code_list).map((code) => toQuote(code, now())),
  }),

  [`${QUOTES}QueryIndexConstituentStockQuote`]: ({ index_code_list }, _request, { now }) => ({
    ...OK,
    index_stock_list: listed(index_code_list).map((code) => toStockGroup(code, now())),
  }),

  [`${QUOTES}GeneralMinutePoints`]({ index_code = [] }, _request, { now }) {
    // This call wraps each code in an object, unlike the others, which send plain codes.
    const codes = index_code.map((entry: { index_code: string }) => entry.index_code)
    return { ...OK, data: listed(codes).map((code) => toCurve(code, now())) }
  },

  [`${MATERIAL}QueryIndexMaterialInfo`]: material,
  [`${MATERIAL}BatchQueryIndexMaterialInfo`]: material,

  // A call within a call: the parameters arrive as JSON text and the result leaves as JSON text.
  // Parameters that can't be parsed throw.
  [`${SHOP}ExecuteShopAction`]({ api_name, api_params }, _request, { now }) {
    if (api_name !== 'QueryIndexRealtimeBatch')
      return { retcode: '404', retmsg: '店铺没有这项服务' }
    const { index_code_list, indicator_fields } = JSON.parse(api_params)
    // Without a list of indicators none are added here, whereas toMaterial by itself would give
    // all.
    const realtime_quota_list = listed(index_code_list).map((code) => ({
      ...toQuote(code, now()),
      ...(indicator_fields && toMaterial(code, now(), indicator_fields)),
    }))
    return { ...OK, api_rsp: JSON.stringify({ realtime_quota_list }) }
  },
}
