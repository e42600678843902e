/*
 * Gathers the fields that clicks and page views share, from the login, the campaign code, the
 * clocks and the visit. Values are read afresh on each call, so a login in between shows in the
 * next report.
 */
import { Native } from '@/renderer'
import { getCurrentApp } from '../../common/current-app'
import { getLoginInfo } from '../../common/login-info'
import { getPageKey } from '../../common/pages'
import { getServerNow } from '../../common/server-clock'
import { traits } from '../../common/traits'
import { formatDate, toBeijingTime } from '../../utils/dates'
import type { Fields } from './beacon'
import { getStatDataParts, getVrnFrom } from './origin'
import { getBIUserPathSession } from './user-path'

/** What every report says: who, when, where, from where. */
export function getCommonFields(): Fields {
  const { vruin = '', user_id = '' } = getLoginInfo()
  // One of the three at most is filled: a code "i123" gives '', 'i123', ''.
  const [fch_fm, fch_i, fch_o] = getStatDataParts()
  // Asking for the visit's key starts and stores a visit if there is none yet. The traits come
  // last and may replace any field above them.
  return {
    fch_fm,
    fch_i,
    fch_o,
    fuin: vruin,
    fscn: 1,
    ftime: formatDate(toBeijingTime(), '%Y%MM%dd%hh%mm%ss%cds'),
    fsvr_time: getServerNow('full'),
    fuser_id: user_id,
    up_type: 'app',
    page_key: getPageKey(),
    fsskey: getBIUserPathSession().key,
    fu_v: '6.0',
    fos: Native.Platform,
    ffrom: getVrnFrom(),
    ...traits.reportFields?.(),
  }
}

/** The scene that the person came from. */
export const getScene = (): string => getCurrentApp().globalData?.CURSCENE || ''
