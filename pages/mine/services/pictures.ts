/*
 * Makes the pale row arrow once, when the module loads.
 */
import { PALE, rowArrow } from '@/ui/assets/draw'

export const ROW_ARROW = rowArrow(PALE).src
