import { convertGradient, type ParseColor } from './gradient'

/** Names of style properties that the host knows under another name. */
const PROPERTY_ALIASES: Record<string, string> = {
  textDecoration: 'textDecorationLine',
  boxShadowOffset: 'shadowOffset',
  boxShadowOffsetX: 'shadowOffsetX',
  boxShadowOffsetY: 'shadowOffsetY',
  boxShadowOpacity: 'shadowOpacity',
  boxShadowRadius: 'shadowRadius',
  boxShadowSpread: 'shadowSpread',
  boxShadowColor: 'shadowColor',
}

const PIXELS = /^([+-]?\d*\.?\d+)px$/
const NUMBER = /^[+-]?(?=\.?\d)\d{0,17}\.?\d{0,5}(e[+-]?\d{1,5})?$/i

interface StyleValue {
  property: string
  value: any
}

/** A gradient becomes a record under `linearGradient`, "url(...)" its address. */
function convertBackgroundImage(value: unknown, parseColor: ParseColor): StyleValue {
  if (typeof value !== 'string') return { property: 'backgroundImage', value }
  if (value.startsWith('linear-gradient')) {
    return { property: 'linearGradient', value: convertGradient(value, parseColor) }
  }
  const inParentheses = /\((.*)\)/s.exec(value)
  return {
    property: 'backgroundImage',
    value: inParentheses ? inParentheses[1].trim().replace(/^(["'])(.*)\1$/s, '$2') : value,
  }
}

/** Pages also write the offset of a text's shadow as `x` and `y`. */
const toShadowOffset = ({ x, y, width = 0, height = 0 }: Record<string, number>) => ({
  width: x ?? width,
  height: y ?? height,
})

/** "36px" and "12" become numbers; "50%", "40rpx" and keywords stay. */
export function convertLength(text: string): string | number {
  const pixels = PIXELS.exec(text)
  if (pixels) return Number(pixels[1])
  return NUMBER.test(text) ? Number(text) : text
}

/** Turns one style property, as pages write it, into the form that native views take. */
export function convertInlineStyle(
  property: string,
  value: unknown,
  parseColor: ParseColor,
): StyleValue {
  if (property === 'backgroundImage') return convertBackgroundImage(value, parseColor)
  if (property === 'fontWeight') return { property, value: String(value) }
  if (property === 'textShadowOffset') return { property, value: toShadowOffset(Object(value)) }
  const name = PROPERTY_ALIASES[property] ?? property
  if (typeof value !== 'string') return { property: name, value }
  const text = value.trim()
  return { property: name, value: /color/i.test(name) ? parseColor(text) : convertLength(text) }
}
