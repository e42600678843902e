const TEXT_STYLE = /^(color|font-?[a-z]+|text-?align|line-?height)$/i

/** What of a box's style is meant for its texts: on the previous generation they inherit nothing. */
export const textStyleOf = (style: object) =>
  Object.fromEntries(Object.entries(style).filter(([name]) => TEXT_STYLE.test(name)))
