/** Whether dark or light signs can be read on what the page shows at a point. */
export function signsAt(x: number, y: number): 'dark' | 'light' {
  for (const element of document.elementsFromPoint(x, y)) {
    const { backgroundColor, backgroundImage } = getComputedStyle(element)
    const colour = [backgroundImage, backgroundColor].map(readColour).find(Boolean)
    if (colour) return luminance(colour) > 0.6 ? 'dark' : 'light'
  }
  return 'dark'
}

/** The first colour of a text that covers what lies under it. */
function readColour(text: string): number[] | undefined {
  const numbers = /rgba?\(([^)]*)\)/.exec(text)?.[1].split(',').map(Number)
  return numbers && (numbers[3] ?? 1) > 0.5 ? numbers : undefined
}

const luminance = ([red, green, blue]: number[]) =>
  (0.299 * red + 0.587 * green + 0.114 * blue) / 255
