// Joins the toolbox to the host, the servers and the reports.
import { shallowReactive } from 'vue'
import { UniServiceJSBridge } from '@/compat'
import { roundToHundredths } from '@/compat/uni/units'
import { openMiniApp } from '@/vrn-api/app/host-calls/mini-programs'
import { jumpUrl, navigateBack } from '@/vrn-api/app/host-calls/navigation'
import { showSharePanel } from '@/vrn-api/app/host-calls/sharing'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { IS_APP_IOS } from '@/vrn-api/common/flags'
import { callStorage } from '@/vrn-api/common/host-storage'
import { localStorageAlias, toKey } from '@/vrn-api/common/local-storage'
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
import { asList } from '@/vrn-services/model/toufang/records'
import { getDpMessage } from '@/vrn-services/model/toufang/unifiedDpMessage'
import { isSuccess } from '@/vrn-services/request/service-furecom'
import { createAuthorization } from './authorization'
import { shortcutEntries } from './desktop'
import { queryToolList } from './requests'

/**
 * A jump that fails ends in `appErrorHandler`, so callers can use this as a plain callback and
 * wait for nothing.
 */
const openWebPage = (url: string) => void jumpUrl(url).catch(appErrorHandler)

/** Nothing when the servers haven't said what they place. */
async function queryBanner() {
  const { dp_map, ret } = await getDpMessage({ dp_page: VAZ_DP_PAGE_ID })
  // A refused answer, or one without `dp_map`, gives `undefined`, which tells not knowing apart
  // from an answered map that goes through `asList`.
  return isSuccess(ret) && dp_map ? asList(dp_map[VAZ_DP_POSITION_ID]) : undefined
}

/** Shows what is stored at once, and what the servers answer as it comes. */
export function startToolbox(screen: () => ToolboxScreen | undefined) {
  // Shallow: replacing a field of the store updates what reads it, while a change inside a record
  // does not. The toolbox has to write through this wrapped store, since writes to the bare object
  // would go unnoticed.
  const toolboxStore = shallowReactive(createToolboxStore())
  const toolbox = createToolbox(toolboxStore, {
    screen,
    storage: localStorageAlias,
    isIos: IS_APP_IOS,
    windowHeight: getScreenMetrics().windowHeight,
    // A list tells its offset only when it moves.
    refreshOffset: (offset) => screen()?.scrollTo(offset + 1),
    builtIn: () => staticToolCatalogue(IS_APP_IOS),
    // An equal name is enough, so an opened tool also replaces an entry that `isSameTool` tells
    // apart from it.
    isReplaced: (listed, opened) =>
      isSameTool(listed, opened) || listed.tool_name === opened.tool_name,
    // Goes under `KEYS.recent`, the key from which the next start reads its list below.
    writeLatestTools: (tools) => localStorageAlias.setItem(KEYS.recent, tools),
    authorize: createAuthorization(),
    openMiniApp: (program) => void openMiniApp(program),
    openWebPage,
    discuss: () => openWebPage(DISCUSSION_URL),
    goBack: () => navigateBack(),
    // The entries are gathered at each share, not once at the start.
    share: () => void showSharePanel(toolboxShareConfig(shortcutEntries())).catch(appErrorHandler),
    report: (name, fields) => void clickQvs(name, fields),
    reportScroll(offset) {
      const scrollTop = roundToHundredths(offset)
      UniServiceJSBridge.subscribeHandler('onDravoPageScroll', { scrollTop })
    },
    onError: appErrorHandler,
  })

  // What is shown is what `keepCatalogue` hands back, not the bare answer, so keeping has to come
  // first.
  const loadCatalogue = loadOnce(queryToolList, (answer) =>
    toolbox.showCatalogue(toolbox.keepCatalogue(answer)),
  )
  const loadBanner = loadOnce(queryBanner, (records) => {
    toolbox.keepBanner(records)
    toolbox.showBanner(records)
  })

  /** Asks for what the servers haven't answered yet. */
  function load() {
    // Neither request waits for the other and each has its own catch, so one that fails leaves the
    // other's answer to be shown.
    loadCatalogue().catch(appErrorHandler)
    loadBanner().catch(appErrorHandler)
  }

  // Unwrapped: `localStorageAlias` reads a list that Android holds bare as nothing.
  toolbox.showLatestTools(callStorage('getStorageSync', toKey(KEYS.recent)))
  // The stored content has to be put up before `load` asks the servers, or an old catalogue or
  // banner could cover a newer answer.
  toolbox.startFromCaches()
  load()
  return { load, toolbox, toolboxStore }
}
