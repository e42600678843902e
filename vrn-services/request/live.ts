// The content service's calls about live broadcasts. None of them rejects.
import { checkEntityDomain, getDomain } from '@/vrn-api/app/domains'
import { messageOf } from '@/vrn-api/app/dravo-bridge'
import { CONTENT_DEFAULTS, createServiceCall, NO_ANSWER, type CallOptions } from './service-call'

/**
 * Fields may be absent, and `live_state` and `popularity` may come as number or text, so convert
 * them before comparing.
 */
export interface LiveRoom {
  live_id?: string
  live_state?: number | string
  content_id?: string
  popularity?: number | string
  chat_room?: { popularity?: number | string }
  /** Such as "2026-05-01 09:30:00". */
  reserve_time?: string
  live_title?: string
  live_subtitle?: string
  guest_name?: string
  guest_desc?: string
  cover_url?: string
  /** Its author. */
  subject_info?: { user_name?: string; image_list?: { origin?: string }[] }
}

const CONTENT = '/fbp/cont/v1/rivo.com.kelmora.quarn.fucont'
/**
 * Neither this nor `FEEDS` ends with a dot; the calls below add it before the method name.
 */
const LIVE = `${CONTENT}.live.ao.facade.FucontLiveAoService`
const FEEDS = `${CONTENT}.rcmd.feeds.ao.facade.fucont_rcmd_feeds_ao_service`

/**
 * Shared by the calls below, so a change here reaches them all. When no answer comes, the caller
 * receives `NO_ANSWER` in place of an error.
 */
const requestLive = createServiceCall({
  defaultMessage: '系统繁忙，请稍后重试',
  fallback: NO_ANSWER,
  defaults: CONTENT_DEFAULTS,
  flags: ['hideCgiLoading', 'customBoxErr', 'ignoreSpecialErr'],
  hasDialogs: true,
  // Code 5 with the message "busy" is logged as `url: <path>,code: 5, msg:busy`. A missing answer
  // takes the other route, `logFailure`, under its own logcode.
  logRefusal: (path, { retcode, retmsg }) => ({
    logcode: '直播CGI返回错误码不为0',
    msg: `url: ${path},code: ${retcode}, msg:${retmsg}`,
  }),
  logFailure: (path, error) => ({
    logcode: '直播CGI请求异常',
    msg: `url: ${path}, msg: ${messageOf(error)}`,
  }),
})

/** Only the main site answers this one. */
export const checkLiveState = (params: { live_id: string }, options?: CallOptions) =>
  requestLive<{ state: number | string }>(`${LIVE}.CheckLiveState`, params, {
    ...options,
    origin: checkEntityDomain('kelmorawm') ? '' : getDomain('kelmorawm', true),
  })

/**
 * Passes the options on unchanged, so an `origin` given by the caller is kept, whereas
 * `checkLiveState` overwrites it.
 */
export const batchGetLiveRoom = (params: { live_ids: string[] }, options?: CallOptions) =>
  requestLive<{ live_rooms: LiveRoom[] }>(`${LIVE}.BatchGetLiveRoom`, params, options)

interface FeedQuery {
  scene: number
  size: number
  /** The audience that the broadcasts are recommended to. */
  adt_pkg_id: string
  offset: number
}

/**
 * An entry of the list may lack `live_info`, so check for it before reading the room.
 */
export const fetchFeeds = (params: FeedQuery, options?: CallOptions) =>
  requestLive<{ feeds_item_list: { live_info?: LiveRoom }[] }>(
    `${FEEDS}.FetchFeeds`,
    params,
    options,
  )
