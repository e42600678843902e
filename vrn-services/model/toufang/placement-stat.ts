import { readRecord } from './read-content'
import type { StatFields } from './records'

interface Placed {
  dpId?: number | string
  opId?: string
}

/** The report fields of a placement: its plan and position, then the parts, later ones winning. */
export const placementStat = (
  data: Placed | null | undefined,
  ...parts: (StatFields | false | null | undefined)[]
): StatFields => Object.assign({ tg_id: data?.dpId ?? '', sub_type2: data?.opId ?? '' }, ...parts)

/** The part that ends a card's report; none while the placement's report info has no field. */
export function reportInfoStat(data?: { reportInfo?: StatFields | string } | null) {
  const report_info = readRecord(data?.reportInfo)
  return Object.keys(report_info).length > 0 && { report_info }
}

interface Product {
  fund_code?: string
  spid?: string
  product_code?: string
  union_id?: string | number
}

/** How reports name a product. */
export const productStat = (product?: Product | null) => ({
  fu_cd: product?.fund_code ?? '',
  spid: product?.spid ?? '',
  pro_cd: product?.product_code ?? '',
  un_id: product?.union_id ?? '',
})

/** An activity as operators name it: "id-activity-token", the activity alone, or a record. */
export type ActInfo = string | number | { backendActId?: string; token?: string }

export function parseActInfo(actInfo?: ActInfo | null) {
  if (actInfo && typeof actInfo === 'object') {
    return { id: '', actId: actInfo.backendActId ?? '', actToken: actInfo.token ?? '' }
  }
  const parts = String(actInfo ?? '').split('-')
  const [id, actId, actToken = ''] = parts.length > 1 ? parts : ['', ...parts]
  return { id, actId, actToken }
}
