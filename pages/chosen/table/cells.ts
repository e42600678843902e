// Cells that the table and the shares have in common. A row may be older than the dates over its
// columns, or newer: what is of another day than its column names tells that day, or isn't shown.
import { NO_VALUE } from '@/vrn-services/model/watchlist/formats'
import type { ChosenRow } from '@/vrn-services/model/watchlist/rows'
import type { Cell, ColumnDates } from './column'

export const figureOf = ({ figure }: Cell) => figure || NO_VALUE

/** A figure with more characters gets the small font: none may lose its end. */
const USUAL_LENGTH = 8

/** The classes of a figure. Their style is in `table-cell.vue`. */
export const lookOf = (cell: Cell, isSmall = false) => [
  'cell-figure',
  cell.colour || 'f-darkblack',
  { 'cell-figure-small': isSmall || figureOf(cell).length > USUAL_LENGTH },
]

export const curveCell = (row: ChosenRow): Cell => ({ curve: row.lineData ?? '' })

/** The servers write dashes, or nothing, for the day of a figure that has not come yet. */
export const isOfAnotherDay = (day: string, heading?: string) =>
  /^\d\d-\d\d$/.test(day) && day !== heading

function isLate(row: ChosenRow, { netValueTime = row.netValueDue }: ColumnDates) {
  const isCurrent = row.isNetBothDay && row.netValueDue === netValueTime
  return !isCurrent && isOfAnotherDay(row.netValueDate, netValueTime)
}

/** A late net value tells its day, followed by `suffix`. */
export const netValueCell = (row: ChosenRow, dates: ColumnDates, suffix = ''): Cell => ({
  figure: row.day1RiseRateDesc,
  colour: row.day1RiseRateClass,
  detail: row.netValueDesc || NO_VALUE,
  note: isLate(row, dates) ? row.netValueDate + suffix : '',
})

/** Whether what a fund's row says of its estimate still holds. */
export const isOfToday = (row: ChosenRow, { today }: ColumnDates) => row.cameOn === today

export const estimateCell = (row: ChosenRow, isCurrent: boolean): Cell => ({
  ...(isCurrent &&
    row.isShowEstRate &&
    row.sDayRiseRateDesc && { figure: row.sDayRiseRateDesc, colour: row.sDayRiseRateClass }),
  detail: (isCurrent && row.isShowEstValue && row.sEstimationValue) || NO_VALUE,
})

export const fundEstimateCell = (row: ChosenRow, dates: ColumnDates) =>
  estimateCell(row, isOfToday(row, dates))
