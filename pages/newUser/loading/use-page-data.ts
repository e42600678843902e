import { onPageScroll, onPullDownRefresh } from '@/compat'
import { EventBus } from '@/renderer'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { getDPList } from '@/vrn-services/model/toufang/traffic'
import { PAGE_ID, POSITION } from '../positions/ids'
import type { Placements } from '../positions/records'
import { createPageState } from './page-state'
import { readPlacements } from './read-placements'

/** By then the blocks cover the page, and what lies behind them can turn blue. */
const GROUND_DELAY = 500

/** Loads the page, and does so again when it is pulled down. What a load doesn't bring stays. */
export function usePageData() {
  const page = createPageState()
  let loads = 0

  async function loadPage() {
    const number = ++loads
    const isLatest = () => number === loads
    page.showToufang = false
    try {
      const answer = await getDPList({ pageId: PAGE_ID, keyPos: [POSITION.switches] })
      const placements: Placements = answer.dp_map ?? {}
      const content = Object.keys(placements).length > 0 && (await readPlacements(placements))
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

  // The discussion itself takes no room, so any scroll reaches it.
  onPageScroll(() => (page.discussionChosenIsActive = true))

  return page
}
