import { parseJSON } from '@/vrn-api/utils/json'
import { toRecords } from '@/vrn-api/utils/records'

export interface Label {
  label_value_show?: string
}

/**
 * Reads a product's `label_info`, which people write by hand; what can't be read has no labels.
 * `hasCurlyQuotes` takes those for quotation marks of the JSON text, too.
 */
export function parseLabelInfo(labelInfo: unknown, { hasCurlyQuotes = false } = {}): Label[] {
  const quotes = hasCurlyQuotes ? /\\x22|[“”]/g : /\\x22/g
  return toRecords<Label>(
    parseJSON(typeof labelInfo === 'string' ? labelInfo.replace(quotes, '\\"') : labelInfo),
  )
}
