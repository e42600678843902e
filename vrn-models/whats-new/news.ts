import { placementStat } from '@/vrn-services/model/toufang/placement-stat'
import type { Material, StatFields } from '@/vrn-services/model/toufang/records'

/** How an entry is marked. `TYPE_TRANS` is delivered, but never marked. */
export const RedDotType = { TYPE_DOT: 1, TYPE_NEW: 2, TYPE_TRANS: 3, TYPE_HOT: 4 } as const

/** Where an entry stands: a shortcut, a tile, a tab. */
export interface NewsPlace {
  pageId: string
  positionId: string
  code?: string
}

/** What operators say of one entry. */
export interface News {
  newData: Material & { code?: string; redDotType?: number }
  isNew: boolean
  qvsData: StatFields
  baseData: { pageId: string; planId: number; positionId: string; opId: string }
  /** When it was delivered. */
  updateTime: number
}

export const getMapId = ({ pageId, positionId, code }: NewsPlace) =>
  `${pageId}.${positionId}${code ? `.${code}` : ''}`

export const mapIdOf = ({ baseData, newData }: News) =>
  getMapId({ ...baseData, code: newData.code })

/** What the reports of a marked entry say about its mark. */
export function newsStat(news?: News): StatFields {
  if (!news) return {}
  const { baseData, newData, qvsData } = news
  const red_data = { is_red: 1, red_type: newData.redDotType || '', red_id: qvsData.tg_code || '' }
  return placementStat({ dpId: baseData.planId, opId: baseData.opId }, { red_data })
}
