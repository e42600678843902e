// What is reported of the rows, tabs and switches of the product lists.
import { safeStringify } from '@/vrn-api/utils/json'
import { pruneObject } from '@/vrn-api/utils/records'
import {
  placementStat,
  productStat,
  reportInfoStat,
} from '@/vrn-services/model/toufang/placement-stat'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import type { PlacementData } from '@/vrn-services/model/toufang/records'
import type { FundRow } from './fund-row'

type Data = Partial<PlacementData>

export interface ProductTab {
  /** Counted from 1. */
  tab_index?: number | string
  label?: string
}

/** The placement reports each tab for itself. */
const tabInfoStat = ({ reportInfo }: Data, tabIndex: number) =>
  reportInfoStat({ reportInfo: readRecord(reportInfo)[tabIndex] })

/**
 * The tab's number is reported as it came, but made a number to pick that tab's entry in
 * reportInfo.
 */
export const getTabConf = (data: Data, { tab_index, label }: ProductTab) =>
  safeStringify(
    placementStat(data, { type: tab_index, v1: label }, tabInfoStat(data, Number(tab_index))),
  )

const rateStat = ({ rate, rateText }: FundRow) => ({ v1: rate, v2: rateText })

/** `place` is that in its tab, from 0. */
export function getTabRowConf(data: Data, row: FundRow, place: number) {
  const { tabIndex, product, labelFundRecomWords, personShowTagArr } = row
  // Places are reported from 1, so the row at place 0 is item 1. Only the first recommending word
  // goes along as v3, while the person tags are all joined with commas. An empty list hands over
  // false instead of a record with undefined in it.
  return safeStringify(
    placementStat(
      data,
      { type: tabIndex, item: place + 1, ...productStat(product), ...rateStat(row) },
      labelFundRecomWords.length > 0 && { v3: labelFundRecomWords[0] },
      personShowTagArr.length > 0 && { label: personShowTagArr.map(({ tag }) => tag).join(',') },
      tabInfoStat(data, tabIndex),
    ),
  )
}

/**
 * Unlike the rows of a tab, a pick reports the reportInfo of the whole placement, and its type is
 * the rankType handed in.
 */
export function getPickConf(data: Data, row: FundRow, place: number, rankType: number) {
  const { product, fundDuration, retreat, retreatTimeText, commAttrArr, showActIcon } = row
  const content = data.contentBaseData
  // Texts "A" and "B" with the icon shown become "A_B_福利" in v3; without any of them v3 is an
  // empty string.
  const tags = [...commAttrArr.map(({ text }) => text), ...(showActIcon ? ['福利'] : [])]
  // A falsy retreat is passed on alone, so its time text is never reported without a figure.
  // Missing content counts as both switches being off, which gives '0' for v7 and v8.
  return safeStringify(
    pruneObject(
      placementStat(
        data,
        data.qvsColumnData,
        { type: rankType, item: place + 1, ...rateStat(row), ...productStat(product) },
        {
          v3: tags.join('_'),
          v4: fundDuration[0],
          v5: fundDuration[1],
          v6: retreat && retreatTimeText + retreat,
          v7: content?.show_fav ? '1' : '0',
          v8: content?.show_reviews ? '1' : '0',
        },
        reportInfoStat(data),
      ),
    ),
  )
}

/** Of the switch that adds a product to the favourites. */
export const getFavConf = (data: Data, { product }: Pick<FundRow, 'product'>, isFav: boolean) =>
  safeStringify(placementStat(data, { v1: isFav ? '1' : '0', ...productStat(product) }))
