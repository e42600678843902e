import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { safeStringify } from '@/vrn-api/utils/json'
import { WhatsNewCenter } from '@/vrn-models/whats-new'
import { placementStat } from '@/vrn-services/model/toufang/placement-stat'
import { asList, isBlankId, type PlacementData } from '@/vrn-services/model/toufang/records'
import { getDpMessage } from '@/vrn-services/model/toufang/unifiedDpMessage'
import { isSuccess } from '@/vrn-services/request/service-furecom'
import { useMinePageStore } from '../store'
import { DP_PAGE, DP_POSITIONS } from '../facts/constants'

const ASSISTANT_BAR_ID = 1004

type Placed = Partial<Record<'appDownloadData' | 'assistantData' | 'maskData', PlacementData>>

/** The first record of each position; none when the query fails. The red dots are marked at once. */
export async function handleMineDpMessage(): Promise<Placed> {
  const dp_positions = Object.values(DP_POSITIONS)
  const { ret, dp_map = {} } = await getDpMessage({ dp_page: DP_PAGE, dp_positions })
  if (!isSuccess(ret)) return {}
  WhatsNewCenter.addNews(dp_map, DP_PAGE)
  const first = (position: string) => asList(dp_map[position])[0]?.data as PlacementData | undefined
  return {
    appDownloadData: first(DP_POSITIONS.APP_DOWNLOAD),
    assistantData: first(DP_POSITIONS.ASSISTANT),
    maskData: first(DP_POSITIONS.GUIDE_MASK),
  }
}

function handleAssistantInfo(data: PlacementData) {
  useMinePageStore().assistantToufang = Number(data.componentId) === ASSISTANT_BAR_ID ? data : null
  if (!isBlankId(data.componentId)) return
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

export function applyPlacements({ assistantData, maskData }: Placed) {
  if (assistantData) handleAssistantInfo(assistantData)
  if (maskData) handleMaskInfo(maskData)
}
