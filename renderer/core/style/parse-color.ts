import { translateColor } from './colour'

const known = new Map<unknown, number>()

/** A colour as the host's ARGB integer. Raises for a value that is none. */
export function parseColor(value: unknown): number {
  if (Number.isInteger(value)) return value as number
  let colour = known.get(value)
  if (colour === undefined) known.set(value, (colour = translateColor(value)))
  return colour
}
