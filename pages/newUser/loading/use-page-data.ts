import { onPageScroll, onPullDownRefresh, onShow } from '@/compat'
import { EventBus } from '@/renderer'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { getDPList } from '@/vrn-services/model/toufang/traffic'
import { queryPageRecommend } from '../placements/recommend'
import { queryUserType } from '../placements/requests'
import { useNewUserWindowPop } from '../placements/window-pop'
import { PAGE_ID, POSITION } from '../positions/records'
import { createPageState } from './page-state'
import { readPlacements } from './read-placements'

/** For so long the page takes what it knows of the user for true. */
const USER_TYPE_AGE = 120_000
/** By then the blocks cover the page, and what lies behind them can turn blue. */
const GROUND_DELAY = 500

/** Loads the page, and does so again when it is pulled down. What a load doesn't bring stays. */
export function usePageData() {
  const page = createPageState()
  let loads = 0
  let loadtime = 0

  async function loadPage() {
    const number = ++loads
    const isLatest = () => number === loads
    loadtime = Date.now()
    page.showToufang = false
    // Nothing of it is drawn, but later reports name its plans.
    queryPageRecommend(PAGE_ID).catch(appErrorHandler)
    try {
      const { dp_map } = await getDPList({ pageId: PAGE_ID, keyPos: [POSITION.switches] })
      const content = Object.keys(dp_map ?? {}).length > 0 && (await readPlacements(dp_map!))
      if (isLatest()) Object.assign(page, content)
    } finally {
      if (isLatest()) page.showToufang = true
      setTimeout(() => EventBus.$emit('changeAppLinerGradient'), GROUND_DELAY)
    }
  }

  loadPage().catch(appErrorHandler)

  onPullDownRefresh(() => {
    loadPage().finally(uni.stopPullDownRefresh).catch(appErrorHandler)
  })

  onShow(() => {
    if (Date.now() - loadtime > USER_TYPE_AGE) queryUserType().catch(appErrorHandler)
  })

  // Nothing on this page draws the window yet; that it could show is reported.
  useNewUserWindowPop(page)

  // The discussion itself takes no room, so any scroll reaches it.
  onPageScroll(() => (page.discussionChosenIsActive = true))

  return page
}
