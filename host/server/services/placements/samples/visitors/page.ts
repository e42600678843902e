import type { Sample } from '../../sample'

export const PAGE: Sample[] = []
