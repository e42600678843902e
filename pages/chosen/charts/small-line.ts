import { FALL, RISE } from '@/ui/theme/palette'
import { isNumeric } from '@/vrn-services/model/signed-rate'
import { platform } from '../platform'

/** An index's day has this many points, so a morning's curve fills only the left part. */
export const INDEX_SLOTS = 40

const NEUTRAL = '#8C8C8C'
const COLOURS: Record<string, string | undefined> = { 'f-red': RISE, 'f-green': FALL }

export const curveColorByClass = (riseClass = '') => COLOURS[riseClass] ?? NEUTRAL

const AXISES = ['x', 'y'].map((field) => ({ field, config: { hidden: true } }))
const X_SCALE = { type: 'linear', max: INDEX_SLOTS, min: 1, precision: 1, tickCount: INDEX_SLOTS }

/** The day of an index as the host's `f2-chart` takes it; none without points. */
export function describeSmallLine(name: string, points: readonly unknown[], riseClass?: string) {
  const data = points.flatMap((point, place) =>
    isNumeric(point) ? { x: place + 1, y: Number(Number(point).toFixed(4)) } : [],
  )
  if (!data.length) return undefined
  const look = { fixedColor: curveColorByClass(riseClass), fixedSize: platform.curveSize }
  return JSON.stringify({
    name,
    data,
    axises: AXISES,
    scales: [{ field: 'x', config: X_SCALE }],
    geoms: [{ type: 'line', position: 'x*y', ...look }],
  })
}
