// The value columns of the share sheet and of the share card.
import { upx2px } from '@/compat/uni/units'
import { getScreenMetrics } from '@/vrn-api/common/screen'
import { isShowCurveChart } from '@/vrn-services/model/watchlist/live-values'
import type { Tab } from '@/vrn-services/model/watchlist/tabs'
import { platform } from '../platform'
import { useHoldList } from '../stores/lists'
import {
  curveCell,
  estimateCell,
  fundEstimateCell,
  isOfAnotherDay,
  isOfToday,
  netValueCell,
} from '../table/cells'
import type { Column } from '../table/column'

/**
 * The sheet and the card give the same column different widths, so the width is left to `sized`.
 */
type Unsized = Omit<Column, 'width'>

const CURVE: Unsized = {
  key: 'realTimeCurve',
  title: '实时曲线',
  tabs: ['index'],
  isShown: isShowCurveChart,
  dateLine: (dates) => dates.todayEstimateDate,
  cell: curveCell,
}

const INDEX_RISE: Unsized = {
  key: 'sDayRiseRate',
  title: '实时涨跌',
  tabs: ['index'],
  dateLine: (dates) => dates.todayEstimateDate,
  // As in the table, a level of another day tells that day.
  cell: (row, dates) => ({
    ...estimateCell(row, true),
    note:
      row.isShowEstValue && isOfAnotherDay(row.estimateDate, dates.todayEstimateDate)
        ? row.estimateDate
        : '',
  }),
}

const INCOME: Unsized = {
  key: 'estimateIncome',
  title: platform.incomeTitle,
  tabs: ['holding'],
  isShown: (dates) => dates.isTransTime,
  dateLine: (dates) => dates.transDesc,
  // The check for a figure of today comes before the mask: a row without one stays blank and
  // doesn't pretend to hide an amount. The mask is for the sheet, since the card drops the whole
  // column while income is hidden.
  cell(row, dates) {
    if (!row.isShowEstPercent || !isOfToday(row, dates)) return {}
    if (!useHoldList().showInCome) return { figure: '****', colour: 'w-text-black2' }
    return { figure: row.estimateIncome, colour: row.sDayRiseRateClass }
  },
}

const ESTIMATE: Unsized = {
  key: 'sDayRiseRate',
  title: '净值估算',
  tabs: ['chosen', 'holding'],
  isShown: () => platform.showsEstimates,
  dateLine: (dates) => dates.netEvaValueTime,
  cell: fundEstimateCell,
}

/**
 * Where estimates show, this covers funds alone, and the sheet adds a variant for holdings below.
 */
const NET_VALUE: Unsized = {
  key: 'day1RiseRate',
  title: '净值',
  tabs: platform.showsEstimates ? ['chosen'] : ['chosen', 'holding'],
  dateLine: (dates) => dates.netValueTime,
  cell: (row, dates) => netValueCell(row, dates),
}

/**
 * Copies each column, so the shared definitions keep no width of either place.
 */
const sized = (width: number, columns: Unsized[]): Column[] =>
  columns.map((column) => ({ ...column, width, padding: 0 }))

/** No tab has more than two. */
const sheetWidth = Math.floor((getScreenMetrics().windowWidth - upx2px(400)) / 2)

/**
 * In a window 375 wide, `upx2px(400)` is 200, and each column gets floor(175 / 2) = 87.
 */
export const SHEET_COLUMNS = sized(sheetWidth, [
  CURVE,
  INDEX_RISE,
  INCOME,
  ESTIMATE,
  NET_VALUE,
  // Beside the estimate, a holding's net value has room only while there is no income.
  {
    ...NET_VALUE,
    tabs: ['holding'],
    // Without estimates `NET_VALUE` already lists holdings, so showing this one too would give
    // them the column twice.
    isShown: (dates) => platform.showsEstimates && !dates.isTransTime,
  },
])

/**
 * An `isShown` written after the spread replaces the shared one. Large curves make the small curve
 * column needless.
 */
export const getCardColumns = (hasLargeCurves: boolean) => [
  ...sized(upx2px(150), [
    { ...CURVE, title: '分时曲线', isShown: () => !hasLargeCurves && isShowCurveChart() },
    { ...INDEX_RISE, title: '今日涨跌' },
    { ...INCOME, isShown: (dates) => dates.isTransTime && useHoldList().showInCome },
    ESTIMATE,
  ]),
  // Has room for "+10.23%".
  ...sized(upx2px(116), [NET_VALUE]),
]

/**
 * Compares keys because `sized` makes new objects, which would never equal `INCOME` itself.
 */
export const hasIncome = (columns: Pick<Column, 'key'>[]) =>
  columns.some(({ key }) => key === INCOME.key)

export const nameTitleOf = (tab: Tab) => (tab === 'index' ? '指数名称' : '产品名称')
