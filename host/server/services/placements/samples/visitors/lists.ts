import type { Sample } from '../../sample'

export const LISTS: Sample[] = []
