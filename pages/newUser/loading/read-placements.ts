/*
 * Turns the raw map of placements into the content of the page. The virtual position is read
 * first, because its settings decide whether a coupon is looked for and how the positions are put
 * together; the switches then decide on the grid, the window and the links.
 */
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { getPageParam } from '@/vrn-api/common/page-param'
import { isPlainObject } from '@/vrn-api/utils/records'
import type { PlacementData } from '@/vrn-services/model/toufang/records'
import { reshapePlacementMap } from '../positions/legacy-map'
import { dataAt, POSITION, type Placements } from '../positions/records'
import { assemblePositionData } from '../positions/slots'
import {
  announcesCoupon,
  findHeader,
  findVirtual,
  parseVirtualPosition,
  reportVirtualPosition,
} from '../positions/virtual-position'
import { loadCouponData } from './coupon'
import { buildNavList } from './nav-list'
import type { PageContent } from './page-state'

const isOn = (flag: unknown) => Number(flag) === 1

/** Whether there is one. It has its place on the page, but draws nothing there. */
function readDiscussion(data?: PlacementData) {
  // Without both ids nothing is reported. With them the report goes out even if `isShow` then
  // keeps the discussion off the page.
  if (!data?.dpId || !data.opId) return false
  const { contentBaseData, dataStat, dataStatConf } = data
  clickQvs(dataStat || 'blank.data', isPlainObject(dataStatConf) ? dataStatConf : {})
  return isOn(contentBaseData?.isShow)
}

/** From what operators have placed to what the page shows. */
export async function readPlacements(toufangData: Placements): Promise<PageContent> {
  const virtual = findVirtual(toufangData)
  const virtualPosData = parseVirtualPosition(virtual, findHeader(toufangData))
  reportVirtualPosition(virtual, virtualPosData)
  // Without an announcement this is false, and spreading false below adds nothing, so the defaults
  // before it stay. For that reason `...coupon` has to come after them.
  const coupon = announcesCoupon(virtualPosData) && (await loadCouponData(virtualPosData))
  const positionData = await assemblePositionData(toufangData, {
    isIntelligent: isOn(virtualPosData.is_intelligent_recom),
    positionIdList: virtualPosData.jump_pos_list1,
  })

  // The switches, the grid and the discussion are looked up in the reshaped map, while the page is
  // handed the map as it came.
  const reshaped = reshapePlacementMap(toufangData)
  const switches = dataAt(reshaped, POSITION.switches)?.contentBaseData
  const showNav = isOn(switches?.is_use_navlist)
  return {
    toufangData,
    virtualPosData,
    positionData,
    isJiaxi: false,
    couponData: {},
    ...coupon,
    showNav,
    navList: showNav ? buildNavList(reshaped) : [],
    positionMoreRight: isOn(switches?.is_more_position_right),
    toufangIsShowWindowPop: isOn(switches?.is_show_window) && !isOn(getPageParam('no_show_ad')),
    showDiscussionChosen: readDiscussion(dataAt(reshaped, POSITION.discussion)),
  }
}
