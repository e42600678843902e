/** For the pieces of a text: the renderer takes blanks from their ends unless they are written out. */
export const keepBlanks = (text: string) => text.replace(/^ | $/g, '\\xa0')
