// What the chart view takes, and hands on to the script of its page. The script draws by the fields
// that are named here; the others only pass through it.

type More = Record<string, unknown>

/** A number, or the text of one. A slot without a value has null. */
export type ChartValue = number | string | null

export interface Series extends More {
  type: 'area' | 'line'
  color: string
  data: ChartValue[]
}

interface YAxis extends More {
  disableGrid?: boolean
  splitNumber?: number
  gridColor?: string
  dashLength?: number
  /** Its first entry holds the values at the lower and the upper edge. */
  data?: ({ min: number; max: number } & More)[]
}

export interface MarkLine extends More {
  dashLength: number
  data: ({ value: number; lineColor: string } & More)[]
}

/** Marks the value of the slot with this label. */
export interface KeyPoint extends More {
  xAioxs: string
}

interface ChartExtra extends More {
  markLine?: MarkLine
  mix?: { area: { opacity: number } & More; line: { width: number } & More }
}

export const CHART_DEFAULTS = {
  /** The labels of the slots, which share the width evenly. */
  categories: [] as (number | string)[],
  series: [] as Series[],
  xAxis: {} as More,
  yAxis: {} as YAxis,
  keyPoints: [] as KeyPoint[],
  enableMarkLine: false,
  extra: {} as ChartExtra,
  /** Top, right, bottom, left. */
  padding: [] as number[],
  background: '#fff',
  dataPointShapeColor: '',
  dataPointShape: true,
  colors: [] as string[],
  legend: {} as More,
  dataLabel: false,
  fontSize: 13,
  fontColor: '#666666',
  animation: false,
  timing: 'easeOut',
  duration: 1000,
  rotate: false,
  rotateLock: false,
}

/** What a chart shows, and how. Lengths are in the host's pixels. */
export type ChartParams = typeof CHART_DEFAULTS & { type: string; pixelRatio: number }

export interface ChartOptions extends Partial<ChartParams> {
  contextId: string
  type: string
  width: number
  height: number
  /** Puts an image in the place of the canvas, which Android leaves out when it captures a view. */
  usePngInAndroid?: boolean
}
