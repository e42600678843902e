/*
 * Builds the two analysis icons once, on import, each from a pale blue ground with blue lines
 * drawn over it.
 */
import { area, draw, line } from '@/ui/assets/draw'

const BLUE = '#2470eb'
const LIGHT = '#2470eb33'

const entryIcon = (ground: string, lines: string) =>
  draw(48, 48, 24, area(LIGHT, ground) + line(BLUE, lines)).src

const PIE = 'M11 4.5a8.5 8.5 0 1 0 8.5 8.5h-8.5z'
const SHEET =
  'M7 2.5h10a2.5 2.5 0 0 1 2.5 2.5v14a2.5 2.5 0 0 1-2.5 2.5h-10a2.5 2.5 0 0 1-2.5-2.5v-14a2.5 2.5 0 0 1 2.5-2.5z'

/**
 * Each ground path is repeated among the lines, so the shape gets an outline besides its fill.
 */
export const ANALYSIS_ICONS = {
  profit: entryIcon(PIE, `${PIE}M14.5 2.5a8.5 8.5 0 0 1 7 7h-7z`),
  report: entryIcon(SHEET, `${SHEET}M8.5 7h7M8.5 17v-3M12 17v-6M15.5 17v-4.5`),
}
