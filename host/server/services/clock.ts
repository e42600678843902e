import type { Service } from '../service'

export const AHEAD_OF_UTC = 8 * 3600000

/** A moment as the servers write it, such as "2026-12-25 10:30:00". */
export const toBeijingText = (moment: number) =>
  new Date(moment + AHEAD_OF_UTC).toISOString().slice(0, 19).replace('T', ' ')

/** The time in Beijing as 14 digits. */
export const clock: Service = (_params, _request, { now }) =>
  toBeijingText(now()).replace(/\D/g, '')
