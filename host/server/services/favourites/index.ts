// The favourites service. It remembers each user's changes until the server restarts.
import { perUser } from '../../per-user'
import type { Service } from '../../service'
import { toBeijingText } from '../clock'
import { FUNDS } from '../funds/funds'
import { marketTimeAt, momentOf } from '../market/hours'
import { toPage } from './entries'
import { estimateAt } from './figures'
import { labelsOf } from './labels'
import { createLists, type Kept, type Lists } from './lists'
import { findProduct } from './products'
import { queryMyRelatedIndex } from './related'

export const FAVOURITES =
  '/fbp/dp/v1/rivo.com.kelmora.quarn.fuapl.user.favorite.ao.facade.FuaplUserFavoriteAoService.'
export const ITEMS = '/fbp/fund/v1/fund.fuitem_dc_query_ao.FuitemDcQueryAo.'

export const OK = { retcode: '0', retmsg: 'ok' }
const UNKNOWN = { retcode: '61620404', retmsg: '没有找到这个产品' }

interface Ref {
  fund_code?: string
  union_id?: string
}

/**
 * `||` rather than `??`: `toFavorItem` sends the unused field as an empty text, which must fall
 * through to the other.
 */
const codeOf = (ref?: Ref) => ref?.fund_code || ref?.union_id

const placeOf = (list: Kept[], code?: string) =>
  list.findIndex(({ product }) => product.code === code)

/**
 * Hands out the kept array itself, so callers have to change it in place for the change to last.
 */
const followed = (lists: Lists, type?: number) => (type === 1 ? lists.indices : lists.funds)

/** New favourites stand first. Answers how many were new. */
function follow(list: Kept[], products: Kept['product'][], addedAt: number) {
  // What is already followed keeps its place and its date.
  const added = products.filter(({ code }) => placeOf(list, code) < 0)
  list.unshift(...added.map((product) => ({ product, addedAt })))
  return added.length
}

function move(list: Kept[], { favor_change, favor_back }: Record<string, Ref | undefined>) {
  const from = placeOf(list, codeOf(favor_change))
  if (from < 0) return UNKNOWN
  const [moved] = list.splice(from, 1)
  // Looked up after the removal, which shifts what follows. In A, B, C, moving A before C finds C
  // at 1 and gives B, A, C; its earlier place 2 would put A last. Without a known `favor_back` the
  // product goes to the end.
  const to = placeOf(list, codeOf(favor_back))
  list.splice(to < 0 ? list.length : to, 0, moved)
  return OK
}

type Method = (params: Record<string, any>, lists: Lists, now: number) => object

const METHODS: Record<string, Method> = {
  queryFavorList(query, lists, now) {
    const { isEnd, ...page } = toPage(followed(lists, query.type), query, lists, now)
    return { ...page, is_end: isEnd }
  },

  queryPositionList(query, lists, now) {
    const { isEnd, ...page } = toPage(lists.holdings, query, lists, now)
    const total = page.favor_out_list.reduce((sum, entry) => sum + Number(entry.estimate_profit), 0)
    return { ...page, is_over: isEnd, estimate_totalmoney: String(total) }
  },

  queryFundLabelList: ({ item_list }) => ({
    fund_label_out_list: labelsOf(item_list, 'base_item_one'),
  }),

  queryIndexLabelList: ({ item_list }) => ({ label_out_list: labelsOf(item_list, 'base_item') }),

  queryMyRelatedIndex,

  addFavorFund({ favor_item_list = [], type }, lists, now) {
    const products = favor_item_list.map((ref: Ref) => findProduct(codeOf(ref)))
    // All or nothing: one unknown code refuses the whole request before anything is added.
    if (!products.every(Boolean)) return UNKNOWN
    follow(followed(lists, type), products, now)
    return OK
  },

  cancelFavorFund({ favor_item_list = [], delete_all, type }, lists) {
    const list = followed(lists, type)
    const codes = favor_item_list.map(codeOf)
    const left = delete_all ? [] : list.filter(({ product }) => !codes.includes(product.code))
    // Empties and refills the same array; a new one would not reach `lists`.
    list.splice(0, list.length, ...left)
    return OK
  },

  updateFavorFund: (params, lists) => move(followed(lists, params.type), params),

  updatePosition: (params, lists) => move(lists.holdings, params),

  importPositionFavors(_, { funds, holdings }, now) {
    // Only the products are taken over, without the money. Those already followed aren't counted,
    // so a second import right away answers 0.
    const held = holdings.map(({ product }) => product)
    return { succ_num: follow(funds, held, now), index_succ_num: 0, fail_favor_item: [] }
  },

  queryFavorSceneSwitch: (_, lists) => ({ switch_status: Number(lists.isSmartSort) }),

  updateFavorSceneSwitch({ switch_status }, lists) {
    // Anything but the number 1 switches it off.
    lists.isSmartSort = switch_status === 1
    return OK
  },
}

