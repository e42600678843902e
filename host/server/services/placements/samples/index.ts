import type { Sample } from '../sample'
import { COLUMNS } from './columns'

/** One file a family; the panel groups the samples by these names. */
export const FAMILIES: Record<string, Sample[]> = { Columns: COLUMNS }

export const SAMPLES = Object.values(FAMILIES).flat()
