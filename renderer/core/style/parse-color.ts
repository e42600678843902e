import { remember } from '../remember'
import { translateColor } from './colour'

const translate = remember(translateColor)

/** A colour as the host's ARGB integer. Raises for a value that is none. */
export const parseColor = (value: unknown) =>
  Number.isInteger(value) ? (value as number) : translate(value)
