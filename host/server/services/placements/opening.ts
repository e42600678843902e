import type { Sample } from './sample'
import { itemIdOf, placesOf } from './table'

export const canBeOpened = ({ openedBy }: Sample) => openedBy !== 'nothing'

/** The start parameters with which the preview page shows a sample. */
export function toStartParams(sample: Sample): Record<string, string> {
  if (sample.openedBy === 'item') return { item_id: itemIdOf(sample), item_ver: '1' }
  const [{ page: pageId, position: positionId }] = placesOf(sample)
  if (sample.openedBy === 'position') return { pageId, positionId }
  return { pageId, positionId, dpId: String(sample.planId), isExpDps: '1' }
}
