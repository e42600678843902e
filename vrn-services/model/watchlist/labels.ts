/*
 * Asks the server for the labels of a tab's products and writes them as tags onto the rows. Rows
 * with both codes form the query; the answer is sorted into long and short labels, keyed by
 * buildKey, and matched to each row's key. The rows are changed in place.
 */
import type { RequestOptions } from '@/vrn-api/app/request'
import { toRecords } from '@/vrn-api/utils/records'
import type { FundLabel, LabelEntry, LabelQuery } from '../../request/favourites'
import { isGood } from '../../request/index-quotes'
import { buildKey, type ChosenRow, type LongTag, type ShortTag } from './rows'
import { TABS, type Tab } from './tabs'

const CARRIER = { icon: 1, tips: 2 }
/**
 * A number that is missing here gives undefined, which is how getLabelInfo recognises a label to
 * skip.
 */
const THEMES: Record<number, ShortTag['theme']> = { 1: 'pink', 2: 'green', 3: 'blue' }
const TIP_ICONS: Record<number, string> = {
  1: 'label-icon-yd',
  2: 'label-icon-ld',
  3: 'label-icon-jh',
  4: 'label-icon-gz',
  5: 'label-icon-xh',
}

/**
 * Applied in fillLabels only; readLabels hands out all the short labels.
 */
export const MAX_SHORT_TAGS = 2

interface LabelInfo {
  longLabel: LongTag[]
  shortLabel: ShortTag[]
}

/** Skips the colours and types that it doesn't know, and labels that say nothing. */
function getLabelInfo(labels: FundLabel[] | undefined, hasTips: boolean): LabelInfo {
  const info: LabelInfo = { longLabel: [], shortLabel: [] }
  for (const label of toRecords(labels)) {
    const carrier = Number(label.label_carrier)
    const theme = THEMES[Number(label.label_show_color)]
    const tagClass = TIP_ICONS[Number(label.label_show_type)]
    const labelTxt = label.label_text
    if (!labelTxt || typeof labelTxt !== 'string') continue
    // Carrier "1" with colour "2" becomes a green short tag; Number accepts digits sent as text.
    if (carrier === CARRIER.icon && theme) info.shortLabel.push({ theme, labelTxt })
    if (carrier === CARRIER.tips && tagClass && hasTips) info.longLabel.push({ tagClass, labelTxt })
  }
  return info
}

/** The labels of a tab's answer, by the keys of their rows. */
export const readLabels = (tab: Tab, entries?: LabelEntry[]) =>
  new Map(
    toRecords(entries).map((entry) => [
      buildKey(entry.base_item_one ?? entry.base_item ?? {}),
      getLabelInfo(entry.fund_label_info_list, TABS[tab].labels.hasTips),
    ]),
  )

/** Only products with both codes have labels. */
export const toLabelItems = (rows: ChosenRow[]): LabelQuery['item_list'] =>
  rows
    .filter((row) => row.fundCode && row.spid)
    .map((row) => ({ spid: row.spid, fund_code: row.fundCode }))

/** Gives the rows their tags. Rejects when the server refuses. */
export async function fillLabels(tab: Tab, rows: ChosenRow[], options?: RequestOptions) {
  const item_list = toLabelItems(rows)
  // Leaves before the request, and the rows keep the tags they had.
  if (!item_list.length) return
  const { query, body, field } = TABS[tab].labels
  const answer = await query({ item_list, ...body }, options)
  // Thrown before the loop, so a refusal doesn't wipe earlier tags.
  if (!isGood(answer)) throw new Error(`The labels were refused: ${answer?.retcode}`)

  const labels = readLabels(tab, answer[field])
  for (const row of rows) {
    // A row that the answer doesn't mention gets empty lists, which clears its old tags. At most
    // one long tag is kept.
    row.longTags = labels.get(row.key)?.longLabel.slice(0, 1) ?? []
    row.shortTags = labels.get(row.key)?.shortLabel.slice(0, MAX_SHORT_TAGS) ?? []
  }
}
