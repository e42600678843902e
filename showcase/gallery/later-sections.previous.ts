/**
 * An empty list, so whoever loops over it adds no section.
 */
export const LATER_SECTIONS = []
