// What the bulletin bar says: the service's bulletin, or on a key page the operators' default.
import { hasSucceeded, request } from '@/vrn-api/app/request'
import { IS_APP_IOS } from '@/vrn-api/common/flags'
import { getPageParam } from '@/vrn-api/common/page-param'
import { toRecords } from '@/vrn-api/utils/records'
import { fetchVtools, getFrontChannelId } from '@/vrn-services/request/service-fund'

const QUERY =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fubulletin.query.ao.facade.FubulletinQueryAoService.QueryWebpageBulletin'
const DEFAULTS = '/resources/vtools/key_page_default_notice_utf8.js'
const DETAILS = '/h5/v6/pages/person/customer-service/notice/notice-info?bulletin_id='

/** The file of defaults names them by their place in this list, from 1. */
const KEY_PAGES = [
  '/pages/index/index',
  '/pages/slm/simple/account_v2/index',
  '/pages/slm/simple/current-fund/index',
  '/pages/slm/simple/period/index/index',
]

interface Bulletin {
  retcode?: string | number
  title?: string
  url?: string
  /** It has a page of details. */
  has_text?: boolean
  bulletin_id?: string | number
}

interface DefaultNotice {
  /** Numbers of key pages, as a list or a text. */
  path?: unknown
  is_valid?: string | number
  notice_title?: string
  jump_link?: string
}

export interface Notice {
  text: string
  link: string
  statConf?: { v1?: string | number; v2?: string }
}

/** None when the service fails; one without a text when it has nothing to say. */
export async function queryBulletin(
  path: string,
  more?: object,
  namesDetailsOnly = false,
): Promise<Notice | undefined> {
  const params = {
    path,
    front_channel_id: getFrontChannelId(),
    app_type: IS_APP_IOS ? 2 : 1,
    fund_code: getPageParam('fund_code'),
    spid: getPageParam('spid') || getPageParam('partner_id'),
    fund_trans_id: getPageParam('fund_trans_id'),
    ...more,
  }
  const answer = await request<Bulletin>(QUERY, params, { ignoreError: true }).catch(console.log)
  if (!answer || !hasSucceeded(answer)) return
  const { bulletin_id, has_text, title, url } = answer
  const details = has_text === true && bulletin_id ? DETAILS + bulletin_id : ''
  const isNamed = !namesDetailsOnly || (details && !url)
  return { text: title || '', link: url || details, statConf: isNamed ? { v1: bulletin_id } : {} }
}

export async function findDefaultNotice(path: string): Promise<Notice | undefined> {
  const page = KEY_PAGES.indexOf(path) + 1
  if (!page) return
  const file = await fetchVtools(DEFAULTS).catch(console.log)
  const entry = toRecords<DefaultNotice>(file?.key_page_default_notice).find(
    (one) => String(one.path).includes(`${page}`) && Number(one.is_valid) && one.notice_title,
  )
  if (!entry) return
  const text = entry.notice_title!
  return { text, link: entry.jump_link || '', statConf: { v1: 'vtools', v2: text } }
}
