import { isPlainObject } from '@/vrn-api/utils/records'
import type { DpParseOptions } from './parse-positions'
import type { DpRecord } from './records'
import { getDpMessage } from './unifiedDpMessage'

export interface DpListParams extends Pick<DpParseOptions, 'combinePos' | 'assetPos'> {
  pageId: string
  positionIds?: string[]
  /** Only placements for these products. */
  productIdInfo?: string[]
  extra_info?: Record<string, unknown>
}

/** The query of the older way to ask. New code calls `getDpMessage`. */
export function toListQuery({ pageId, positionIds, productIdInfo, extra_info }: DpListParams) {
  console.warn('getDPList接口已不维护, 新接入位置请使用getDpMessage!!!')
  return {
    dp_page: pageId,
    dp_positions: Array.isArray(positionIds) ? positionIds : undefined,
    extra_info: {
      ...(Array.isArray(productIdInfo) && { filterProductList: productIdInfo }),
      ...(isPlainObject(extra_info) && extra_info),
    },
  }
}

/** What the servers have placed on a page; each position holds one record. */
export const getDPList = async <Entry = DpRecord>(params: DpListParams) =>
  getDpMessage<Entry>(
    toListQuery(params),
    { combinePos: params.combinePos, assetPos: params.assetPos },
    { forceTranSingle: true },
  )
