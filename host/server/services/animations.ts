// Vector animations on the resource CDN. Pages read only their size; the preview has no player, and
// shows the drawing of the same name in host/preview/public/images/.
import type { Service } from '../service'

const HEIGHTS = {
  'window-gold-week': 860,
  'window-member-day': 900,
  /** The birthday. */
  '17515277815267612': 900,
  // The levels from gold to black gold.
  '17514255352991263': 860,
  '17514255680636089': 860,
  e5d221a1cc85ab63668f4805555996d3: 860,
  '1751425607755654': 860,
}

export const animations: Record<string, Service> = Object.fromEntries(
  Object.entries(HEIGHTS).map(([nm, h]) => [
    `/${nm}.json`,
    () => ({ v: '5.7.0', nm, fr: 30, ip: 0, op: 60, w: 750, h, assets: [], layers: [] }),
  ]),
)
