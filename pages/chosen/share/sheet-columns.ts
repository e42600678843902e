/*
 * Describes the columns of the sheet in which rows are ticked for sharing. Each entry names its
 * tabs, may depend on the dates or the platform, and turns a row into a cell. All share one width,
 * half of what the screen leaves beside 400 units, so a tab must not show a third column.
 */
import { upx2px } from '@/compat/uni/units'
import { getScreenMetrics } from '@/vrn-api/common/screen'
import { isShowCurveChart } from '@/vrn-services/model/watchlist/live-values'
import { platform } from '../platform'
import { useHoldList } from '../stores/lists'
import { curveCell, estimateCell, netValueCell } from '../table/cells'
import type { Column } from '../table/column'

/** No tab has more than two. */
const size = { width: Math.floor((getScreenMetrics().windowWidth - upx2px(400)) / 2), padding: 0 }

const NET_VALUE: Omit<Column, 'tabs'> = {
  key: 'day1RiseRate',
  title: '净值',
  dateLine: (dates) => dates.netValueTime,
  cell: netValueCell,
  ...size,
}

export const SHEET_COLUMNS: Column[] = [
  {
    key: 'realTimeCurve',
    title: '实时曲线',
    tabs: ['index'],
    isShown: isShowCurveChart,
    dateLine: (dates) => dates.todayEstimateDate,
    cell: curveCell,
    ...size,
  },
  {
    key: 'estimateIncome',
    title: platform.incomeTitle,
    tabs: ['holding'],
    isShown: (dates) => dates.isTransTime,
    dateLine: (dates) => dates.transDesc,
    cell(row) {
      // A row without an estimate stays empty even when amounts are hidden. The stars replace only
      // a figure that would show.
      if (!row.isShowEstPercent) return {}
      if (!useHoldList().showInCome) return { figure: '****' }
      return { figure: row.estimateIncome, colour: row.sDayRiseRateClass }
    },
    ...size,
  },
  {
    key: 'sDayRiseRate',
    title: '实时涨跌',
    tabs: ['index'],
    dateLine: (dates) => dates.todayEstimateDate,
    cell: estimateCell,
    ...size,
  },
  {
    key: 'sDayRiseRate',
    title: '净值估算',
    tabs: ['chosen', 'holding'],
    isShown: () => platform.showsEstimates,
    dateLine: (dates) => dates.netEvaValueTime,
    cell: estimateCell,
    ...size,
  },
  { ...NET_VALUE, tabs: ['chosen'] },
  // It gives way where income and estimate both show.
  {
    ...NET_VALUE,
    tabs: ['holding'],
    // On a platform with estimates this hides the net value during trading and brings it back
    // afterwards, so a holding has two columns at most.
    isShown: (dates) => !(platform.showsEstimates && dates.isTransTime),
  },
]
