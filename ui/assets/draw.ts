export interface Picture {
  /** In design units. */
  width: number
  height: number
  src: string
}

// Readable on white and on black alike.
export const SLATE = '#737d8c'
export const PALE = '#a3abb8'

const FRAME = 'fill="none" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round"'

/** Parentheses and apostrophes would end the `url()` that a picture is put into. */
const toAddress = (svg: string) =>
  'data:image/svg+xml,' +
  encodeURIComponent(svg).replace(/[()']/g, (mark) => `%${mark.charCodeAt(0).toString(16)}`)

/** A picture of SVG markup, drawn on a grid that is `grid` wide. */
export function draw(width: number, height: number, grid: number, markup: string): Picture {
  const size = `width="${width}" height="${height}" viewBox="0 0 ${grid} ${(grid * height) / width}"`
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" ${size} ${FRAME}>${markup}</svg>`
  return { width, height, src: toAddress(svg) }
}

export const line = (colour: string, path: string) => `<path stroke="${colour}" d="${path}"/>`
export const area = (colour: string, path: string) => `<path fill="${colour}" d="${path}"/>`

/** A square picture of lines on the grid of the shared shapes. */
export const icon = (size: number, colour: string, path: string) =>
  draw(size, size, 24, line(colour, path))

/** Ends a row that leads somewhere. */
export const rowArrow = (colour: string) =>
  draw(20, 32, 10, line(colour, 'M3 3.5l4.5 4.5l-4.5 4.5'))
