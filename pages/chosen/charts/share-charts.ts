import { accMul } from '@/vrn-api/utils/amounts'
import { toRecords } from '@/vrn-api/utils/records'
import { isNumeric, TREND_CLASS, trendOf } from '@/vrn-services/model/signed-rate'
import type { ChartParams, ChartValue, KeyPoint, MarkLine } from './chart-options'
import { curveColorByClass, INDEX_SLOTS } from './small-line'

/** The large curve of one product in the share picture. */
export interface ShareChart extends Pick<
  ChartParams,
  'categories' | 'series' | 'colors' | 'keyPoints' | 'enableMarkLine' | 'xAxis' | 'yAxis'
> {
  markLine: MarkLine
}

/** One minute of a fund's estimate, as the server sends it. */
export interface EstimatePoint {
  /** The change as a fraction: 0.0123 is 1.23 %. */
  estimate_rate?: string | number
  estimate_date?: string
  /** The date's digits, then HHmm. */
  estimate_time?: string
}

interface Curve {
  name: string
  color: string
  labels: (number | string)[]
  values: ChartValue[]
  /** The labels of the slots that the day has yet to fill. */
  rest: string[]
  keyPoints?: KeyPoint[]
  /** What the scale spans beside the values. */
  alsoSpans?: number[]
}

const ZERO_LINE: MarkLine = {
  type: 'dash',
  dashLength: 4,
  data: [
    {
      value: 0,
      lineColor: '#8ec6ff',
      showLabel: false,
      labelFontColor: '#666666',
      labelBgColor: '#DFE8FF',
      labelBgOpacity: 0.8,
      yAxisIndex: 0,
    },
  ],
}

const X_AXIS = {
  disabled: true,
  axisLine: false,
  disableGrid: true,
  gridColor: '#CCCCCC',
  gridType: 'solid',
  dashLength: 1,
  gridEval: 1,
  labelCount: 2,
  fontSize: 12,
  fontColor: '#b2b2b2',
  boundaryGap: 'justify',
}

const Y_AXIS = {
  disabled: true,
  disableGrid: false,
  splitNumber: 4,
  gridColor: 'rgba(0, 0, 0, 0.1)',
  gridType: 'dash',
  dashLength: 6,
  yZero: true,
}

const Y_LABELS = {
  axisLine: false,
  fontSize: 11,
  position: 'left',
  fontColor: 'rgba(0, 0, 0, 0.4)',
  tofix: 4,
}

function toShareChart(curve: Curve): ShareChart {
  const { name, color, labels, values, rest, keyPoints = [], alsoSpans = [] } = curve
  const categories = [...labels, ...rest]
  const spanned = [...values.filter(isNumeric).map(Number), ...alsoSpans]
  const [min, max] = spanned.length ? [Math.min(...spanned), Math.max(...spanned)] : [0, 0]
  const line = { name, color, style: 'curve', data: [...values, ...rest.map(() => null)] }
  const look = { index: 0, show: true, pointShape: 'circle', legendShape: 'triangle' }
  return {
    categories,
    series: [
      { ...line, type: 'area', ...look },
      { ...line, type: 'line', disableLegend: true },
    ],
    colors: [color],
    keyPoints,
    enableMarkLine: true,
    markLine: ZERO_LINE,
    xAxis: { ...X_AXIS, itemCount: categories.length },
    yAxis: { ...Y_AXIS, data: [{ ...Y_LABELS, min, max }] },
  }
}

const countFrom = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, step) => String(first + step))

/** The day of an index. Its points are levels far from 0, so the scale spans just them. */
export function indexShareChart(points: readonly unknown[] = [], riseClass?: string) {
  return toShareChart({
    name: '本指数净值估算',
    color: curveColorByClass(riseClass),
    labels: points.map((_, place) => place + 1),
    values: points.map((point) => (isNumeric(point) ? Number(Number(point).toFixed(4)) : null)),
    rest: points.length ? countFrom(points.length + 1, INDEX_SLOTS) : [],
  })
}

const TRADING_MINUTES = 240
const LAST_MINUTE = '1459'
/** The last label of an unfinished day, which so has 244 slots. */
const LAST_FUND_SLOT = 242

const minuteOf = ({ estimate_date, estimate_time = '' }: EstimatePoint) =>
  String(estimate_time).split(String(estimate_date))[1] ?? ''

const percentOf = ({ estimate_rate: rate }: EstimatePoint) =>
  isNumeric(rate) ? accMul(rate, 100).toFixed(2) : null

/** The estimated change of a fund, in the colour of its last change that isn't 0. */
export function fundShareChart(points?: readonly EstimatePoint[]) {
  const labels = toRecords(points).map(minuteOf)
  const values = toRecords(points).map(percentOf)
  const isUnfinished = labels.length > 0 && labels.length < TRADING_MINUTES
  const now = labels[labels.length - 1]
  return toShareChart({
    name: '本基金净值估算',
    color: curveColorByClass(TREND_CLASS[trendOf(values.filter(Number).pop())]),
    labels,
    values,
    rest: isUnfinished ? countFrom(labels.length - 1, LAST_FUND_SLOT) : [],
    keyPoints: isUnfinished && now !== LAST_MINUTE ? [{ xAioxs: now, type: 100 }] : [],
    alsoSpans: [0],
  })
}
