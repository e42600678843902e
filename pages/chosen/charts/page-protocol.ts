// What the chart view and its page in the web view tell each other.
import type { ChartParams } from './chart-options'

export interface PageSettings {
  params: ChartParams
  isIos: boolean
  /** Shows an image of the canvas in its place. */
  usesImage: boolean
}

export const PageMessage = { Drawn: '0', Failed: '-1', LongPress: 'longClick' } as const
