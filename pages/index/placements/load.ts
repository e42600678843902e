import { markRaw, onBeforeUnmount, ref } from 'vue'
import { sendError } from '@/vrn-api/app/send-error'
import { currentAccount } from '@/vrn-api/common/account'
import { pageLife } from '@/vrn-api/common/page-life'
import { getPageParam } from '@/vrn-api/common/page-param'
import { LogType } from '@/vrn-api/constants/reports'
import { createLoad } from '@/vrn-api/utils/loads'
import { getDpMessage } from '@/vrn-services/model/toufang/unifiedDpMessage'
import { isSuccess } from '@/vrn-services/request/service-furecom'
import { WhatsNewCenter } from '@/vrn-models/whats-new'
import { useIndexPageStore } from '../stores/page'
import { useIndexToufangStore } from '../stores/placements'
import { getDpIds } from './ids'
import { readPage, type PlacedPage } from './read-page'

const SHORTEST_FEED = 3
const LONGEST_FEED = 11

/** In ms. A network that hangs tells nobody so for more than a minute. */
const PATIENCE = 20000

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

/** Loads what is placed on the page for the user type. */
export function usePlacements() {
  const page = useIndexPageStore()
  const store = useIndexToufangStore()
  const life = pageLife.value
  const { load } = createLoad(queryPage, ({ ret, isUseDefault }) => isSuccess(ret) && !isUseDefault)
  /** That which the service itself has answered last. No static copy is better. */
  let answeredPage = ''

  /** There is no use in waiting for the feed any longer. */
  const isFeedOverdue = ref(false)
  let timer: unknown

  function awaitFeed() {
    clearTimeout(timer)
    isFeedOverdue.value = false
    timer = setTimeout(() => (isFeedOverdue.value = true), PATIENCE)
  }
  onBeforeUnmount(() => clearTimeout(timer))

  /** Stores what has come, and answers it; nothing after a failure. */
  async function loadPlacements(isRefresh: boolean) {
    const { isNewUser } = page
    const ids = getDpIds(isNewUser)
    const askedAt = Date.now()
    const answer = await load(ids.dpPageNew)
    // A static copy may still come for somebody who has gone.
    if (!answer || life !== pageLife.value || isNewUser !== page.isNewUser) return
    // Nothing is placed for visitors, and that is no failure.
    if (currentAccount.value === '') return
    isFeedOverdue.value = true
    const { ret, dp_map, isUseDefault } = answer
    if (!isSuccess(ret)) return log('error', '首页推荐返回错误')

    const placed = readPage(dp_map ?? {}, ids)
    for (const { data } of placed.feed) if (data) data.askedAt = askedAt
    checkFeed(placed, isUseDefault)
    store.isNeedFetchColumnData = Boolean(isUseDefault) || !(placed.hasShort || placed.hasFull)
    // Not even a static copy has come: what is shown is the best that there is.
    if (!dp_map || (isUseDefault && answeredPage === ids.dpPageNew)) return
    if (!isUseDefault) answeredPage = ids.dpPageNew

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

  return { isFeedOverdue, awaitFeed, loadPlacements }
}
