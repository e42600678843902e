import type { LegacyItem } from './legacy-item'

export interface NewUserProductRecord {
  position_id?: string | number
}

export async function shapeProductRecord(
  item: LegacyItem,
  _chosen?: LegacyItem | null,
): Promise<NewUserProductRecord> {
  return { position_id: item.position_id || item.sub_id }
}
