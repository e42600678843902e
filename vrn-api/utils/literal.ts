const TOKENS = /[{}[\]:,]|"(?:[^"\\\n]|\\.)*"|'(?:[^'\\\n]|\\.)*'|[^\s{}[\]:,"']+|\S/g
const NUMBER = /^-?(?:0|[1-9]\d*)(?:\.\d+)?(?:e[+-]?\d+)?$/i
const NAME = /^[\w$\u4e00-\u9fff]+$/
const WORDS = new Map<string, unknown>([
  ['true', true],
  ['false', false],
  ['null', null],
])
const ESCAPES: Record<string, string> = { b: '\b', f: '\f', n: '\n', r: '\r', t: '\t' }

const isQuoted = (token: string) => token.length > 1 && /^["']/.test(token)

const unquote = (token: string) =>
  token
    .slice(1, -1)
    .replace(/\\(u[\da-f]{4}|x[\da-f]{2}|.)/gi, (_, code: string) =>
      code.length > 1 ? String.fromCharCode(parseInt(code.slice(1), 16)) : (ESCAPES[code] ?? code),
    )

/**
 * Reads a value as scripts write it: JSON, but names may stand bare, texts in single quotes, and a
 * comma may trail. Throws on anything else; nothing is ever run.
 */
export function readLiteral(text: string): unknown {
  // One at a time, so that the first fault ends it: that a quote is never closed shows at the end only.
  const tokens = text.matchAll(TOKENS)
  const readToken = (): string => tokens.next().value?.[0] ?? ''
  let ahead = readToken()

  function next() {
    const token = ahead
    ahead = readToken()
    return token
  }
  const fail = (token: string): never => {
    throw new SyntaxError(`Unexpected "${token}"`)
  }
  const skip = (token: string) => {
    const found = ahead === token
    if (found) next()
    return found
  }

  function readItems<T>(end: string, readItem: () => T): T[] {
    const items: T[] = []
    while (!skip(end)) {
      items.push(readItem())
      if (!skip(',') && ahead !== end) fail(ahead)
    }
    return items
  }

  function readEntry(): [string, unknown] {
    const token = next()
    const name = isQuoted(token) ? unquote(token) : NAME.test(token) ? token : fail(token)
    if (!skip(':')) fail(ahead)
    return [name, readValue()]
  }

  function readValue(): unknown {
    const token = next()
    if (token === '{') return Object.fromEntries(readItems('}', readEntry))
    if (token === '[') return readItems(']', readValue)
    if (isQuoted(token)) return unquote(token)
    if (WORDS.has(token)) return WORDS.get(token)
    return NUMBER.test(token) ? Number(token) : fail(token)
  }

  const value = readValue()
  return ahead ? fail(ahead) : value
}
