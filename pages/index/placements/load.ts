import { markRaw } from 'vue'
import { sendError } from '@/vrn-api/app/send-error'
import { currentAccount } from '@/vrn-api/common/account'
import { getPageParam } from '@/vrn-api/common/page-param'
import { LogType } from '@/vrn-api/constants/reports'
import { getDpMessage } from '@/vrn-services/model/toufang/unifiedDpMessage'
import { isSuccess } from '@/vrn-services/request/service-furecom'
import { WhatsNewCenter } from '@/vrn-models/whats-new'
import { useIndexPageStore } from '../stores/page'
import { useIndexToufangStore } from '../stores/placements'
import { getDpIds } from './ids'
import { readPage, type PlacedPage } from './read-page'

const SHORTEST_FEED = 3
const LONGEST_FEED = 11

const log = (problem: string, desc: string) =>
  sendError({ logtype: LogType.BUSINESS, logcode: `index_tj_data_${problem}`, desc })

function checkFeed({ feed, isComplete }: PlacedPage, isUseDefault?: boolean) {
  if (!feed.length) log('missing', '首页推荐未返回数据')
  else if (isComplete && feed.length < SHORTEST_FEED) log('too_short', '首页推荐返回数据过短')
  else if (feed.length > LONGEST_FEED) log('too_long', '首页推荐返回数据过长')
  if (isUseDefault) log('fallback', '首页推荐数据兜底')
}

function queryPage(dp_page: string) {
  const itemid = getPageParam('connect_item_id')
  const extra_info = {
    ...(itemid && { context_filter_key: { itemid } }),
    thirdDataCarryParam: { page_key: 'INDEX' },
  }
  return getDpMessage({ dp_page, extra_info }, { useDefault: true })
}

/** Nothing changes them, and the store's persistence would look through them at every quote. */
const raw = <T extends object | undefined>(value: T) => (value && markRaw(value)) as T

/** Stores what is placed on the page for the user type, and answers it; nothing after a failure. */
export async function loadPlacements(isRefresh: boolean) {
  const page = useIndexPageStore()
  const store = useIndexToufangStore()
  const { isNewUser } = page
  const ids = getDpIds(isNewUser)
  const account = currentAccount.value
  const { ret, dp_map, isUseDefault } = await queryPage(ids.dpPageNew)
  // The former account's answer is refused, but a static copy of its page comes in its place.
  if (account && account !== currentAccount.value) return
  if (isNewUser !== page.isNewUser) return
  if (!isSuccess(ret)) return log('error', '首页推荐返回错误')

  const placed = readPage(dp_map ?? {}, ids)
  checkFeed(placed, isUseDefault)
  store.isNeedFetchColumnData = Boolean(isUseDefault) || !(placed.hasShort || placed.hasFull)
  // Not even a static copy has come: what is shown is the best that there is.
  if (!dp_map) return

  const keepsFeed = isRefresh && isUseDefault && store.componentsList.length > 0
  if (!keepsFeed) store.updateComponentsList(placed.feed)
  WhatsNewCenter.addNews(dp_map, ids.dpPageNew)
  store.updateStoreHangqingTfData(placed.board)
  store.bottomUnionTfData = raw(placed.banners)
  store.nuvikTfData = raw(placed.tips)
  store.virtualActData = raw(placed.trialOffer)
  if (placed.isComplete) store.discussionTfData = raw(placed.discussion)
  page.isCompleteVersion = placed.isComplete
  return placed
}
