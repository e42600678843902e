/*
 * Fetches what is placed on the page and hands it out: news to the news centre, the assistant's
 * bar and the guide's mask to the page store, and the app's download back to the caller. Fetching
 * and applying are separate, so a caller can hold an answer back until its turn.
 */
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { safeStringify } from '@/vrn-api/utils/json'
import { WhatsNewCenter } from '@/vrn-models/whats-new'
import { placementStat } from '@/vrn-services/model/toufang/placement-stat'
import {
  asList,
  isBlankId,
  type DpMap,
  type PlacementData,
} from '@/vrn-services/model/toufang/records'
import { getDpMessage } from '@/vrn-services/model/toufang/unifiedDpMessage'
import { isSuccess } from '@/vrn-services/request/service-furecom'
import { useMinePageStore } from '../store'
import { DP_PAGE, DP_POSITIONS } from '../facts/constants'

const ASSISTANT_BAR_ID = 1004

/** Nothing when it fails. */
export async function handleMineDpMessage(): Promise<DpMap | undefined> {
  const dp_positions = Object.values(DP_POSITIONS)
  const { ret, dp_map = {} } = await getDpMessage({ dp_page: DP_PAGE, dp_positions })
  return isSuccess(ret) ? dp_map : undefined
}

function handleAssistantInfo(data?: PlacementData) {
  const isBar = Number(data?.componentId) === ASSISTANT_BAR_ID
  // Also runs without a placement, so a bar that is no longer placed goes away.
  useMinePageStore().assistantToufang = isBar ? data! : null
  // A blank id shows nothing but is still reported as seen, with the title or else the text as
  // `v1`.
  if (!data || !isBlankId(data.componentId)) return
  const { actInfo = '', text, title } = data.contentBaseData ?? {}
  const qvs_data = data.qvsColumnData?.qvs_data || {}
  const fields = { qvs_data, act_id: actInfo, v1: title || text, evt: 'brow' }
  clickQvs('fprom.blank.data', placementStat(data, fields))
}

/** The guide opens once; a later load neither closes it nor opens it again. */
function handleMaskInfo(data: PlacementData) {
  const page = useMinePageStore()
  if (!page.isMinePageNewVersion || isBlankId(data.componentId)) return
  page.mineMaskInfo = {
    hasMineMask: true,
    showMineMask: page.mineMaskInfo.showMineMask || !page.hasShowMineMask,
    opId: data.opId,
    dpId: data.dpId,
    qvsStat: safeStringify(placementStat(data, data.qvsColumnData)),
  }
}

/** Answers what is placed for the download of the app. */
export function applyPlacements(placed: DpMap) {
  const first = (position: string) => asList(placed[position])[0]?.data as PlacementData | undefined
  WhatsNewCenter.addNews(placed, DP_PAGE)
  handleAssistantInfo(first(DP_POSITIONS.ASSISTANT))
  const maskData = first(DP_POSITIONS.GUIDE_MASK)
  // Unlike the bar, a guide that is missing from the answer keeps its present state.
  if (maskData) handleMaskInfo(maskData)
  return first(DP_POSITIONS.APP_DOWNLOAD)
}