/** The older way to ask for the same, by the commands that take names such as "910101_1800007030___". */
const COMMANDS: Record<string, Method | undefined> = {
  ffav_check_is_exist_c: ({ codes }, { funds }) => ({
    data: JSON.stringify({
      favorFundList: funds
        .map(({ product }) => product)
        .filter(({ code }) => codes.includes(code))
        .map(({ code, spid, hasFundCode }) =>
          hasFundCode ? { fundCode: code, spid } : { unionId: code, spid },
        ),
    }),
  }),
  ffavi_insert_favor_c: (query, lists, now) => METHODS.addFavorFund(query, lists, now),
  // Removes the products, in spite of its name. `command` passes on neither `type` nor
  // `delete_all`, so just the named ones go, from the funds.
  ffavi_update_favor_c: (query, lists, now) => METHODS.cancelFavorFund(query, lists, now),
}

const command: Method = ({ cmd, fund_list }, lists, now) => {
  // Of each name only the part before the first underscore counts: "910101_1800007030___" gives
  // "910101".
  const codes = String(fund_list)
    .split('|')
    .map((name) => name.split('_')[0])
  const favor_item_list = codes.map((fund_code) => ({ fund_code }))
  // An unknown command changes nothing and still answers OK.
  return COMMANDS[cmd]?.({ codes, favor_item_list }, lists, now) ?? OK
}

function toLastEstimate(fund_code: string, now: number) {
  const product = findProduct(fund_code)
  // An empty array vanishes in the caller's `flatMap`, so unknown products and those without a
  // rate are left out of the answer.
  if (product?.rate === undefined) return []
  const time = marketTimeAt(now)
  // Minute 30.2 has the index 31. A time of "2026-12-25 10:30:00" shortens to "202612251030".
  const fund_estimate = {
    ...estimateAt(product, time),
    current_index: Math.ceil(time.minutes),
    estimate_time: toBeijingText(momentOf(time)).replace(/\D/g, '').slice(0, 12),
  }
  return { fund_code, fund_estimate }
}

export function createFavourites(): Record<string, Service> {
  // Made once for all methods, so a change by one is seen by the others; each call of
  // `createFavourites` starts with lists of its own.
  const listsOf = perUser(createLists)
  // A method's answer is spread over `OK`, so it need not give a retcode, and that of `UNKNOWN`
  // wins.
  const toService =
    (method: Method): Service =>
    (params, _request, occasion) => ({
      ...OK,
      ...method(params, listsOf(occasion), occasion.now()),
    })

  return {
    ...Object.fromEntries(
      Object.entries(METHODS).map(([name, method]) => [FAVOURITES + name, toService(method)]),
    ),
    '/fcgi/vrn_comm_call.fcgi': toService(command),
    // Needs no lists, as the estimates don't depend on the user.
    [`${ITEMS}QueryFundLastEstimate`]: ({ fund_code_vec = [] }, _request, { now }) => ({
      ...OK,
      fund_last_estimate: fund_code_vec.flatMap((code: string) => toLastEstimate(code, now())),
    }),
    '/resources/vtools/my_chosen_fund_gray_utf8.json': () => ({
      my_chosen_fund_gray: [{ fundcode: FUNDS.halfYearBond.code, spid: FUNDS.halfYearBond.spid }],
    }),
  }
}
