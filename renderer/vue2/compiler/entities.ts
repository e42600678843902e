// Stands in for the package `he`, whose table of all entities is larger than the framework.

const NAMED: Record<string, string | undefined> = {
  amp: '&',
  apos: "'",
  gt: '>',
  lt: '<',
  nbsp: '\u00a0',
  quot: '"',
}

export default {
  decode: (text: string) =>
    text.replace(/&(?:#(\d+|x[\da-f]+)|(\w+));/gi, (entity, code, name) =>
      code ? String.fromCodePoint(Number(`0${code}`)) : (NAMED[name] ?? entity),
    ),
}
