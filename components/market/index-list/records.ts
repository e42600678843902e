import { compactObject, plainFields, toRecords, withCamelKeys } from '@/vrn-api/utils/records'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import type { Material } from '@/vrn-services/model/toufang/records'

/** An index as the servers describe it, its keys in camel case. Settings name its other fields. */
export interface StockIdxRecord extends Material {
  indexCode?: string
  indexName?: string
  /** Its market's word, such as "sh". */
  exchangeAbbrZq?: string
  pgid?: string
  tabIndex?: number | string
  /** 200 is an industry. */
  indexBizType?: number | string
}

/** An item is a product, or a quote that names its index beside the indicators. */
function readIndex(item: Material): StockIdxRecord {
  const { exchange_abbr_zq, index_code, index_name, pgid } = item
  const own = index_code && index_name ? { exchange_abbr_zq, index_code, index_name, pgid } : {}
  const fields = { ...readRecord(item.product_data || item.indicator_data), ...compactObject(own) }
  return withCamelKeys(plainFields(fields))
}

export const getStockIdxList = (items?: Material[]) => toRecords(items).map(readIndex)
