// What the live column makes of a live room.
import { formatDate, strToDate } from '@/vrn-api/utils/dates'
import { DEFAULT_NICKNAME } from '@/vrn-api/constants/settings'
import { safeStringify } from '@/vrn-api/utils/json'
import { plainFields } from '@/vrn-api/utils/records'
import { fixUrlProtocol } from '@/vrn-services/model/community/pictures'
import { placementStat, reportInfoStat } from '@/vrn-services/model/toufang/placement-stat'
import type { Material, PlacementData } from '@/vrn-services/model/toufang/records'
import type { LiveRoom } from '@/vrn-services/request/live'
import type { LiveData } from './card'
import { getLivePageUrl } from './links'
import type { LiveState } from './states'

type Placed = Partial<PlacementData>

interface LiveColumnState extends LiveData {
  live_id: string
  live_url: string
  statConf: string
}

/** Tells the live pages where people come from. */
const SOURCE = { fch_fm: 'jxzb', feedsScene: 1, offset: 1 }

/** A placement keeps its live data under one of two keys. */
const liveParts = (data?: Material) => [data?.live_column_realtime, data?.live_column]

/**
 * The realtime part comes first and wins whenever it is set. With neither, the empty room leads to
 * an empty `live_id` and so to an empty address.
 */
export const getPlacedRoom = ({ thirdData }: Placed): LiveRoom =>
  liveParts(thirdData).find(Boolean) ?? {}

/**
 * Searches for the first id, not the first part, so a realtime part without an audience still lets
 * the other part supply one.
 */
export const getAudience = ({ contentBaseData }: Placed): string =>
  liveParts(contentBaseData)
    .map((part) => part?.audience_targeting_id)
    .find(Boolean) ?? ''

/**
 * "2026-05-01 09:30:00" becomes "05月01日 09:30". An empty result matters to the card, which shows
 * no tag for a reserved broadcast without a time.
 */
function formatStart(time?: string) {
  const start = strToDate(time)
  // A text that is no time is read as a day of 1899.
  return start && start.getFullYear() > 1899 ? formatDate(start, '%M月%d日 %h:%m', true) : ''
}

/**
 * Without a `dpId` there is no placement to describe, and only the column's own fields are
 * reported.
 */
const getReportFields = (placed: Placed) =>
  placed.dpId
    ? placementStat(placed, { tg_md: 'tf' }, placed.qvsColumnData, reportInfoStat(placed))
    : placed.qvsColumnData

/**
 * The builder below reads objects or a list under these keys, `image_list` inside `subject_info`,
 * so `plainFields` is told of them.
 */
const NESTED_FIELDS = ['chat_room', 'subject_info', 'image_list']

export function buildLiveColumnState(given: LiveRoom, placed: Placed): LiveColumnState {
  const room = plainFields(given, NESTED_FIELDS)
  const [live_id, live_state] = [room.live_id || '', room.live_state || 0]
  const page = { liveId: live_id, liveState: live_state }
  const author = room.subject_info
  return {
    live_id,
    live_state,
    live_state_and_title: placed.contentBaseData?.live_state_and_title,
    live_url: getLivePageUrl({ ...page, ...SOURCE, content_id: room.content_id || '' }),
    popularity: Number(room.popularity) || room.chat_room?.popularity,
    js_reserve_time: formatStart(room.reserve_time),
    user_name: author?.user_name || DEFAULT_NICKNAME,
    live_first_title: room.live_title,
    live_second_title: room.live_subtitle,
    guest_name: room.guest_name,
    guest_desc: room.guest_desc,
    article_image: fixUrlProtocol(author?.image_list?.[0]?.origin) || room.cover_url,
    can_shift: true,
    statConf: safeStringify({ ...getReportFields(placed), live_id, live_state }),
  }
}

/** Reports go on naming the state that the broadcast came with. */
export function withLiveState(shown: LiveColumnState, live_state: LiveState, audience: string) {
  // The address is built anew because the state decides its path: a reserved broadcast opens
  // another page than a running one. `content_id` isn't carried over, and the audience is added
  // only when it isn't empty.
  const page = { liveId: shown.live_id, liveState: live_state }
  const query = { ...SOURCE, ...(audience && { audience_targeting_id: audience }) }
  return { ...shown, live_state, live_url: getLivePageUrl({ ...page, ...query }) }
}
