import { sendError } from '@/vrn-api/app/send-error'
import { getInitParams } from '@/vrn-api/common/environment'
import { getPageParam } from '@/vrn-api/common/page-param'
import { LogType } from '@/vrn-api/constants/reports'
import { safeStringify } from '@/vrn-api/utils/json'

/** What the operator asks to see. Each is a text, empty when it wasn't given. */
export const readStartParams = () => ({
  item_id: getPageParam('item_id'),
  item_ver: getPageParam('item_ver'),
  pageId: getPageParam('pageId'),
  positionId: getPageParam('positionId'),
  dpId: getPageParam('dpId'),
  /** Product ids, joined by ";". */
  productIdInfo: getPageParam('productIdInfo'),
  isStaticDps: getPageParam('isStaticDps'),
  isExpDps: getPageParam('isExpDps'),
  /** Of the static file: "H" hot, "L" cold. */
  prefix: getPageParam('prefix'),
})

export type PreLookInitParams = ReturnType<typeof readStartParams>

export function logStart() {
  // The host's record of the person belongs in no log.
  const { vrn_user_info: _, ...start } = getInitParams()
  sendError({
    logtype: LogType.BUSINESS,
    logcode: 'dravo-preLook-initParams',
    msg: safeStringify(start),
  })
}
