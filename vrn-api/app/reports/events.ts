/*
 * Builds the full set of fields for a named event and sends it. describeEvent merges the page, the
 * visit, the last tapped placement and the caller's own fields; reportEvent adds the app's fields
 * and hands the result to the beacon. The two are separate so that callers can still change an
 * event in between. Describing is not free of effects: an ordinary event uses up a click index, so
 * describe each one once.
 */
import { getPageParam } from '../../common/page-param'
import { getPathName } from '../../common/pages'
import { traits } from '../../common/traits'
import { vrnSession } from '../../common/vrn-session'
import { VRN_MINI_PROGRAM } from '../../constants/settings'
import { withAppFields } from './app-fields'
import { isDiagnostic, sendEvent, type Fields } from './beacon'
import { getCommonFields, getScene } from './fields'
import { getPlacementClick, getVrnFrom } from './origin'
import { getTraceIdByTgId } from './trace-ids'
import { getQvsClickItemIdx, takeClickIndex } from './user-path'

/** Official accounts name themselves in the addresses that they send out. */
function getAccountFields(tgId?: string): Fields {
  if (!getVrnFrom().startsWith('gzh')) return {}
  const gzh_id = getPageParam('gzh_id') || vrnSession.getItem('gzh_id')
  // Needs both: an event with a placement of its own and a request id in the page's address.
  const tg_type = tgId && getPageParam('vrnreqid')
  return {
    ...(tg_type && { tg_type }),
    ...(gzh_id && { gzh_id }),
  }
}

/** All fields of an event. It takes the next click index, unless it is about the reporting itself. */
export function describeEvent(name: string, given: Fields): Fields {
  const { tg_id, tg_ch } = getPlacementClick()
  // Looked up by the event's own placement, not by the remembered one.
  const trace_id = getTraceIdByTgId(given.tg_id)
  const evt = given.evt || 'click'
  // Later entries win. The caller may replace the remembered placement, the common fields or fidx,
  // but not ffrom, which is set after given.
  return {
    ...(tg_id && { tg_id, tg_ch }),
    ...getCommonFields(),
    fpath: (traits.reportPath ?? '/app/vrn/') + getPathName(),
    fpt: 'yg',
    appid: VRN_MINI_PROGRAM.appId,
    xcx_scn: getScene(),
    fidx: isDiagnostic(name) ? getQvsClickItemIdx() : takeClickIndex(),
    ...given,
    evt,
    ...(evt === 'brow' && { evt_p: 'onvision' }),
    ffrom: getVrnFrom(),
    ...getAccountFields(given.tg_id),
    ...(trace_id && { trace_id }),
  }
}

/**
 * The app's fields go last and replace those of the same name.
 */
export const reportEvent = (name: string, event: Fields): SafePromise =>
  withAppFields((appFields) => sendEvent(name, { ...event, ...appFields }))
