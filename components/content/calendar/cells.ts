import { formatCents } from '@/vrn-api/utils/amounts'
import { dateAdd, formatDate, strToDate } from '@/vrn-api/utils/dates'
import type { ProfitBillDay } from './profit-bill'

export interface EarningsCalendarCell {
  /** Such as "5-1". */
  title: string
  content: string
  tone: 'plain' | 'gain' | 'loss'
  /** A long amount. */
  isSmall?: boolean
  isToday?: boolean
  /** None for several days in one cell, and for a day that the servers don't name. */
  date?: Date
}

const DAY_FORMAT = '%Y%MM%dd'
const HOLIDAY = 3
/** So many closed days in a row still get a cell each. */
const LONGEST_PAUSE = 3
const CELLS = 6
const CELLS_AFTER_MERGE = 4

// In cents.
const THOUSAND_YUAN = 100000
const HUNDRED_THOUSAND_YUAN = 10000000

const toCell = (date: Date | undefined, content: string): EarningsCalendarCell => ({
  title: formatDate(date, '%M-%d') || '--',
  content,
  tone: 'plain',
  date,
})

const readDate = ({ day }: ProfitBillDay) =>
  /^\d{8}$/.test(String(day)) ? strToDate(day, '%Y%M%d')! : undefined

const isClosed = (day: ProfitBillDay) => Boolean(Number(day.profit_show_type))

function nameClosedDay(day: ProfitBillDay) {
  if (!isClosed(day)) return undefined
  return day.is_weekend && Number(day.profit_show_type) !== HOLIDAY ? '周末' : '节假日'
}

function formatProfit(cents: number) {
  const size = Math.abs(cents)
  const tenThousands = () => (Math.sign(cents) * Math.round(size / 10000)) / 100
  const amount =
    size < HUNDRED_THOUSAND_YUAN ? formatCents(cents) : `${tenThousands().toFixed(2)}万`
  return { content: cents > 0 ? `+${amount}` : amount, isSmall: size >= THOUSAND_YUAN }
}

function toProfitCell(day: ProfitBillDay, hasAmounts: boolean): EarningsCalendarCell {
  const cents = Number(day.profit) || 0
  const cell = toCell(readDate(day), day.has_profit ? '已更新' : (nameClosedDay(day) ?? '待更新'))
  if (cents) cell.tone = cents > 0 ? 'gain' : 'loss'
  return day.has_profit && hasAmounts ? { ...cell, ...formatProfit(cents) } : cell
}

function hasLongPause(days: ProfitBillDay[]) {
  let pause = 0
  return days.some((day) => (pause = isClosed(day) ? pause + 1 : 0) > LONGEST_PAUSE)
}

function withNextDay(cells: EarningsCalendarCell[]) {
  const { date } = cells[cells.length - 1]
  return [...cells, toCell(date && dateAdd('d', date, 1), '待更新')]
}

/** A long row begins with the first credit, until that is too long ago. */
function cutToWindow(all: EarningsCalendarCell[], credit: number, length: number, today: string) {
  const isToday = ({ date }: EarningsCalendarCell) => formatDate(date, DAY_FORMAT) === today
  let cells = all
  if (cells.length >= CELLS) {
    if (!isToday(cells[cells.length - 1])) cells = withNextDay(cells)
    cells = cells.slice(Math.max(credit, cells.length - CELLS))
  }
  while (cells.length < length) cells = withNextDay(cells)
  return cells.slice(0, length).map((cell) => ({ ...cell, isToday: isToday(cell) }))
}

/**
 * The row of the calendar: six days, or four when the wait for the first credit is one cell. Today
 * is a text such as "20261225".
 */
export function buildEarningsCalendarCells(
  days: ProfitBillDay[],
  hasAmounts: boolean,
  today: string,
) {
  if (!days.length) return []
  const credit = days.findIndex((day) => day.first_profit_credited === true)

  const cells = days.map((day, index): EarningsCalendarCell => {
    if (index === 0) return toCell(readDate(day), '买入')
    if (index < credit) return toCell(readDate(day), nameClosedDay(day) ?? '买入确认')
    if (index > credit || day.has_profit) return toProfitCell(day, hasAmounts)
    return { ...toCell(readDate(day), '收益到账'), tone: 'gain' }
  })
  if (credit < 0 || !hasLongPause(days.slice(0, credit))) {
    return cutToWindow(cells, credit, CELLS, today)
  }

  const title = `${cells[1].title} ~ ${cells[credit - 1].title}`
  const wait: EarningsCalendarCell = { title, content: '买入确认', tone: 'plain' }
  return cutToWindow([cells[0], wait, ...cells.slice(credit)], 2, CELLS_AFTER_MERGE, today)
}
