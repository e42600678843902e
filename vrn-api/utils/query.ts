export type Query = Record<string, any>

/** "a=1&b=x=y" as a record. Pieces without a name or without "=" are left out. */
export function parsePairs(text: string): Record<string, string> {
  const pairs = text.split('&').flatMap((piece) => {
    const end = piece.indexOf('=')
    return end > 0 ? [[piece.slice(0, end), piece.slice(end + 1)]] : []
  })
  return Object.fromEntries(pairs)
}

/**
 * Reads a query without decoding its values. A `scene` that itself holds an encoded query, as
 * scanned codes carry it, gives way to the entries of that query.
 */
export function parseQueryString(query?: string | Query | null): Query {
  const record = typeof query === 'string' ? parsePairs(query) : (query ?? {})
  const scene = decodeScene(record.scene)
  if (!/[&=]/.test(scene)) return record
  const { scene: _, ...others } = record
  return { ...others, ...parsePairs(scene) }
}

function decodeScene(scene: unknown): string {
  try {
    return decodeURIComponent(String(scene ?? ''))
  } catch {
    return ''
  }
}

/** A text with a broken escape stays as it is. */
export function decodeOrKeep(text = ''): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

function repeatUntilStable(text: string, change: (text: string) => string): string {
  const changed = change(text)
  return changed === text ? text : repeatUntilStable(changed, change)
}

/** Decodes a text that may have been encoded several times. Throws on a broken escape. */
export const decodeFully = (text: string) => repeatUntilStable(text, decodeURIComponent)

const MARKUP: Record<string, string> = { '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#x27;' }

const escapeMarkup = (text: string, characters: RegExp) =>
  text.replace(characters, (character) => MARKUP[character])

const removeScripts = (text: string) =>
  repeatUntilStable(text, (rest) => rest.replace(/(?:java|vb|action)script/gi, ''))

/** Reads and decodes a query. `escape` makes its values safe to stand in markup. */
export function parseQuery(text: string, escape = false, raw = false): Record<string, string> {
  const pairs = parsePairs(text)
  if (raw) return pairs

  const decoded: Record<string, string> = {}
  for (const [name, value] of Object.entries(pairs)) {
    try {
      decoded[name] = escape
        ? escapeMarkup(removeScripts(decodeFully(value)), /[<>"']/g)
        : escapeMarkup(decodeURIComponent(value), /[<>]/g)
    } catch {
      // A value that doesn't decode is left out.
    }
  }
  return decoded
}

/**
 * For a value of an address that the page opens: only what would end the value is encoded, since the
 * jump encodes the whole address once more.
 */
export const toQueryValue = (value: unknown) => String(value).replace(/[&#]/g, encodeURIComponent)

export const buildQueryString = (query: Query) =>
  Object.entries(query)
    .map(([name, value]) => `${name}=${value}`)
    .join('&')

/** Nested records and lists as older forms spell them: "a[b]" and "list[0]", ready for a URL. */
export const flattenForForm = (params: Query, path = (name: string) => name): Query =>
  Object.fromEntries(
    Object.entries(params).flatMap(([name, value]) =>
      value && typeof value === 'object'
        ? Object.entries(flattenForForm(value, (inner) => `${path(name)}%5B${inner}%5D`))
        : [[path(name), value]],
    ),
  )

/** The entries ready for a URL; null means that an entry is not to be sent. */
export function encodeQueryValues(
  query: string | Query,
  encode: (value: any) => string = encodeURIComponent,
): Record<string, string> {
  return Object.fromEntries(
    Object.entries(typeof query === 'string' ? parseQueryString(query) : query)
      .filter(([, value]) => value !== null)
      .map(([name, value = '']) => [name, encode(value)]),
  )
}
