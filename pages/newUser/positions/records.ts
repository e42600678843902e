import type { PlacementData, PlacementRecord } from '@/vrn-services/model/toufang/records'
import type { LegacyItem } from './legacy-item'

/** What stands at each position. Plans that are older than the present form come as they are. */
export type Placements = Record<string, PlacementRecord | LegacyItem | undefined>

export const isPlaced = (entry: object): entry is PlacementRecord =>
  ('dpPosition' in entry && 'componentInfo' in entry) ||
  ('component_id' in entry && 'data' in entry)

export function dataAt(
  placements: Placements,
  position: string | number,
): PlacementData | undefined {
  const entry = placements[position]
  return entry && isPlaced(entry) ? entry.data : undefined
}
