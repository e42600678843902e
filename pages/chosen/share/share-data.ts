// Gathers what the share picture shows.
import { getDomain } from '@/vrn-api/app/domains'
import { getUserInfo, type UserInfo } from '@/vrn-api/app/host-calls/account'
import { readCurves, toCurveItems } from '@/vrn-services/model/watchlist/live-values'
import { toFavorItemRef, type ChosenRow } from '@/vrn-services/model/watchlist/rows'
import { TABS, type Tab } from '@/vrn-services/model/watchlist/tabs'
import { genShareList } from '@/vrn-services/request/favourites'
import { GeneralMinutePoints } from '@/vrn-services/request/index-quotes'
import { fundShareChart, indexShareChart } from '../charts/share-charts'
import { GenShareQrCode, QueryFundEstimate, toShortLink } from './requests'
import { NO_SHARE_DATA, type ShareData } from './share-record'

/** With more rows the picture has no room for large curves. */
const MOST_CURVES = 2

type Sharer = Pick<ShareData, 'nickName' | 'headUrl'>

/**
 * A refused answer leaves an empty user, and so the default name and photo. A rejected call is not
 * caught here and ends the whole share.
 */
async function getSharer(): Promise<Sharer> {
  const { retcode, data } = await getUserInfo()
  const user: UserInfo = (retcode === 0 && data) || {}
  return {
    nickName: user.nick_name || NO_SHARE_DATA.nickName,
    headUrl: user.head_url || user.img_url || user.imag_url || NO_SHARE_DATA.headUrl,
  }
}

/**
 * One request serves all rows, so unlike a fund's its rejection isn't caught and ends the share.
 */
async function getIndexCharts(rows: ChosenRow[]) {
  const curves = readCurves(await GeneralMinutePoints({ index_code: toCurveItems(rows) }))
  // Goes by the rows and not by the answer, because lineData is read by place. If only the second
  // of two indices has points, this gives [undefined, chart].
  return rows.map(({ indexCode, sDayRiseRateClass }) => {
    const points = curves.get(indexCode)
    return points?.length ? indexShareChart(points, sDayRiseRateClass) : undefined
  })
}

/** A failure costs only this curve. */
async function getFundChart({ fundCode }: ChosenRow) {
  // A refusal arrives as {} and a rejection as undefined. Both end as a row without a curve.
  const points = (await QueryFundEstimate(fundCode).catch(() => undefined))?.fund_estimate
  return points?.length ? fundShareChart(points) : undefined
}

const getCharts = (tab: Tab, rows: ChosenRow[]) =>
  TABS[tab].hasCurves ? getIndexCharts(rows) : Promise.all(rows.map(getFundChart))

async function getShareId(tab: Tab, rows: ChosenRow[], isAll: boolean, sharer: Sharer) {
  const answer = await genShareList({
    item_list: rows.map((row) => ({ ...toFavorItemRef(row), issue: row.issue ?? '' })),
    yg_name: sharer.nickName,
    yg_avatar: sharer.headUrl,
    is_all: isAll,
    is_position: tab === 'holding',
    type: TABS[tab].type,
  })
  return answer?.share_id || ''
}

async function getShortLink(shareId: string) {
  const page = `https://${getDomain('kelmorawm')}/h5/v6/pages/entry/my-chosen/checkShare`
  const query = `share_id=${encodeURIComponent(shareId)}&sharefm=app&vrnfrom=share&stat_data=oqh80p008w00141`
  return (await toShortLink(`${page}?${query}`)).short_link || ''
}

async function getH5QrCode(link: string) {
  const { qrcode_image: image } = await GenShareQrCode(link)
  if (!image) return ''
  // Turns the URL-safe letters back into those of plain Base64 and then undoes the percent signs:
  // "_9j-A%3D" becomes "/9j+A=".
  return `data:image/jpeg;base64,${decodeURIComponent(image.replace(/_/g, '/').replace(/-/g, '+'))}`
}

/** Stops at the first value that is missing: its code would open nothing. */
async function getLinks(...share: Parameters<typeof getShareId>) {
  // An empty string is falsy, so && hands it on without calling further. A missing share id thus
  // costs one request and leaves all three values empty.
  const shareId = await getShareId(...share)
  const shortLink = shareId && (await getShortLink(shareId))
  const qrCode = shortLink && (await getH5QrCode(shortLink))
  return { shareId, shortLink, qrCode }
}

/** Rejects when the host or a server doesn't answer. */
export async function fetchShareData(
  tab: Tab,
  shareList: ChosenRow[],
  isAll: boolean,
): Promise<ShareData> {
  // Has to come first, since the share id is asked with the name and photo in it.
  const sharer = await getSharer()
  const lessThanTwo = shareList.length <= MOST_CURVES
  // Curves and links don't need each other and load side by side. From three rows on no curves are
  // asked and lineData stays empty.
  const [lineData, links] = await Promise.all([
    lessThanTwo ? getCharts(tab, shareList) : [],
    getLinks(tab, shareList, isAll, sharer),
  ])
  return { tab, shareList, lessThanTwo, lineData, ...links, ...sharer }
}
