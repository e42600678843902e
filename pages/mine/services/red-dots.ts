import { platform } from '../platform'
import type { Tile } from '../facts/config'
import { DP_PAGE, DP_POSITIONS } from '../facts/constants'

/** The inputs of `c-red-dot-wrapper` for the entry of this code. Without one it has no dot. */
export const redDotPlace = (code?: string) =>
  code ? { pageId: DP_PAGE, positionId: DP_POSITIONS.RED_DOTS, code } : {}

/** The same for a tile, whose reports name its number. */
export const redDotOfTile = (tile: Tile) => ({
  ...redDotPlace(platform.redDotCode(tile)),
  stat: tile.stat?.clickStat,
  statConf: { v1: tile.number ?? '' },
})
