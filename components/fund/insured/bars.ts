/*
 * Turns the items of a placement into the three bars of a chart. Each item's JSON text is parsed,
 * the product with the highest rate is kept for each group, and the bars are then scaled against
 * the highest of those rates. The tabs only lend the bars their titles.
 */
import { findLastIndex, toRecords } from '@/vrn-api/utils/records'
import { getHoldingPeriodText, type TermItem } from '@/vrn-services/model/fund/texts'
import { withPlus } from '@/vrn-services/model/signed-rate'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import type { PlacementItem } from '@/vrn-services/model/toufang/records'

type Figure = string | number

export interface GroupTab {
  group_id?: Figure
  label?: string
}

interface GroupedProduct extends TermItem {
  /** Which bar it competes for, and which tab names it. */
  tab_index?: Figure
  group_id?: Figure
  title?: string
  profit_rate?: Figure
  profit_rate_format?: string
}

interface Bar {
  rate?: string
  /** In design units. */
  height: number
  period?: string
  title?: string
}

const GROUPS = ['1', '2', '3']
const FULL_HEIGHT = 122

/**
 * A missing or unreadable rate counts as 0, which keeps NaN out of the comparisons and out of
 * Math.max.
 */
const rateOf = (product: GroupedProduct) => Number(product.profit_rate) || 0

function findBestOfGroups(items: PlacementItem[]) {
  const best = new Map<string, GroupedProduct>()
  for (const item of items) {
    const product: GroupedProduct = readRecord(item.product_data)
    // As text, a tab_index of 1 and one of "1" fall into the same group. A missing one makes a
    // group "undefined", which counts towards the number of groups.
    const group = String(product.tab_index)
    const rival = best.get(group)
    // On equal rates the earlier item stays.
    if (!rival || rateOf(product) > rateOf(rival)) best.set(group, product)
  }
  return best
}

/** Three bars, which are empty without items. None when the items make another number of groups. */
export function toBars(items?: PlacementItem[], givenTabs?: GroupTab[]): Bar[] | undefined {
  const best = findBestOfGroups(toRecords(items))
  if (best.size && best.size !== GROUPS.length) return
  // Without items this is -Infinity, but it is never used then, as each group returns its empty
  // bar first.
  const highest = Math.max(...Array.from(best.values(), rateOf))
  const tabs = toRecords(givenTabs)

  return GROUPS.map((group) => {
    const product = best.get(group)
    if (!product) return { height: 0 }
    // Rates of 3, 4 and 2 give heights of 92 (from 91.5), 122 and 61. A rate of 0 or less gets no
    // height, so there is no division by a highest rate of 0.
    const [rate, text] = [rateOf(product), product.profit_rate_format]
    // The last of several tabs with the same id wins, and 20 matches "20". An id that is missing
    // on both sides becomes NaN, which equals nothing, so the product's own title is used.
    const named = findLastIndex(tabs, (tab) => Number(tab.group_id) === Number(product.group_id))
    return {
      rate: text && rate > 0 ? withPlus(text) : text,
      height: rate > 0 ? Math.round((FULL_HEIGHT * rate) / highest) : 0,
      period: `封闭${getHoldingPeriodText(product)}`,
      title: tabs[named]?.label ?? product.title,
    }
  })
}
