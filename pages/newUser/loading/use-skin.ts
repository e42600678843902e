/*
 * Gives the header its seasonal look by way of a ref that starts hidden and is set once the check
 * is through. A matching start parameter settles it at once; otherwise the server's clock decides,
 * not the device's.
 */
import { shallowRef } from 'vue'
import { getDomain } from '@/vrn-api/app/domains'
import { fetchServerTime } from '@/vrn-api/app/server-time'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { getPageParam } from '@/vrn-api/common/page-param'
import { dateDiff, strToDate } from '@/vrn-api/utils/dates'

/** How the header looks for a season. */
interface Skin {
  isShow: boolean
  /** Its background picture. */
  skinImg?: string
}

const NAME = 'chineseNewYear'
const PICTURE = '/resources/vtools/img/new-user/header-new-year.png'
const [START, END] = ['20270204000000', '20270221000000'].map((time) =>
  strToDate(time, '%Y%M%d%h%m%s'),
)

async function isInSeason() {
  const { SERVER_TIME } = await fetchServerTime()
  // A difference of 0 fails, so the moments START and END themselves lie outside.
  return dateDiff(SERVER_TIME, START, 's') > 0 && dateDiff(END, SERVER_TIME, 's') > 0
}

/** The start parameter `isSkin` shows it outside its season, by its name. */
export function useSkin() {
  const skin = shallowRef<Skin>({ isShow: false })

  async function check() {
    if (getPageParam('isSkin') !== NAME && !(await isInSeason())) return
    const skinImg = getDomain('vrn_img_cdn', { withProtocol: true }) + PICTURE
    // The whole object is replaced, since a shallowRef does not notice changes to its fields.
    skin.value = { isShow: true, skinImg }
  }
  check().catch(appErrorHandler)

  return skin
}
