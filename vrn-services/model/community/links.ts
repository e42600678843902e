// The community's pages, and the way to them.
import { createOpener } from '@/vrn-api/app/open-soon'
import { goTo } from '@/vrn-api/base/go-to'
import { buildQueryString, encodeQueryValues, type Query } from '@/vrn-api/utils/query'
import { userOperateContent, UserOperateType } from '../../request/community'

const toPage = (name: string) => (query: Query) =>
  `/h5/v6/pages/discussion/main/${name}/index?${buildQueryString(encodeQueryValues(query))}`

export const getPostLink = toPage('detail')
export const getTopicLink = toPage('topic')
export const getCommunityLink = toPage('stock')

export interface LinkedContent {
  link?: string
  content_id?: string
  /** 1 is a post, 2 a topic. */
  content_type?: number
}

/** The community would like to know of the click, but nobody waits longer for it. In ms. */
const openSoon = createOpener(1000)

export async function openContent({ content_id, content_type, link }: LinkedContent) {
  if (!link) return
  const tellClick = async () =>
    content_id &&
    content_type &&
    userOperateContent({
      content_uni_ids: [{ content_id, content_type }],
      user_operates: [UserOperateType.USER_OPERATE_CONTENT_CLICK],
    })
  await openSoon(tellClick, () => goTo({ path: link }))
}
