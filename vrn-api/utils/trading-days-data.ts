// The calendar of the stock exchanges, which trade on every weekday but these. Each December they
// publish the closed days of the next year: add them here, and move `LAST_DAY` on by a year. Of 2027
// there are only the days that the law fixes, not yet those that lie around them; of 2028 none.

export const FIRST_DAY = '2025-12-01'
export const LAST_DAY = '2028-12-31'

/** Closed days that fall on a weekday. */
export const CLOSED_DAYS = `
  20260101 20260102
  20260216 20260217 20260218 20260219 20260220 20260223
  20260406
  20260501 20260504 20260505
  20260619
  20260925
  20261001 20261002 20261005 20261006 20261007

  20270101
  20270205 20270208
  20270405
  20270609
  20270915
  20271001
`
  .trim()
  .split(/\s+/)
