// Live broadcasts. Each call of the feed brings a new one, which ends after a few checks.
import type { Occasion } from '../../circumstances'
import { perUser } from '../per-user'
import type { Service } from '../service'
import { toBeijingText } from './clock'

const CONTENT = '/fbp/cont/v1/rivo.com.kelmora.quarn.fucont'
const LIVE = `${CONTENT}.live.ao.facade.FucontLiveAoService`
const FEEDS = `${CONTENT}.rcmd.feeds.ao.facade.fucont_rcmd_feeds_ao_service`

const STATES = { onAir: 5, stopped: 7, reserved: 10, replay: 12 }
const CHECKS_ON_AIR = 3
const DAY = 86400000

const guest = (guest_name: string, guest_desc: string, picture: number) => ({
  guest_name,
  guest_desc,
  cover_url: `https://res.cdn.example.com/live-guest-${picture}.png`,
  subject_info: { user_name: 'Varnelo直播间', image_list: [] },
})

/**
 * Rooms pick their guest by place in this list, so a new order would change who hosts them.
 */
const GUESTS = [guest('沈知远', '岚舟基金经理', 1), guest('顾清禾', '青禾首席策略师', 2)]

/** The broadcasts that operators place. */
export const placedRooms = ({ now }: Occasion) => ({
  onAir: {
    live_id: '7001',
    live_state: STATES.onAir,
    content_id: 'c7001',
    popularity: 123456,
    live_title: '震荡行情下',
    live_subtitle: '红利还能拿吗？',
    ...GUESTS[0],
  },
  reserved: {
    live_id: '7002',
    live_state: STATES.reserved,
    content_id: 'c7002',
    reserve_time: `${toBeijingText(now() + DAY).slice(0, 10)} 19:30:00`,
    live_title: '年度策略会',
    live_subtitle: '明年的钱放哪里',
    ...GUESTS[1],
  },
  replay: {
    live_id: '7003',
    live_state: STATES.replay,
    content_id: 'c7003',
    chat_room: { popularity: 86420 },
    live_title: '定投三年',
    live_subtitle: '我们学到了什么',
    subject_info: { user_name: 'Varnelo投教课堂' },
  },
})

const RECOMMENDED = [
  { live_title: '债市回调之后', live_subtitle: '短债怎么选', popularity: 8652, ...GUESTS[1] },
  { live_title: '科技板块', live_subtitle: '午间热点解读', popularity: 45210, ...GUESTS[0] },
]

const OK = { retcode: '0', retmsg: 'ok' }
const UNKNOWN_ROOM = { retcode: '1020004', retmsg: '直播间不存在' }

const SWITCH = {
  minimumVersion: { ios: '2.4.0', android: '2.4.3' },
  modelBlackList: ['Redmi Note 4X'],
}

/**
 * FetchFeeds puts a room on air into the user's list, CheckLiveState counts its checks and stops
 * it, and BatchGetLiveRoom reads the same list. Each call of createLive starts with lists of its
 * own.
 */
export function createLive(): Record<string, Service> {
  type Room = { live_id: string; live_state: number }
  const recommendedTo = perUser((): { room: Room; checks: number }[] => [])

  // Placed rooms are built anew on each call, so no state sticks to them. Recommended ones are the
  // stored objects and show what CheckLiveState wrote to them.
  const roomsOf = (occasion: Occasion): Room[] => [
    ...Object.values(placedRooms(occasion)),
    ...recommendedTo(occasion).map(({ room }) => room),
  ]

  return {
    [`${FEEDS}.FetchFeeds`](_params, _request, occasion) {
      const earlier = recommendedTo(occasion)
      // The list only grows, so its length numbers the rooms: 7101, 7102 and so on, apart from the
      // placed 7001 to 7003. Two users can get the same id, so a room must be looked up in its own
      // user's list.
      const live_id = String(7101 + earlier.length)
      // The topics take turns: the third room gets the first one again.
      const topic = RECOMMENDED[earlier.length % RECOMMENDED.length]
      const room = { live_id, live_state: STATES.onAir, content_id: `c${live_id}`, ...topic }
      earlier.push({ room, checks: 0 })
      return { ...OK, feeds_item_list: [{ live_info: room }] }
    },

    [`${LIVE}.CheckLiveState`]({ live_id }, _request, occasion) {
      const running = recommendedTo(occasion).find(({ room }) => room.live_id === live_id)
      // Counts before it compares: checks one to three still answer 5, the fourth finds 4 > 3 and
      // answers 7. Placed rooms aren't in this list, so checking never ends them.
      if (running && ++running.checks > CHECKS_ON_AIR) running.room.live_state = STATES.stopped
      const room = roomsOf(occasion).find((each) => each.live_id === live_id)
      return room ? { ...OK, state: room.live_state } : UNKNOWN_ROOM
    },

    // Ids without a room are left out, and the rooms come in the order of roomsOf, not of the
    // request.
    [`${LIVE}.BatchGetLiveRoom`]: ({ live_ids = [] }, _request, occasion) => ({
      ...OK,
      live_rooms: roomsOf(occasion).filter(({ live_id }) => live_ids.includes(live_id)),
    }),

    '/resources/vtools/native_live_room_switch_utf8.json': () => ({
      native_live_room_switch: [{ app_native_live: JSON.stringify(SWITCH) }],
    }),
  }
}
