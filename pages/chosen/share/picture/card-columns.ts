/*
 * Describes the value columns of a share card, each with the tabs it belongs to. The platform
 * settles titles and tabs when the list is made, while `isShown` is asked later with the dates and
 * reads the income switch at that moment. A column needs both its tab and its `isShown` to appear.
 */
import { upx2px } from '@/compat/uni/units'
import { isShowCurveChart } from '@/vrn-services/model/watchlist/live-values'
import { platform } from '../../platform'
import { useHoldList } from '../../stores/lists'
import { curveCell, estimateCell, netValueCell } from '../../table/cells'
import type { Column } from '../../table/column'
import type { ShareData } from '../share-record'

const WIDE = { width: upx2px(150), padding: 0 }
/** Has room for "+10.23%". */
const NARROW = { width: upx2px(116), padding: 0 }

export const getCardColumns = ({ lessThanTwo }: ShareData): Column[] => [
  {
    key: 'estimateIncome',
    title: platform.incomeTitle,
    tabs: ['holding'],
    isShown: (dates) => dates.isTransTime && useHoldList().showInCome,
    dateLine: (dates) => dates.transDesc,
    ...WIDE,
    // Needs no mask for a hidden income, since `isShown` then takes the whole column away.
    cell: (row) =>
      row.isShowEstPercent ? { figure: row.estimateIncome, colour: row.sDayRiseRateClass } : {},
  },
  {
    key: 'realTimeCurve',
    title: '分时曲线',
    tabs: ['index'],
    // With `lessThanTwo` set the column stays out, even where curves can be shown.
    isShown: () => !lessThanTwo && isShowCurveChart(),
    dateLine: (dates) => dates.todayEstimateDate,
    ...WIDE,
    cell: curveCell,
  },
  {
    key: 'sDayRiseRate',
    title: '今日涨跌',
    tabs: ['index'],
    dateLine: (dates) => dates.todayEstimateDate,
    ...WIDE,
    cell: estimateCell,
  },
  {
    key: 'sDayRiseRate',
    title: '净值估算',
    tabs: platform.showsEstimates ? ['chosen', 'holding'] : [],
    dateLine: (dates) => dates.netValueTime,
    ...WIDE,
    cell: estimateCell,
  },
  {
    key: 'day1RiseRate',
    title: '净值',
    tabs: platform.showsEstimates ? ['chosen'] : ['chosen', 'holding'],
    dateLine: (dates) => dates.netValueTime,
    ...NARROW,
    cell: netValueCell,
  },
]
