import { shallowReactive } from 'vue'
import type { Placements } from '../positions/records'
import type { PositionData } from '../positions/slots'
import type { VirtualPosSettings } from '../positions/virtual-position'
import type { CouponData } from './coupon'
import type { NavEntry } from './nav-list'

/** What operators have placed, as the blocks of the page take it. */
export interface PageContent {
  toufangData: Placements
  positionData: Partial<PositionData>
  virtualPosData: VirtualPosSettings
  /** There is a coupon for more interest. */
  isJiaxi: boolean
  couponData: CouponData
  showNav: boolean
  navList: NavEntry[]
  /** Links to more products stand in the titles of the blocks, not below them. */
  positionMoreRight: boolean
  /** A window may open over the page. */
  toufangIsShowWindowPop: boolean
  showDiscussionChosen: boolean
}

interface NewUserPageState extends PageContent {
  /** Until then the skeleton shows. */
  showToufang: boolean
  /** Counts what has been placed one after the other: the blocks read their record once. */
  edition: number
  /** People have scrolled to where the discussion has its place. */
  discussionChosenIsActive: boolean
}

export const createPageState = () =>
  shallowReactive<NewUserPageState>({
    toufangData: {},
    positionData: {},
    virtualPosData: {},
    isJiaxi: false,
    couponData: {},
    showNav: false,
    navList: [],
    positionMoreRight: false,
    toufangIsShowWindowPop: false,
    showDiscussionChosen: false,
    showToufang: false,
    edition: 0,
    discussionChosenIsActive: false,
  })
