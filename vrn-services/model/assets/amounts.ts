import { formatCents, formatThousands } from '@/vrn-api/utils/amounts'

/** In fen, as the servers or the storage have it; it may be no number at all. */
export type Cents = string | number

export const NO_AMOUNT = '--'
/** Stands for an amount while the eye is closed. */
export const HIDDEN_AMOUNT = '****'

/** Whole fen; nothing for what is no number, which must never pass for 0. */
export const readCents = (value: unknown): number | undefined =>
  /^[+-]?\d+(\.\d+)?$/.test(String(value)) ? Math.trunc(Number(value)) : undefined

/** In yuan, such as "123,456.78"; `signed` puts a "+" before 0 and more. */
export function formatAssetAmount(value: unknown, signed = false): string {
  const cents = readCents(value)
  if (cents === undefined) return NO_AMOUNT
  return (signed && cents >= 0 ? '+' : '') + formatThousands(formatCents(cents))
}
