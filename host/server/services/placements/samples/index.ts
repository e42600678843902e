import type { Sample } from '../sample'

/** One file a family; the panel groups the samples by these names. */
export const FAMILIES: Record<string, Sample[]> = {}

export const SAMPLES = Object.values(FAMILIES).flat()
