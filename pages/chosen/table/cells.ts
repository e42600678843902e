// Cells that the table and the shares have in common.
import { NO_VALUE } from '@/vrn-services/model/watchlist/formats'
import type { ChosenRow } from '@/vrn-services/model/watchlist/rows'
import type { Cell } from './column'

export const curveCell = (row: ChosenRow): Cell => ({ curve: row.lineData ?? '' })

/** The servers date a product that has no net value yet with dashes. */
const isLate = (row: ChosenRow) =>
  !row.isNetBothDay && row.netValueDate && row.netValueDate !== NO_VALUE

/** A late net value tells its day, followed by `suffix`. */
export const netValueCell = (row: ChosenRow, suffix = ''): Cell => ({
  figure: row.day1RiseRateDesc,
  colour: row.day1RiseRateClass,
  detail: row.netValueDesc || NO_VALUE,
  note: isLate(row) ? row.netValueDate + suffix : '',
})

export const estimateCell = (row: ChosenRow): Cell => ({
  ...(row.isShowEstRate &&
    row.sDayRiseRateDesc && { figure: row.sDayRiseRateDesc, colour: row.sDayRiseRateClass }),
  detail: (row.isShowEstValue && row.sEstimationValue) || NO_VALUE,
})
