import { onPageScroll, onPullDownRefresh } from '@/compat'
import { EventBus } from '@/renderer'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { createLoad } from '@/vrn-api/utils/loads'
import { isRecent, wait } from '@/vrn-api/utils/timing'
import { onReturn } from '@/vrn-services/model/load-until-answered'
import { getDPList } from '@/vrn-services/model/toufang/traffic'
import { queryPageRecommend } from '../placements/recommend'
import { queryUserType } from '../placements/requests'
import { useNewUserWindowPop } from '../placements/window-pop'
import { PAGE_ID, POSITION } from '../positions/records'
import { createPageState } from './page-state'
import { readPlacements } from './read-placements'

/** For so long the page takes what it knows of the user for true. */
const USER_TYPE_AGE = 120_000
/** After so many ms the page shows what it has, and goes on waiting. */
const PATIENCE = 20_000
/** By then the blocks cover the page, and what lies behind them can turn blue. */
const GROUND_DELAY = 500

/**
 * Loads the page, and does so again when it is pulled down, and at each show until the service has
 * answered. What a load doesn't bring stays.
 */
export function usePageData() {
  const page = createPageState()
  let loadtime = 0
  let isAnswered = false

  const { load } = createLoad(
    async () => {
      const request = { pageId: PAGE_ID, keyPos: [POSITION.switches] }
      const { dp_map = {}, toufangType } = await getDPList(request)
      const content = Object.keys(dp_map).length ? await readPlacements(dp_map) : undefined
      return { content, isOfService: toufangType === 'normal' }
    },
    ({ isOfService }) => isOfService,
  )

  async function loadContent(): SafePromise {
    loadtime = Date.now()
    // Nothing of it is drawn, but later reports name its plans.
    queryPageRecommend(PAGE_ID).catch(appErrorHandler)
    const loaded = await load().catch(appErrorHandler)
    // A static copy stands in only where nothing stands yet.
    if (!loaded?.content || (page.edition && !loaded.isOfService)) return
    isAnswered = loaded.isOfService
    Object.assign(page, loaded.content, { edition: page.edition + 1, showToufang: true })
  }

  async function loadPage(): SafePromise {
    page.showToufang = false
    await Promise.race([loadContent(), wait(PATIENCE)])
    page.showToufang = true
    setTimeout(() => EventBus.$emit('changeAppLinerGradient'), GROUND_DELAY)
  }

  loadPage()

  onPullDownRefresh(() => {
    loadPage()
      .then(() => uni.stopPullDownRefresh())
      .catch(appErrorHandler)
  })

  onReturn(() => {
    if (!isRecent(loadtime, USER_TYPE_AGE)) queryUserType().catch(appErrorHandler)
    if (!isAnswered || !page.showToufang) loadContent()
  })

  // Nothing on this page draws the window yet; that it could show is reported.
  useNewUserWindowPop(page)

  // The discussion itself takes no room, so any scroll reaches it.
  onPageScroll(() => (page.discussionChosenIsActive = true))

  return page
}
