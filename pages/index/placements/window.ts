/*
 * Fetches the record placed on the window page of the user type and decides when it may open over
 * the home page. For a new user or a complete feed `handleWindowInfo` opens it at once. Otherwise
 * the record waits in `windowInfo` until a caller passes true to `updateIsShowWindow`. A hide
 * closes the window and drops the record, so a new load is needed afterwards.
 */
import { ref, shallowRef } from 'vue'
import { onHide, onShow } from '@/compat'
import { drawsWindowsInPage } from '@/components/windows/host-support'
import * as timing from '@/components/windows/timing'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { getDeviceBenchmark } from '@/vrn-api/common/environment'
import { reportLimitedExposure } from '@/vrn-services/model/toufang/placement-actions'
import { placementStat } from '@/vrn-services/model/toufang/placement-stat'
import { asList, isBlankId, type PlacementData } from '@/vrn-services/model/toufang/records'
import type { PlacementRecord } from '@/vrn-services/model/toufang/records'
import { getDpMessage } from '@/vrn-services/model/toufang/unifiedDpMessage'
import { isSuccess } from '@/vrn-services/request/service-furecom'
import { useIndexPageStore } from '../stores/page'
import { getDpIds } from './ids'

/** What operators open over the page. It shows once there is one, and the page allows it. */
export function useWindow() {
  const page = useIndexPageStore()
  const isShowWindow = ref(false)
  const windowInfo = shallowRef<PlacementData>()
  let isHidden = false

  // The leave may come before the record: the flag doesn't depend on `windowInfo`, which can be
  // filled later. A refused show drops a waiting record just as closing does.
  function updateIsShowWindow(show = false) {
    isShowWindow.value = show && !isHidden && drawsWindowsInPage()
    timing.setWindowPopShown(isShowWindow.value)
    if (!isShowWindow.value) windowInfo.value = undefined
  }

  async function queryWindow() {
    const { isNewUser } = page
    const { windowPage, windowPosition } = getDpIds(isNewUser)
    const { ret, dp_map } = await getDpMessage<PlacementRecord[]>(
      { dp_page: windowPage, dp_positions: [windowPosition] },
      { autoBlankReportPos: [windowPosition] },
    )
    // The user type may change during the request, and each type has its own position, so the
    // older answer is dropped.
    if (!isSuccess(ret) || isNewUser !== page.isNewUser) return
    return asList(dp_map?.[windowPosition])[0]?.data
  }

  async function handleWindowInfo() {
    timing.markWindowPopStart()
    const data = await queryWindow()
    if (!data || isHidden) return
    // The control group's blank counts against the limit as the window would.
    if (isBlankId(data.componentId)) return void reportLimitedExposure(data)

    windowInfo.value = data
    // Otherwise it waits for the placements, which may bring a guide.
    const showsAtOnce = page.isCompleteVersion || page.isNewUser
    timing.setWindowPopAdvance(showsAtOnce ? 1 : 0)
    if (showsAtOnce) updateIsShowWindow(true)

    // Asked for after the show, so the window needn't wait for it. The hit is reported even while
    // the window still waits for leave.
    const { benchmarkLevel, modelLevel } = await getDeviceBenchmark()
    const more = { v1: Number(page.isCompleteVersion), v2: benchmarkLevel, v3: modelLevel }
    const stat = placementStat(data, data.qvsColumnData, more)
    clickQvs('develop.check.window-pop-hit', { evt: 'brow', ...stat })
  }

  onShow(() => (isHidden = false))
  onHide(() => {
    isHidden = true
    updateIsShowWindow()
  })

  return { isShowWindow, windowInfo, updateIsShowWindow, handleWindowInfo }
}
