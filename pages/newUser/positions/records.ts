import type { DpMap, PlacementRecord } from '@/vrn-services/model/toufang/records'
import type { LegacyItem } from './legacy-item'

export const PAGE_ID = '100000000122'

/** What stands where on the page. */
export const POSITION = {
  tabs: `${PAGE_ID}0001`,
  fundPicks: `${PAGE_ID}0002`,
  mainCard: `${PAGE_ID}0003`,
  pendant: `${PAGE_ID}0004`,
  header: `${PAGE_ID}0005`,
  search: `${PAGE_ID}0006`,
  /** Draws nothing: it says what the header shows, and which positions it counts. */
  virtual: `${PAGE_ID}0016`,
  discussion: `${PAGE_ID}0041`,
  /** Says which blocks the page has. */
  switches: `${PAGE_ID}0048`,
}

/** By position. Plans that are older than the present form come as they are. */
export type Placements = DpMap<PlacementRecord>

export const isPlaced = (entry: object): entry is PlacementRecord =>
  ('dpPosition' in entry && 'componentInfo' in entry) ||
  ('component_id' in entry && 'data' in entry)

export const dataAt = (placements: Placements, position: string) => placements[position]?.data

export function legacyAt(placements: Placements, position: string | number) {
  const entry = placements[position]
  return entry && !isPlaced(entry) ? (entry as LegacyItem) : undefined
}
