/** For what people have written: the renderer would read "\x41" in it as "A". */
export const asTyped = (text: unknown) =>
  typeof text === 'string' ? text.replace(/\\(?=[ux])/gi, '\\x5c') : text
