// What the live card makes of a broadcast.
import { formatAmountUnit, formatThousands } from '@/vrn-api/utils/amounts'
import { plainFields, toRecords } from '@/vrn-api/utils/records'
import { getStoredPicture, sizeImageUrl } from '@/vrn-services/model/community/pictures'
import { isLiveLiving, isLiveRecorded, isLiveReplay, isLiveReserve, type LiveState } from './states'

export interface LiveData {
  live_state?: LiveState
  live_first_title?: string
  live_second_title?: string
  guest_name?: string
  guest_desc?: string
  user_name?: string
  /** The announced start, as it is shown; the first that is set. */
  js_reserve_time?: string
  js_advance_time?: string
  popularity?: number | string
  /** Operators' own texts for the tag, by the kinds "live", "reserve" and "replay". */
  live_state_and_title?: { live_state?: string; live_state_title?: string }[]
  /** What has ended is offered as a replay. */
  can_shift?: boolean
  /** The first that is set. */
  article_image?: string
  live_img?: string
}

/** Lengths are in design units. */
export const DEFAULT_OPTIONS = {
  height: 296,
  /** "reserve", "action" or "list". */
  page: '',
  rounded: true,
  titleSize: 36,
  titleLineHeight: 50,
  infoSize: 22,
  /** 0 is the card's height. */
  pictureHeight: 0,
  textTop: 108,
  textLeft: 28,
  /** From the left edge too. */
  tagTop: 28,
  infoLineMarginTop: 12,
  dividerSize: 20,
  dividerGutter: 12,
  /** Heat or time, beside the state. */
  showInfo: true,
  /** Leaves room above the titles. */
  showLabel: false,
  /** In place of the usual ground. */
  bannerBgImg: '',
  showPlayButton: false,
  playBtnSize: 80,
}

export type LiveCardOptions = Partial<typeof DEFAULT_OPTIONS>

export function getCardHeight({ height, page }: typeof DEFAULT_OPTIONS, isTitled: boolean) {
  if (isTitled || page === 'reserve' || page === 'action') return height
  return page === 'list' ? 266 : 244
}

export function getPicture({ article_image, live_img }: LiveData) {
  const url = String(article_image || live_img || '')
  const imageUrl = getStoredPicture(url)
  return imageUrl.endsWith('/0') ? sizeImageUrl({ imageUrl }) : url
}

const NAME_LENGTH = 12

export function cutName(name: string) {
  const letters = [...String(name)]
  return letters.length > NAME_LENGTH ? `${letters.slice(0, NAME_LENGTH).join('')}...` : name
}

function getInfo({ js_advance_time, js_reserve_time, live_state, popularity }: LiveData) {
  if (isLiveReserve(live_state)) return js_reserve_time || js_advance_time
  const heat = Number(popularity) || 0
  return `${heat < 100000 ? formatThousands(heat) : formatAmountUnit(heat, 1)}热度`
}

export interface LiveTag {
  look: 'live' | 'notice' | 'playback' | 'over'
  text: string
  info: string
}

function getStatus(data: LiveData): Omit<LiveTag, 'info'> | undefined {
  const { can_shift, live_state: state, live_state_and_title } = data
  const own = (kind: string) =>
    plainFields(toRecords(live_state_and_title).find(({ live_state }) => live_state === kind))
      ?.live_state_title

  if (isLiveLiving(state)) return { look: 'live', text: own('live') || '直播中' }
  if (isLiveReserve(state)) return { look: 'notice', text: own('reserve') || '直播预告' }
  if (isLiveReplay(state) || can_shift) {
    return { look: 'playback', text: (isLiveRecorded(state) && own('replay')) || '直播解读' }
  }
  if (Number(state ?? NaN) >= 0) return { look: 'over', text: '直播结束' }
}

/** None for a broadcast in no known state, and for a reserved one without a time. */
export function getLiveTag(data: LiveData): LiveTag | undefined {
  const [status, info] = [getStatus(data), getInfo(data)]
  return status && info ? { ...status, info } : undefined
}
