/*
 * Answers what is placed on a page. Finders choose samples at each request and have the table turn
 * them into positions; forms then write those as nested positions or as one flat list, and the
 * recommendation queries as plans. The one state that changes is the set of written-off red dots:
 * submitted actions add to it, and only the finder for a known user reads it. Backup queries and
 * files therefore still show a dot that the user has cleared.
 */
import { toVruin, USER_IDS, type Occasion } from '../../../circumstances'
import type { Service } from '../../service'
import type { Sample } from './sample'
import { SAMPLES } from './samples'
import { findPositions, itemsOf, placesOf, type Position } from './table'
import { componentIdOf, toContentItem, toListEntry, toPlan, toPreviewItem } from './wire'

const SERVICE =
  '/fbp/dp/v1/rivo.com.kelmora.quarn.furecom.query.vo.facade.furecom_query_vo_service.'
const BUCKET = '/fudp/furecom-biz-batch/'
const HOST_PATH = '/resources/static_cgi_data/furecom/'

const APP_CHANNEL = 8
const RED_DOT = 601
/** The actions that write a red dot off: a click, and clearing its curtain. */
const WRITE_OFFS = [2, 4]

const ok = { result: '0', retcode: '0', retmsg: 'ok' }

interface Query {
  dp_page: string
  dp_positions?: string[]
  dp_channel?: number
  trace_id?: string
  dpid?: number
}

type Find = (query: Query, occasion: Occasion) => Position[]
type Form = (query: Query, positions: Position[]) => object

/**
 * The message number ends in the last 12 characters of the trace id. The default is needed for the
 * files, whose fixed query has no trace id to slice.
 */
const toHead = ({ dp_page, dp_channel, trace_id = '' }: Query) => ({
  ...ok,
  msg_no: `M${trace_id.slice(-12)}`,
  trace_id,
  dp_page,
  dp_channel,
  extra_info: JSON.stringify({ rec_flag: 1 }),
})

const asPositionList: Form = (query, positions) => ({
  ...toHead(query),
  position_list: positions.map(({ position, items }) => ({
    dp_position: position,
    content_list: items.map(toContentItem),
  })),
})

/**
 * The list has no level for positions, so each entry is given its page and position.
 */
const asDpList: Form = (query, positions) => ({
  ...toHead(query),
  dp_list: positions.flatMap(({ position, items }) =>
    items.map((item) => toListEntry(item, query.dp_page, position)),
  ),
})

const serve =
  (find: Find, form: Form): Service =>
  (params, _request, occasion) =>
    form(params as Query, find(params as Query, occasion))

/**
 * Joins user and plan, as in "existing 5", so that one user's click leaves the dot for the others.
 */
const dotKey = (planId: number, { circumstances }: Occasion) => `${circumstances.user} ${planId}`

/** The recommendation queries name the same things otherwise. */
const recommend =
  (find: Find): Service =>
  ({ page_id, position_ids, channel_id, trace_id }, _request, occasion) => {
    // Renamed so that the finders and toHead can read it. The answer repeats the page and channel
    // under the names that the caller used.
    const query = { dp_page: page_id, dp_positions: position_ids, trace_id }
    const plan_list = find(query, occasion).map(toPlan)
    return { ...toHead(query), page_id, channel_id, rec_flag: plan_list.length ? 1 : 0, plan_list }
  }

