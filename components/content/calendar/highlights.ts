import { keepBlanks } from '@/ui/basic/text/keep-blanks'

/** A sentence in pieces for `c-text`: red wherever one of the highlights stands in it. */
export function markHighlights(sentence: string, highlights: unknown[]) {
  const isRed = Array<boolean>(sentence.length).fill(false)
  for (const text of highlights.map((given) => String(given ?? '')).filter(Boolean)) {
    for (let at = sentence.indexOf(text); at >= 0; at = sentence.indexOf(text, at + text.length)) {
      isRed.fill(true, at, at + text.length)
    }
  }
  const starts = [...isRed.keys()].filter((at) => isRed[at] !== isRed[at - 1])
  return starts.map((start, index) => ({
    content: keepBlanks(sentence.slice(start, starts[index + 1])),
    color: isRed[start] ? 'red' : 'black',
  }))
}
