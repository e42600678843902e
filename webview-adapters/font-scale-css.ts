/**
 * Builds the CSS that multiplies a root font size by the scale variable, or by 1 while that is
 * unset. `!important` beats a plain inline size, and media blocks keep their order, so later ones
 * win.
 */
export const SCALE_VARIABLE = '--app-font-scale'

/** A root font size that the page sets under a media condition. */
export interface MediaSize {
  condition: string
  size: string
}

const HEADER = "/* The page's own root font size, times the font scale of the app */\n"

const rootRule = (size: string) =>
  `html { font-size: calc(${size} * var(${SCALE_VARIABLE}, 1)) !important; }`

export function scaledSize(size: string): string {
  return HEADER + rootRule(size)
}

export function scaledMedia(sizes: MediaSize[]): string {
  const blocks = sizes.map(({ condition, size }) => `@media ${condition} { ${rootRule(size)} }`)
  return HEADER + blocks.join('\n')
}
