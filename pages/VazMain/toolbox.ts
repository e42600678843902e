// Joins the toolbox to the host, the servers and the reports.
import { shallowReactive } from 'vue'
import { IS_APP_IOS } from '@/vrn-api/common/flags'
import { getScreenMetrics } from '@/vrn-api/common/screen'
import { loadOnce } from '@/vrn-api/utils/loads'
import { createToolbox } from '@/vrn-services/model/toolbox'
import { staticToolCatalogue } from '@/vrn-services/model/toolbox/built-in'
import type { ToolboxScreen } from '@/vrn-services/model/toolbox/layout'
import { DISCUSSION_URL, KEYS } from '@/vrn-services/model/toolbox/names'
import { VAZ_DP_PAGE_ID, VAZ_DP_POSITION_ID } from '@/vrn-services/model/toolbox/names'
import { isSameTool } from '@/vrn-services/model/toolbox/recent'
import { createToolboxStore } from '@/vrn-services/model/toolbox/records'
import { toolboxShareConfig } from '@/vrn-services/model/toolbox/share'
import { queryToolList } from './catalogue'
import { readLatestTools, writeLatestTools } from './latest-tools'
import { fetchToolboxPlacements } from './placements'
import { handleError } from './shell/errors'
import { goBack, openMiniApp, openWebPage, showSharePanel } from './shell/host'
import { clickQvs, emitBrowScroll } from './shell/reports'
import { hostSyncStore } from './shell/storage'

/** Shows what the last start has stored. What the servers answer is mostly for the next one. */
export function startToolbox(screen: () => ToolboxScreen | undefined) {
  // Only the top level is reactive: a change shows when a whole field is replaced, not when
  // something inside it is altered.
  const toolboxStore = shallowReactive({ ...createToolboxStore(), showLoading: false })
  const toolbox = createToolbox(toolboxStore, {
    screen,
    storage: hostSyncStore,
    isIos: IS_APP_IOS,
    windowHeight: getScreenMetrics().windowHeight,
    // The last one that the list has told will do.
    refreshOffset() {},
    // Asking for the built-in catalogue also turns the loading sign on.
    builtIn() {
      toolboxStore.showLoading = true
      return staticToolCatalogue(IS_APP_IOS)
    },
    isReplaced: isSameTool,
    writeLatestTools,
    openMiniApp,
    openWebPage,
    // Joined with '&', so the address must already have a query.
    discuss: () => openWebPage(`${DISCUSSION_URL}&enablePullDownRefresh=1`),
    goBack,
    // The config is made at each call, not once at the start.
    share: () => showSharePanel(toolboxShareConfig()),
    // Needs no catch, because a beacon that fails is dealt with where it is sent.
    report: (name, fields) => void clickQvs(name, fields),
    reportScroll: (scrollTop) => emitBrowScroll({ scrollTop }),
    onError: handleError,
  })

  // Not awaited: the caches below are started from before the latest tools can arrive, and a
  // failed read doesn't hold them up.
  readLatestTools().then(toolbox.showLatestTools).catch(handleError)
  toolbox.startFromCaches()

  const loadCatalogue = loadOnce(queryToolList, toolbox.keepCatalogue)
  const loadBanner = loadOnce(
    () => fetchToolboxPlacements({ dp_page: VAZ_DP_PAGE_ID }),
    ({ dp_map }) => {
      // The answer is keyed by position and may have nothing for this one.
      const records = dp_map[VAZ_DP_POSITION_ID]
      // An answer is shown at once only when no banner is stored; otherwise the page stays as it
      // is. The store is looked at before keepBanner gets the new records.
      if (records && !hostSyncStore.getItem(KEYS.banner)) toolbox.showBanner(records)
      // Called even without records, so keepBanner has to cope with undefined.
      toolbox.keepBanner(records)
    },
  )

  return {
    toolbox,
    toolboxStore,
    // Callers get nothing to wait for; a failed load goes to handleError.
    loadCatalogue: () => void loadCatalogue().catch(handleError),
    loadBanner: () => void loadBanner().catch(handleError),
  }
}
