import { isNumeric } from '../../signed-rate'

type Figure = string | number | null

/** In percent. */
export interface MaxRetreat {
  i_1year_max_retreat?: Figure
  i_setup_max_retreat?: Figure
}

/** Empty for none, and for what is no number. */
export const toFall = (percent?: Figure) =>
  isNumeric(percent) && Number(percent) !== 0 ? Number(percent).toFixed(2) : ''

/** How far a fund has fallen at most, over the time that its rate is for. */
export function getMaxRetreatShow(item: {
  max_retreat_info?: MaxRetreat
  profit_rate_key?: string
}) {
  const { i_1year_max_retreat, i_setup_max_retreat } = item.max_retreat_info ?? {}
  return String(item.profit_rate_key).startsWith('year1_')
    ? { show_max_retreat_show: toFall(i_1year_max_retreat), show_max_retreat_text_show: '近1年' }
    : { show_max_retreat_show: toFall(i_setup_max_retreat), show_max_retreat_text_show: '成立以来' }
}
