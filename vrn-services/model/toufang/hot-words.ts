import { toRecords } from '@/vrn-api/utils/records'
import { asList, type DpEntry } from './records'

/** Where operators place the words that search bars suggest. */
export const HOT_WORDS = { page: '100000000164', position: '1000000001640001' }

interface HotWord {
  sHotWord: string
  /** The lowest comes first. */
  iPriority?: number | string
  /** The keys of the search bars that show it. */
  isDefaultWord?: string | string[]
  sPlatform?: string | string[]
}

const holds = (codes: unknown, code: string) =>
  (Array.isArray(codes) ? codes.map(String) : String(codes ?? '')).includes(code)

const byPriority = (a: HotWord, b: HotWord) => Number(a.iPriority ?? 0) - Number(b.iPriority ?? 0)

/** The words for one search bar, each once: record by record, and within a record by priority. */
export function readHotWords(
  records: DpEntry | undefined,
  fromKey: string,
  { platform = '', keepsOrder = false } = {},
): HotWord[] {
  return asList(records)
    .map(({ data }) => toRecords<HotWord>(data.contentBaseData?.table))
    .flatMap((table) => (keepsOrder ? table : table.sort(byPriority)))
    .filter((word) => word.sHotWord && typeof word.sHotWord === 'string')
    .filter((word) => holds(word.isDefaultWord, fromKey))
    .filter((word) => !platform || holds(word.sPlatform, platform))
    .filter((word, index, all) => all.findIndex((one) => one.sHotWord === word.sHotWord) === index)
}
