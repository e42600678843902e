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

/** The older way to ask, in which a position holds one record. New code calls `getDpMessage`. */
export async function getDPList<Entry = DpRecord>(params: DpListParams) {
  console.warn('getDPList接口已不维护, 新接入位置请使用getDpMessage!!!')
  const { pageId, positionIds, productIdInfo, extra_info, combinePos, assetPos } = params
  return getDpMessage<Entry>(
    {
      dp_page: pageId,
      dp_positions: Array.isArray(positionIds) ? positionIds : undefined,
      extra_info: {
        ...(Array.isArray(productIdInfo) && { filterProductList: productIdInfo }),
        ...(isPlainObject(extra_info) && extra_info),
      },
    },
    { combinePos, assetPos },
    { forceTranSingle: true },
  )
}
