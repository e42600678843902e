import { onShow } from '@/compat'
import { getDomain } from '@/vrn-api/app/domains'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { reportShareArrival } from '@/vrn-api/app/reports/share-arrival'
import { globalData } from '@/vrn-api/base/global-data'
import { getPageInfo } from '@/vrn-api/base/page-info'
import { fetchVtools } from '@/vrn-services/request/service-fund'

/** How a page is shared. */
interface ShareDescription {
  title?: string
  desc?: string
  link?: string
  path?: string
  imgUrl?: string
  imageUrl?: string
  success?: unknown
  fail?: unknown
  complete?: unknown
}

const TITLE = 'Kelmora Varnelo，理财更安心'

const SHARE_FILE = '/resources/vtools/page_share_config_utf8.json'
const KEPT_FOR = 1800000

/** Operators describe pages by their paths. */
async function findDescription(path: string): Promise<ShareDescription | undefined> {
  const file = await fetchVtools(SHARE_FILE, true, KEPT_FOR).catch((error) =>
    console.log(SHARE_FILE, error),
  )
  const entries: unknown = file?.page_share_config
  return Array.isArray(entries) ? entries.find((entry) => entry?.pageKey === path) : undefined
}

/** Puts in order what page code answers when somebody shares the current page. */
export async function initShare(given?: ShareDescription): SafePromise {
  const { fullPath, path } = getPageInfo()
  const { shareDisabledWithPath, shareOptionsWithPath } = globalData
  if (shareDisabledWithPath.includes(path)) return
  const known: ShareDescription | undefined = shareOptionsWithPath[path]
  const chosen = (known ? undefined : await findDescription(path)) ?? given ?? known
  if (chosen) shareOptionsWithPath[path] = chosen
  globalData.shareOptions = {
    title: chosen?.title || TITLE,
    path: chosen?.path || fullPath,
    success: chosen?.success || '',
    fail: chosen?.fail || '',
    complete: chosen?.complete || '',
    imageUrl: chosen?.imageUrl || '',
  }
}

/** From now on the current page isn't shared. */
export function hideShare() {
  const { path } = getPageInfo()
  const disabled: string[] = globalData.shareDisabledWithPath
  if (!disabled.includes(path)) disabled.push(path)
}

let hasArrived = false

/** People arrive with the first show of a start, not again when the page begins anew. */
export const useShareArrival = () =>
  onShow(() => {
    if (!hasArrived) reportShareArrival()
    hasArrived = true
  })

const PICTURE = '/resources/vtools/img/202201/adec98c2e7891f4d1d5fe1104a3b52ad.jpg'

/** What the visitors' page itself answers when somebody shares it. */
export function onShareAppMessage() {
  clickQvs('public.xcx.share_all', { evt: 'brow', v1: '/pages/index/newuser_index' })
  return {
    title: TITLE,
    path: '/pages/webview/index?from=xcx_vrn_share',
    imageUrl: getDomain('vrn_img_cdn', { withProtocol: true }) + PICTURE,
    success: console.log,
    fail: console.log,
  }
}
