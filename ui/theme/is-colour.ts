/** Whether a text is a colour itself; all others are words for one. */
export const isColour = (text: string) => /^(#|rgb|hsl)/i.test(text)
