/** As the server counts them. */
export const SORT_ORDER = { NONE: 0, DOWN: 1, UP: 2 } as const
export type SortOrder = (typeof SORT_ORDER)[keyof typeof SORT_ORDER]

/** Taps on one column sort down, up, and not at all. Another column starts anew. */
export function nextSortOrder(order: SortOrder, isSameColumn: boolean): SortOrder {
  if (!isSameColumn || order === SORT_ORDER.NONE) return SORT_ORDER.DOWN
  return order === SORT_ORDER.DOWN ? SORT_ORDER.UP : SORT_ORDER.NONE
}
