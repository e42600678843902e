// How much room a text takes, where a Chinese character takes 1.

/** In tenths. All other characters weigh 10. */
const WEIGHTS: [characters: RegExp, weight: number][] = [
  [/[:;',.]/, 2],
  [/[!^*()_\-+=[{\]}|"?/]/, 4],
  [/[#$<>\da-ln-vx-z]/, 6],
  [/[@%&mwA-LN-VX-Z]/, 8],
]

const weigh = (character: string) =>
  WEIGHTS.find(([characters]) => characters.test(character))?.[1] ?? 10

/** Rounded up. */
export const measureText = (text: string) =>
  Math.ceil([...text].reduce((sum, character) => sum + weigh(character), 0) / 10)

/** As much of its beginning as fits. */
export function cutTextByWidth(text: string, width: number) {
  // No character is wider than 1, so a whole article need not be weighed.
  if (text.length <= width) return text
  let room = width * 10
  let kept = ''
  for (const character of text) {
    room -= weigh(character)
    if (room < 0) break
    kept += character
  }
  return kept
}

/** Ends in "..." when it was too wide. */
export function shorten(text: string, width: number) {
  const kept = cutTextByWidth(text, width)
  return kept === text ? text : `${kept}...`
}
