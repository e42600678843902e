import { globalData } from '@/vrn-api/base/global-data'
import { goTo } from '@/vrn-api/base/go-to'
import { getPageInfo, type PageLocation } from '@/vrn-api/base/page-info'
import type { BundleConfig } from '@/vrn-api/base/start-bundle'
import { hideShare, initShare } from './share'

/** People come from the payment service's grid of products. */
const FROM_GRID = 1019

/** Remembers where people came from, also for the shows that don't say. */
function followScene(shown: PageLocation) {
  const { CURSCENE, ENTRY } = globalData
  const { scene } = shown
  if (!scene) {
    globalData.ONSHOWDATA = { ...shown, scene: CURSCENE }
    return
  }
  const hasComeFromGrid = Number(scene) === FROM_GRID && Number(CURSCENE) !== FROM_GRID
  const { path } = getPageInfo()
  if (hasComeFromGrid && path && path !== ENTRY) goTo({ path: ENTRY, type: 'reLaunch' })
  globalData.CURSCENE = scene
  globalData.CURSTATFROM = scene === FROM_GRID ? 'jgg' : 'xcx_vrn'
}

/** What this page's app does that others don't. */
export const appOptions: BundleConfig['app'] = {
  onShow: followScene,
  methods: { hideShare, initShare },
}
