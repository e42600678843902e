import { COLOUR_NAMES } from './colour-names'

const HEX = /^#(?:[\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})$/i
const NUMBER = '\\s*([+-]?\\d*\\.?\\d+)\\s*'
const RGB = new RegExp(`rgba?\\(${NUMBER},${NUMBER},${NUMBER}(?:,${NUMBER})?\\)`)
const HSL = new RegExp(`hsla?\\(${NUMBER},${NUMBER}%\\s*,${NUMBER}%\\s*(?:,${NUMBER})?\\)`)

const clamp = (value: number, min: number, max: number) => Math.min(Math.max(value, min), max)

/** From 0xRRGGBBAA to the host's 0xAARRGGBB. */
const rotate = (rgba: number) => ((rgba >>> 8) | (rgba << 24)) >>> 0

function pack(red: number, green: number, blue: number, alpha = 1) {
  const bytes = [alpha * 255, red, green, blue].map((part) => Math.round(clamp(part, 0, 255)))
  return bytes.reduce((colour, byte) => colour * 256 + byte)
}

function fromHex(text: string) {
  const digits = text.length > 5 ? text.slice(1) : text.slice(1).replace(/./g, '$&$&')
  return rotate(parseInt(digits.padEnd(8, 'f'), 16))
}

function fromHsl(hue: number, saturation: number, lightness: number, alpha?: number) {
  const light = clamp(lightness / 100, 0, 1)
  const spread = clamp(saturation / 100, 0, 1) * Math.min(light, 1 - light)
  const turn = ((hue % 360) + 360) % 360
  const channel = (offset: number) => {
    const step = (offset + turn / 30) % 12
    return 255 * (light - spread * clamp(Math.min(step - 3, 9 - step), -1, 1))
  }
  return pack(channel(0), channel(8), channel(4), alpha)
}

function fromText(text: string) {
  if (HEX.test(text)) return fromHex(text)
  const named = COLOUR_NAMES.get(text)
  if (named !== undefined) return named
  const rgb = RGB.exec(text)
  if (rgb) return pack(...numbersOf(rgb))
  const hsl = HSL.exec(text)
  if (hsl) return fromHsl(...numbersOf(hsl))
}

type Components = [number, number, number, number?]

const numbersOf = ([, ...parts]: RegExpExecArray) =>
  parts.map((part) => part && Number(part)) as Components

const fromNumber = (rgba: number) =>
  Number.isInteger(rgba) && rgba >= 0 && rgba <= 0xffffffff ? rotate(rgba) : undefined

/** The host's form of a colour, 0xAARRGGBB. A number is read as 0xRRGGBBAA. */
export function translateColor(value: unknown): number {
  const colour = typeof value === 'number' ? fromNumber(value) : fromText(String(value))
  if (colour === undefined) throw new Error(`Bad color value: ${value}`)
  return colour
}
