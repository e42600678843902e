import { getInitParams } from '../../common/environment'
import { sessionStorageAlias } from '../../common/session-storage'
import { vrnSession } from '../../common/vrn-session'
import { PLAN_BI_STAT_CGIS, TRADE_BI_STAT_CGIS } from '../../constants/attributed-calls'
import { getPlacementClick, getStatDataParts } from './origin'
import { findUserPath, getBIUserPathSession, getQvsClickItemIdx } from './user-path'

const join = (...fields: string[]) => fields.join('|').slice(0, 127)

const getChannel = () => String(vrnSession.getItem('vrnfrom') || 'qt').slice(0, 32)

/** Visit, click, placement and channel. */
const describeTrade = (key: string) =>
  join(key, getQvsClickItemIdx(), getPlacementClick().tg_id ?? '', getChannel())

/** Visit, channel and campaign. */
function describePlan(key: string) {
  const [fm, i, o] = getStatDataParts()
  return `2023[${join(key, getChannel(), o, i, fm)}]`
}

/** Adds to the parameters of trades and plans what led people to them. */
export function addBiStat(url: string, params: Record<string, unknown>) {
  const key = findUserPath()?.key
  const name = url.split('?', 1)[0].split('/').pop()!
  if (key && TRADE_BI_STAT_CGIS.includes(name)) return { ...params, bi_stat: describeTrade(key) }
  if (key && PLAN_BI_STAT_CGIS.includes(name)) return { ...params, bi_stat: describePlan(key) }
  return params
}

/** The same for funds that people add to their watchlist. */
export const getFavorStatInfo = () => ({
  bi_stat: describeTrade(getBIUserPathSession().key),
  stat_type: sessionStorageAlias.getItem('stat_type') || '68',
  stat_data: getInitParams().stat_data ?? '',
})
