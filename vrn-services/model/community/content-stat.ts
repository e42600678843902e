import { placementStat } from '../toufang/placement-stat'
import type { PlacementData, PlacementItem } from '../toufang/records'

/** How reports name the post or topic of a placement's item. */
export const contentStat = (
  data: Partial<PlacementData>,
  { qvs_data }: PlacementItem,
  index: number,
  id?: string,
) => ({ v1: id, id, item: index + 1, ...placementStat(data), qvs_data })
