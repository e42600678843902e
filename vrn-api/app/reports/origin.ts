// What led people to where they are. Reports and trades are put down to it.
import { getInitParams } from '../../common/environment'
import { getPageParam } from '../../common/page-param'
import { vrnSession } from '../../common/vrn-session'

/** The word for the channel of the visit. */
export const getVrnFrom = () => getPageParam('vrnfrom') || getPageParam('ffrom') || 'app_vrn'

/** The code of the campaign behind the visit, at the place of its kind. */
export function getStatDataParts(): [fm: string, i: string, o: string] {
  const code = String(getInitParams().stat_data ?? '')
  if (/^i/i.test(code)) return ['', code.slice(0, 17), '']
  if (/^o/i.test(code)) return ['', '', code.slice(0, 17)]
  return [code.slice(0, 26), '', '']
}

/** The placement that was tapped last, on whatever page. */
interface PlacementClick {
  tg_id: string
  tg_ch: string
  /** The name of the click. */
  tg_md: string
  /** Its index. */
  fidx: string
  /** The page bundle that it happened in. */
  __pvKey: number
  time: number
  link?: string
}

const PLACEMENT_CLICK = 'tgData'

export const getPlacementClick = (): Partial<PlacementClick> =>
  vrnSession.getItem(PLACEMENT_CLICK) ?? {}

export const setPlacementClick = (click: Partial<PlacementClick>) =>
  vrnSession.setItem(PLACEMENT_CLICK, click)
