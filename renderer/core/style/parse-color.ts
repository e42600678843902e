import { protocol } from '../protocol'
import { remember } from '../remember'

const translate = remember((value: unknown) => protocol.readColour(value))

/** A colour as the host's ARGB integer. Raises for a value that is none. */
export const parseColor = (value: unknown) =>
  Number.isInteger(value) ? (value as number) : translate(value)
