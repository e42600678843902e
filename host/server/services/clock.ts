import type { Service } from '../service'

const AHEAD_OF_UTC = 8 * 3600000

/** The time in Beijing as 14 digits. */
export const clock: Service = (_params, _request, { now }) =>
  new Date(now() + AHEAD_OF_UTC).toISOString().replace(/\D/g, '').slice(0, 14)
