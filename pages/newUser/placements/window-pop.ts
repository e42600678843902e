/*
 * Fills the window over the page after the page has allowed one. The placement and the
 * recommendation for it are asked for side by side, then one is chosen: the recommendation if the
 * placement calls for it and it fits, else the placement, else what the home page brought along.
 * The choice is written into one reactive object, which callers get at once and whose fields
 * change later.
 */
import { reactive, watch } from 'vue'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { parseJSON } from '@/vrn-api/utils/json'
import type {
  DpMap,
  Material,
  PlacementData,
  PlacementItem,
  PlacementRecord,
  StatFields,
} from '@/vrn-services/model/toufang/records'
import { queryPageRecommend, type RecommendResult } from './recommend'
import { queryPlacementMap } from './requests'

/** What the window over the page would show. */
interface NewUserWindowPop {
  show: boolean
  dpId: number | string
  opId: string
  pageId: string
  contentBaseData: Material | ''
  reportInfo: StatFields | string | null
  itemData: PlacementItem[]
  qvsColumnData: StatFields | ''
}

/** Both change at once. */
interface PageState {
  toufangIsShowWindowPop: boolean
  toufangData: DpMap<PlacementRecord>
}

const WINDOW_PAGE = '100000000190'
const WINDOW_POSITION = '1000000001900001'
/** The recommendation that may take its place. */
const RECOMMENDED_POSITION = 1000000001900002
/** On the visitors' home page itself, for when the window has no placement of its own. */
const OWN_POSITION = '1000000001220008'

const copyOf = ({ dpId, opId, pageId, contentBaseData, itemData }: PlacementData) => ({
  dpId,
  opId,
  pageId,
  contentBaseData,
  itemData,
})

function describeProduct(item?: PlacementItem) {
  if (item?.product_id) return { item_id2: item.product_id, item_index2: 1 }
  const { spid, fund_code } = parseJSON(item?.product_data) ?? {}
  // Spread by the caller, a falsy value adds nothing, so an incomplete product leaves the
  // statistics as they are. With spid `s1` and code `0001` the id is `s1_0001___`.
  return spid && fund_code && { item_id2: `${spid}_${fund_code}___`, item_index2: 1 }
}

function findOverride(placed: PlacementData, recommended?: RecommendResult) {
  if (placed.contentBaseData.testVersion !== 'use_recom' || !recommended) return
  const { recFlag, positionId } = recommended.data
  // A missing `recFlag` passes, since Number(undefined) is NaN and not 0. `Number` also lets ids
  // match whether they come as text or as numbers.
  if (Number(recFlag) === 0 || Number(positionId) !== RECOMMENDED_POSITION) return
  return (recommended.componentData[0]?.data ?? {}) as PlacementData
}

/** Asks for the window once the page may show one, and reports who gets which. */
export function useNewUserWindowPop(state: PageState) {
  const pop = reactive<NewUserWindowPop>({
    show: false,
    dpId: '',
    opId: '',
    pageId: '',
    contentBaseData: '',
    reportInfo: '',
    itemData: [],
    qvsColumnData: '',
  })

  function showPlaced(data: PlacementData) {
    const { reportInfo = '', el, testReport, dataStat, dataStatConf } = data
    Object.assign(pop, { ...copyOf(data), reportInfo, show: Boolean(el) })
    // A placement without `el` keeps the window closed, but is still reported if it belongs to a
    // test and has its statistics.
    if (!el && testReport && dataStat && dataStatConf) clickQvs(dataStat, dataStatConf)
  }

  function showRecommended(data: PlacementData, placed: PlacementData) {
    const qvsColumnData = { ...data.qvsColumnData, ...describeProduct(data.itemData?.[0]) }
    const reportInfo = parseJSON(data.reportInfo) || null
    Object.assign(pop, { ...copyOf(data), reportInfo, qvsColumnData, show: true })
    // Reported under the placement that called for the recommendation, not under the recommended
    // plan.
    clickQvs('fprom.blank.test', {
      evt: 'brow',
      tg_id: placed.dpId,
      sub_type2: WINDOW_POSITION,
      report_info: placed.reportInfo,
    })
  }

  async function load() {
    const [map, recommended] = await Promise.all([
      queryPlacementMap(WINDOW_PAGE, [WINDOW_POSITION]),
      queryPageRecommend(WINDOW_PAGE),
    ])
    const placed = map[WINDOW_POSITION]?.data
    const override = placed && findOverride(placed, recommended)
    if (override) return showRecommended(override, placed)
    // The home page's own placement counts only when the window's position is empty; a placement
    // there without `el` is not replaced by it.
    const shown = placed ?? state.toufangData[OWN_POSITION]?.data
    if (shown) showPlaced(shown)
  }

  // Not immediate: a flag that is already true at the start triggers nothing. When it turns false,
  // a shown window is left as it is.
  watch(
    () => state.toufangIsShowWindowPop,
    (isAllowed) => {
      if (isAllowed) load().catch(appErrorHandler)
    },
  )
  return pop
}
