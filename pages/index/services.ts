/*
 * Joins the loads of the home page into one object and links those that depend on each other. What
 * `loadPlacements` brings goes to the guides first, which may give the window leave to open, and
 * then the assistant's strip is started. It has to be called during a component's setup, because
 * some of the parts register lifecycle hooks.
 */
import { computed } from 'vue'
import { createTraceId } from '@/vrn-api/app/reports/trace-ids'
import { request } from '@/vrn-api/app/request'
import { PAGE_DP_IDS } from '@/vrn-api/constants/placement-ids'
import { WhatsNewCenter } from '@/vrn-models/whats-new'
import { provideAssetCards } from './assets/asset-cards'
import { useAssistantArea } from './placements/assistant'
import { useGuides } from './placements/guides'
import { usePlacements } from './placements/load'
import { useWindow } from './placements/window'
import { useShortcuts } from './shortcuts/load'
import { useIndexPageStore } from './stores/page'

const NON_CORE_DATA =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fubff.frame.vo.facade.FubffFrameVoService.queryIndexTabNonCoreData'

/** It answers the unread messages and an experiment, for which the app's page has no place. */
async function handleIndexNonCoreInfo() {
  // A failure ends in the console, so whoever awaits this never sees a rejection.
  const body = { abt_expid_list: ['11535'], front_end_trace_id: createTraceId() }
  await request(NON_CORE_DATA, body, { ignoreError: true }).catch((error) =>
    console.error('index nocore data:', error),
  )
}

/** Every load of the page, with the state that they share. `lifecycle.ts` says when each runs. */
export function useIndexPageServices() {
  const page = useIndexPageStore()
  const assetCards = provideAssetCards()
  const assistant = useAssistantArea()
  const guides = useGuides()
  const pageWindow = useWindow()
  // Kept out of the returned object: callers get `handleIndexToufangInfo`, which also serves the
  // guide, the window and the strip.
  const { loadPlacements, ...feed } = usePlacements()

  /** Where the red dots of the shortcuts are placed. */
  const wnId = computed(() => (page.isNewUser ? PAGE_DP_IDS.TODAY_NEW_USER : PAGE_DP_IDS.TODAY))

  async function handleIndexToufangInfo(isRefresh = false) {
    const placed = await loadPlacements(isRefresh)
    if (!placed) return
    // A refusal doesn't close a window that is already open.
    if (guides.takeGuide(placed)) pageWindow.updateIsShowWindow(true)
    assistant.nuvikInit()
  }

  // The ids are read at each call, so a changed user type is followed.
  const handleIndexRed = () =>
    WhatsNewCenter.fetchNews({ pageId: wnId.value.PAGE_ID, positionsId: [wnId.value.POSITION_ID] })

  return {
    ...assetCards,
    ...assistant,
    ...guides,
    ...pageWindow,
    ...feed,
    ...useShortcuts(),
    wnId,
    handleIndexToufangInfo,
    handleIndexNonCoreInfo,
    handleIndexRed,
  }
}

export type IndexPageServices = ReturnType<typeof useIndexPageServices>
