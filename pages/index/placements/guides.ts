// Operators may place a guide for first use. The page draws none, but it tells the service that
// the guide was due, and a mask keeps the window back.
import { watch } from 'vue'
import { LICAI_TAB_VERSIONS, useSourceStore } from '@/vrn-services/model/tabs-abt'
import { reportPlacementClick } from '@/vrn-services/model/toufang/placement-actions'
import type { PlacementData } from '@/vrn-services/model/toufang/records'
import type { PlacedPage } from './read-page'

const GUIDE_COMPONENT_KEYS = { TRIGGER_BUBBLE: 461, MASK: 1091, FOLLOW: [34, 428, 464] }
/** The mask points at the board with both of its rows. */
const MASKED_THEME = '4'

function isTabGuide(data?: PlacementData) {
  const viewType = data?.contentBaseData?.viewType
  if (viewType === 'tab-guide') return LICAI_TAB_VERSIONS.includes(useSourceStore().tabsAbtVersion)
  return ['tab-lc-only-guide', 'tab-jj-only-guide'].includes(viewType)
}

/** At most one is due. */
function decideIndexGuides({ guide, hasShort, hasFull, isComplete }: PlacedPage) {
  const { TRIGGER_BUBBLE, MASK, FOLLOW } = GUIDE_COMPONENT_KEYS
  const key = Number(guide?.componentInfo?.componentKey)
  const { tipsScene, viewType } = guide?.data.contentBaseData ?? {}
  const scenes = ['0', hasShort && hasFull && '1', isComplete && '2']
  if (key === TRIGGER_BUBBLE && scenes.includes(String(tipsScene))) return 'bubble'
  if (isComplete && key === MASK) return 'mask'
  if (isComplete && FOLLOW.includes(key)) return 'follow'
  if (viewType === 'mini-pop-guide') return 'mini'
  if (isTabGuide(guide?.data)) return 'tab'
}

export function useGuides() {
  const source = useSourceStore()
  let guideTfData: PlacementData | undefined
  let showIndexMask = false
  let showTabGuide = false

  const report = () => reportPlacementClick(guideTfData?.dpId, guideTfData?.opId)

  /** Answers whether the window may show beside what is placed. */
  function takeGuide(placed: PlacedPage) {
    if (!placed.guide) return true
    const due = decideIndexGuides(placed)
    guideTfData = placed.guide.data
    showTabGuide = due === 'tab'
    if (due) report()
    const { isBlankTest, contentBaseData } = placed.board ?? {}
    if (isBlankTest || String(contentBaseData?.theme) !== MASKED_THEME) return false
    showIndexMask ||= due === 'mask'
    return due !== 'mask'
  }

  function updateIndexTabGuide() {
    if (showTabGuide || !isTabGuide(guideTfData)) return
    showTabGuide = true
    report()
  }
  watch(() => source.tabsAbtVersion, updateIndexTabGuide)

  return { takeGuide, hasMask: () => showIndexMask, endTabGuide: () => (showTabGuide = false) }
}
