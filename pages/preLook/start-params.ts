import { sendError } from '@/vrn-api/app/send-error'
import { getInitParams } from '@/vrn-api/common/environment'
import { getPageParam } from '@/vrn-api/common/page-param'
import { LogType } from '@/vrn-api/constants/reports'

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

/** The host's record of the person, and the ticket with which an adviser acts for a customer. */
const SECRETS = ['vrn_user_info', 'ticket']
/** A link may carry another one, encoded once or more. */
const TICKET_IN_LINK = /(ticket(?:=|%(?:25)*3D))[^&]*/gi

function hideSecrets(name: string, value: unknown) {
  if (SECRETS.includes(name)) return
  return typeof value === 'string' ? value.replace(TICKET_IN_LINK, '$1***') : value
}

export function logStart() {
  sendError({
    logtype: LogType.BUSINESS,
    logcode: 'dravo-preLook-initParams',
    msg: JSON.stringify(getInitParams(), hideSecrets),
  })
}