/** The placement service and its files. A user's red dot stays written off as long as it runs. */
export function createPlacements(samples = SAMPLES): Record<string, Service> {
  // Drafts are missing from page queries and files; lookups by plan id or item id go through all
  // samples instead.
  const published = samples.filter(({ isDraft }) => !isDraft)
  const writtenOff = new Set<string>()

  // The choice is made anew for each request, not once at creation; otherwise dots written off
  // later would still be served.
  const among =
    (choose: (query: Query, occasion: Occasion) => Sample[]): Find =>
    (query, occasion) =>
      findPositions(choose(query, occasion), query.dp_page, query.dp_positions, occasion)

  const forAll = among(() => published)
  const forUser = among((_, occasion) =>
    published.filter(({ planId }) => !writtenOff.has(dotKey(planId, occasion))),
  )
  // A sample without rules or without a source counts as a placement, so only "recommendation" and
  // "both" get through.
  const recommended = among(() =>
    published.filter(({ rules }) => (rules?.source ?? 'placement') !== 'placement'),
  )
  const ofPlan = among(({ dpid }) => samples.filter(({ planId }) => planId === dpid))

  const allItems = (occasion: Occasion) => samples.flatMap((sample) => itemsOf(sample, occasion))

  return {
    [`${SERVICE}furecom_unified_query_dp_message`]: serve(forUser, asPositionList),
    [`${SERVICE}furecom_unified_query_dp_message_bydpid`]: serve(ofPlan, asPositionList),
    [`${SERVICE}furecom_unified_query_backup_dp_message`]: serve(forAll, asPositionList),
    [`${SERVICE}furecom_query_dp_message`]: serve(forUser, asDpList),
    [`${SERVICE}furecom_query_dp_message_bydpid`]: serve(ofPlan, asDpList),
    [`${SERVICE}furecom_unregis_user_query_dp_message`]: serve(forAll, asDpList),

    [`${SERVICE}furecom_query_recommend`]: recommend(recommended),
    [`${SERVICE}furecom_query_backup_recommend`]: recommend(recommended),

    // An unknown id still answers ok, only without item_content.
    [`${SERVICE}furecom_comm_item_preview`]({ item_id }, _request, occasion) {
      const item = allItems(occasion).find(({ id }) => id === item_id)
      return item ? { ...ok, item_content: toPreviewItem(item) } : ok
    },

    [`${SERVICE}furecom_sumbit_check_value`]({ report_items = [] }, _request, occasion) {
      const dots = allItems(occasion).filter(({ content }) => componentIdOf(content) === RED_DOT)
      for (const { dp_id, action } of report_items) {
        // Both conditions must hold: a click on an ordinary plan changes nothing, nor does another
        // action on a red dot. Such reports are still answered with success.
        const isDot = dots.some(({ sample }) => sample.planId === dp_id)
        if (isDot && WRITE_OFFS.includes(action)) writtenOff.add(dotKey(dp_id, occasion))
      }
      return { ...ok, data: { result: '0' } }
    },

    /** Who may preview any plan, and the plans that anybody may preview. */
    '/lms/gray_test_config.json': () => ({
      toufang_gray_test: [toVruin(USER_IDS.existing)],
      plan_gray_test: samples.filter(({ isDraft }) => isDraft).map(({ planId }) => `${planId}`),
    }),

    ...createFiles(published, forAll),
  }
}

/** Each page's answer, made in advance: hot, and cold with only the first item of each position. */
function createFiles(samples: Sample[], hot: Find): Record<string, Service> {
  // Cuts after the items are in order, so the one that stays is the first by rank. The positions
  // are copied, which leaves the hot answer whole.
  const cold: Find = (query, occasion) =>
    hot(query, occasion).map((each) => ({ ...each, items: each.items.slice(0, 1) }))
  const pages = new Set(samples.flatMap(placesOf).map(({ page }) => page))

  const files: Record<string, Service> = {}
  for (const dp_page of pages) {
    for (const [prefix, find] of Object.entries({ H: hot, L: cold })) {
      const query = { dp_page, dp_channel: APP_CHANNEL }
      // What the caller sends is ignored, for the name already fixes page and channel. The
      // occasion is still passed on, so contents that depend on the user are worked out at each
      // call.
      const file: Service = (_, ...rest) => serve(find, asPositionList)(query, ...rest)
      const ending = `${dp_page}_${APP_CHANNEL}.json`
      const name = `fund_pelliq_space_${prefix}_V3_${ending}`
      const oldName = `${prefix}_${ending}`
      // One service under three paths. For page 7 the hot file is fund_pelliq_space_H_V3_7_8.json
      // in both places, and H_7_8.json under the host path only.
      files[BUCKET + name] = files[HOST_PATH + name] = files[HOST_PATH + oldName] = file
    }
  }
  return files
}
