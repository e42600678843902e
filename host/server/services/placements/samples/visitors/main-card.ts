import type { Sample } from '../../sample'

export const MAIN_CARD: Sample[] = []
