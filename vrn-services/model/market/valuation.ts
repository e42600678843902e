const WORDS = ['低估', '较为低估', '正常', '较为高估', '高估']

/** How dear an index is against its own past, by its level from 1 to 5. Any other has no word. */
export const getValuationWord = (level: unknown) => WORDS[Number(level) - 1] ?? ''
