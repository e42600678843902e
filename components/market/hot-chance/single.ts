// What the single card makes of its topic.
import { addQuery } from '@/vrn-api/utils/url'
import { getStockIndexDetailUrl, toMarketNumber } from '@/vrn-services/model/market/links'
import type { HotChanceListItem, HotChanceSettings } from './material'
import { getFeaturePicture } from './pictures'

/**
 * The capturing group makes `split` keep the stops as pieces of their own, so that joining the
 * pieces gives the title back.
 */
const STOPS = /([。！？!?,，]+)/

/** Of several clauses the last one stands out. */
function splitTitle(title: string) {
  const pieces = title.trim().split(STOPS).filter(Boolean)
  // One clause with its stop makes two pieces at most, so there is nothing to set off.
  if (pieces.length < 3) return { normalTitle: title, redTitle: '' }
  // "甲，乙！" falls into four pieces ending in a stop, so two are cut: "乙！" is red and "甲，" stays
  // normal. "甲，乙" gives up only "乙".
  const red = pieces.splice(STOPS.test(pieces[pieces.length - 1]) ? -2 : -1)
  return { normalTitle: pieces.join(''), redTitle: red.join('') }
}

function getJumpUrl(
  { shopPageUrl, industryCode }: HotChanceListItem,
  { jumpUrlType, moreLink }: HotChanceSettings,
) {
  if (jumpUrlType === 'shopPage') return shopPageUrl
  const base = moreLink || shopPageUrl
  if (!base || jumpUrlType === 'moreLink') return base
  // Only this general case carries the industry code; the two named link types return their
  // address unchanged.
  return addQuery(base, `code=${industryCode}`)
}

export const toDetail = (item: HotChanceListItem, settings: HotChanceSettings) => ({
  ...item,
  ...splitTitle(item.title),
  featureTextList: [settings.featureTextOne, settings.featureTextTwo]
    .filter(Boolean)
    .map((text) => String(text).split('{行业名称}').join(item.industryName)),
  featureImage: settings.featureImage || getFeaturePicture(),
  jumpUrl: getJumpUrl(item, settings),
  detailUrl: getStockIndexDetailUrl({
    indexCode: item.indexCode,
    market: toMarketNumber(item.market),
  }),
})
