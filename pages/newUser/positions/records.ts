import type { DpMap, PlacementRecord } from '@/vrn-services/model/toufang/records'
import type { LegacyItem } from './legacy-item'

/** What stands at each position. Plans that are older than the present form come as they are. */
export type Placements = DpMap<PlacementRecord>

export const isPlaced = (entry: object): entry is PlacementRecord =>
  ('dpPosition' in entry && 'componentInfo' in entry) ||
  ('component_id' in entry && 'data' in entry)

export const dataAt = (placements: Placements, position: string) => placements[position]?.data

export function legacyAt(placements: Placements, position: string | number) {
  const entry = placements[position]
  return entry && !isPlaced(entry) ? (entry as LegacyItem) : undefined
}
