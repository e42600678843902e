import { shallowRef } from 'vue'
import { getDomain } from '@/vrn-api/app/domains'
import { fetchServerTime } from '@/vrn-api/app/server-time'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { getPageParam } from '@/vrn-api/common/page-param'
import { dateDiff, strToDate } from '@/vrn-api/utils/dates'

/** How the header looks for a season. */
export interface Skin {
  isShow: boolean
  /** Its background picture. */
  skinImg?: string
}

const FORMAT = '%Y%M%d%h%m%s'

const SKINS: Record<string, { startTime: string; endTime: string; picture: string } | undefined> = {
  chineseNewYear: {
    startTime: '20270204000000',
    endTime: '20270221000000',
    picture: 'header-new-year',
  },
}

async function isInSeason({ startTime, endTime }: { startTime: string; endTime: string }) {
  const { SERVER_TIME } = await fetchServerTime()
  return (
    dateDiff(SERVER_TIME, strToDate(startTime, FORMAT), 's') > 0 &&
    dateDiff(strToDate(endTime, FORMAT), SERVER_TIME, 's') > 0
  )
}

/** The start parameter `isSkin` names one to show outside its season. */
export function useSkin() {
  const shown = shallowRef<Skin>({ isShow: false })

  async function check() {
    const previewed = SKINS[getPageParam('isSkin')]
    const skin = previewed ?? SKINS.chineseNewYear!
    if (!previewed && !(await isInSeason(skin))) return
    const images = getDomain('vrn_img_cdn', { withProtocol: true })
    const skinImg = `${images}/resources/vtools/img/new-user/${skin.picture}.png`
    shown.value = { isShow: true, skinImg }
  }
  check().catch(appErrorHandler)

  return shown
}
