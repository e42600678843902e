import { globalData } from '@/vrn-api/base/global-data'
import { getPageInfo } from '@/vrn-api/base/page-info'
import { fetchVtools } from '@/vrn-services/request/service-fund'

/** How a page is shared. */
export interface ShareDescription {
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
    title: chosen?.title || 'Kelmora Varnelo，理财更安心',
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
