/*
 * Lists the columns that slide beside the names, from left to right, with the tabs, width, sort
 * type and cell function of each. A tab's first columns are written out one by one; the ten
 * periods after them differ in data alone and are built from `PERIODS`. The functions get the
 * dates as an argument and keep nothing, so a list is worked out anew from the labels and the tab.
 * The widths build on the window's width, which is read once, when the module loads.
 */
import { upx2px } from '@/compat/uni/units'
import { getScreenMetrics } from '@/vrn-api/common/screen'
import { NO_VALUE } from '@/vrn-services/model/watchlist/formats'
import { isShowCurveChart } from '@/vrn-services/model/watchlist/live-values'
import type { Tab } from '@/vrn-services/model/watchlist/tabs'
import { platform } from '../platform'
import { curveCell, fundEstimateCell, isOfAnotherDay, isOfToday, netValueCell } from './cells'
import type { Column, ShownColumn } from './column'

interface SortColumn extends Column {
  /** What the server sorts by, and the end of the report's name. None for what can't be sorted. */
  sort?: { type: number; stat: string }
  /** After a pull-down its cells flash in the colour of their figure. */
  flashes?: boolean
  /** Its cells are one figure that never flashes. A long table has thousands: no component draws them. */
  isPlain?: boolean
}

export type TableColumn = ShownColumn<SortColumn>

/** The names, which stand still. */
export const columnLeftWidth = upx2px(390)
/** So many values fit beside them. */
export const IN_SIGHT = 2
/**
 * In a window of 375 pixels with 195 for the names, (375 - 195) / 2 gives 90. Rounding down keeps
 * both columns within the window.
 */
const width = Math.floor((getScreenMetrics().windowWidth - columnLeftWidth) / IN_SIGHT)
/** What the long title of the income takes from the net value beside it. */
const INCOME_EXTRA = 10

const FUNDS: Tab[] = ['chosen', 'holding']

/**
 * Each has the start of the row's field names, the title, the server's sort type and the end of
 * the report's name. The types don't follow the order on screen. `as const` keeps the keys
 * literal, so that `${key}Desc` is checked against the fields of a row.
 */
const PERIODS = [
  ['week1RiseRate', '近7天', 4, '7drank'],
  ['month1RiseRate', '近30天', 5, '30drank'],
  ['month3RiseRate', '近3个月', 6, '3mrank'],
  ['month6RiseRate', '近6个月', 7, '6mrank'],
  ['year1RiseRate', '近1年', 8, '1yrank'],
  ['year2RiseRate', '近2年', 9, '2yrank'],
  ['year3RiseRate', '近3年', 10, '3yrank'],
  ['year5RiseRate', '近5年', 11, '5yrank'],
  ['year1ProfitRate', '今年以来', 3, 'yrank'],
  ['setupRiseRate', '成立以来', 12, 'setup_rank'],
] as const

/**
 * The order here is the order on screen. The key 'sDayRiseRate' comes twice, but the two columns
 * share no tab, so a key stays unique within a list.
 */
export const SORT_COLUMNS: readonly SortColumn[] = [
  {
    key: 'day1RiseRate',
    title: '净值',
    tabs: FUNDS,
    dateLine: (dates) => dates.netValueTime,
    // Gives up just what the income beside it takes: 80 + 100 is as wide as 90 + 90, so both still
    // fit in sight.
    width: (dates, tab) => (tab === 'holding' && dates.isTransTime ? width - INCOME_EXTRA : width),
    sort: { type: 1, stat: 'navrank' },
    cell: (row, dates) => netValueCell(row, dates, '更新'),
  },
  {
    key: 'estimateIncome',
    title: platform.incomeTitle,
    tabs: ['holding'],
    // Before the labels have been read this is undefined, which hides the column.
    isShown: (dates) => dates.isTransTime,
    dateLine: (dates) => dates.transDesc,
    width: width + INCOME_EXTRA,
    sort: { type: 14, stat: 'earningrank' },
    flashes: true,
    // A row whose estimate is of another day gets an empty cell, as the sum would otherwise pass
    // for today's.
    cell: (row, dates) =>
      row.isShowEstValue && isOfToday(row, dates)
        ? { figure: row.estimateIncome, colour: row.sEstimateIncomeClass }
        : {},
  },
  {
    key: 'sDayRiseRate',
    title: '净值估算',
    tabs: FUNDS,
    isShown: () => platform.showsEstimates,
    dateLine: (dates) => dates.netEvaValueTime,
    width,
    sort: { type: 13, stat: 'pricerank' },
    flashes: true,
    cell: fundEstimateCell,
  },
  {
    key: 'realTimeCurve',
    title: '实时曲线',
    tabs: ['index'],
    isShown: isShowCurveChart,
    dateLine: (dates) => dates.todayEstimateDate,
    width,
    cell: curveCell,
  },
  {
    key: 'sDayRiseRate',
    title: '实时涨跌',
    tabs: ['index'],
    dateLine: (dates) => dates.todayEstimateDate,
    width,
    sort: { type: 13, stat: 'pricerank' },
    flashes: true,
    // The day is compared with that of the list's quotes, which stands under the title, and not
    // with the calendar's: under "12-25" a quote of the 24th gets the note "12-24更新".
    cell: (row, dates) => ({
      figure: row.sDayRiseRateDesc,
      colour: row.sDayRiseRateClass,
      detail: row.sEstimationValue || NO_VALUE,
      note: isOfAnotherDay(row.estimateDate, dates.todayEstimateDate)
        ? `${row.estimateDate}更新`
        : '',
    }),
  },
  {
    key: 'stockProfitRate',
    title: '添加以来',
    tabs: ['chosen', 'index'],
    width,
    sort: { type: 2, stat: 'addrank' },
    cell: (row) => ({
      figure: row.stockProfitRateDesc,
      colour: row.stockProfitRateClass,
      detail: row.createdDate,
    }),
  },
  ...PERIODS.map(([key, title, type, stat]): SortColumn => ({
    key,
    title,
    tabs: ['chosen', 'index', 'holding'],
    width,
    sort: { type, stat },
    isPlain: true,
    // For 'year1RiseRate' this reads `year1RiseRateDesc` and `year1RiseRateClass`. There is no
    // second line, as `isPlain` demands.
    cell: (row) => ({ figure: row[`${key}Desc`], colour: row[`${key}Class`] }),
  })),
]
