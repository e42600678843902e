// What the card makes of its placement, once the server's time is known.
import type { ServerTimeInfo } from '@/vrn-api/app/server-time'
import { safeStringify } from '@/vrn-api/utils/json'
import { asRecord } from '@/vrn-api/utils/records'
import type { Face } from '@/components/fund/face/face'
import { getSuggestedHoldingParts } from '@/vrn-services/model/fund/item/holding'
import { placementStat, productStat } from '@/vrn-services/model/toufang/placement-stat'
import { reportInfoStat } from '@/vrn-services/model/toufang/placement-stat'
import type { PlacementItem } from '@/vrn-services/model/toufang/records'
import { buildFundRow, ROW_FORMS, type FundRow } from '../fund-row'
import { getFavConf } from '../reports'
import type { CardData, Content } from './content'

/**
 * The activity mark takes up one of three places: labels A, B and C become A and B beside it.
 */
const getFundTags = ({ showActIcon, wordTags }: FundRow) => wordTags.slice(0, showActIcon ? 2 : 3)

/**
 * Also feeds v3 of the report, so a change here alters what is reported as well as what is shown.
 * Missing facts are dropped and leave no gap.
 */
const getBaseTags = ({ uiTypeName, fundRiskName, buyLowerLimitShow }: FundRow) =>
  [uiTypeName, fundRiskName, buyLowerLimitShow].filter(Boolean)

/** Without labels of the operators there is room for more facts than the risk. */
function getTags(row: FundRow) {
  const labels = getFundTags(row)
  // A single label is enough to reduce the facts to the risk.
  const facts = labels.length ? [row.fundRiskName].filter(Boolean) : getBaseTags(row)
  return [
    ...(row.showActIcon ? [{ text: '福利', theme: 'red' }] : []),
    ...row.personShowTagArr.map(({ tag }) => ({ text: tag, theme: 'gray' })),
    ...facts.map((text) => ({ text, theme: 'blue' })),
    ...labels.map((text) => ({ text, theme: 'orange' })),
  ]
}

function getHolding({ product, fundDuration }: FundRow): Face['holding'] {
  // The recommended time wins over the duration: a recommendation of 90 is shown as 3 and 个月+,
  // while a mere duration of 90 stays 90 and 天. The caption has to follow the same choice.
  const suggested = getSuggestedHoldingParts(product.recommended_holding_time)
  const [figure, unit] = suggested.length ? suggested : fundDuration
  const caption = suggested.length ? '建议持有时长' : '持有期限'
  // Without a figure the whole part is left out, caption included.
  return figure ? { figure, unit, caption } : undefined
}

function describeFace(row: FundRow, content: Content): Face {
  // Operators' settings may arrive as text or number, hence the conversion.
  const hidesFall = Number(content.is_no_show_withdrawal) === 1
  return {
    name: row.name,
    tags: getTags(row),
    // A product without one has just been issued.
    rate: row.product.profit_rate_format ? row.rateShown : '',
    rateClass: row.rateClass,
    isRange: row.rateShown.includes('~'),
    caption: row.rateText,
    holding: getHolding(row),
    drawdown: row.retreat && !hidesFall ? `${row.retreatTimeText}最大回撤${row.retreat}%` : '',
  }
}

function buildCardStatConfig(data: CardData, row: FundRow, content: Content) {
  // The report keeps the duration even where the card shows the recommended time.
  const [v4, v5] = row.fundDuration
  const fields = {
    ...productStat(row.product),
    v1: row.rateFormat,
    v2: row.rateText,
    v4,
    v5,
    v6: row.retreatTimeText + row.retreat,
    v7: content.show_fav ? '1' : '0',
    item_id2: data.itemData?.[0]?.product_id,
    item_index2: 1,
  }
  // Names the basic facts even when labels have pushed them off the card.
  const v3 = getBaseTags(row).join('_')
  return safeStringify(
    placementStat(data, fields, data.qvsColumnData, { v3 }, reportInfoStat(data)),
  )
}

/** Why nobody can buy it now. */
export function getClosedText({ stampClass, stampText }: FundRow, saleState?: string) {
  // Comes first, so a sale that has ended reads as sold out whatever the stamp says. Otherwise
  // just a gray stamp closes the product.
  if (saleState === 'endSaleTime') return '已售罄'
  return stampClass.includes('gray') ? stampText : ''
}

/** None unless operators have named both the program and its page. */
function buildJumpInfo({ trans_miniapp_id: appId, trans_miniapp_path, webview_url }: Content) {
  if (!appId || !trans_miniapp_path) return undefined
  // The address may have a query of its own; unencoded, its ? and & would mix with those of the
  // mini program's path.
  const query = webview_url ? `?webviewUrl=${encodeURIComponent(webview_url)}` : ''
  return { appId, path: trans_miniapp_path + query }
}

/** Nothing for a placement without an item. One that can't be read leaves the operators' own texts. */
export function describeCard(data: CardData, time: ServerTimeInfo) {
  const item = data.itemData?.[0]
  if (!item) return undefined
  const content: Content = asRecord(data.contentBaseData)
  const toRow = (item: PlacementItem) => buildFundRow(item, data, ROW_FORMS.card, time)
  // Stays empty for an unreadable item, and then there is no face.
  const read = toRow(item)
  // The substitute row keeps links and reports working without product data. The assertion relies
  // on buildFundRow accepting an empty object.
  const row = read ?? toRow({ product_data: '{}' })!
  return {
    content,
    row,
    face: read && describeFace(read, content),
    jumpInfo: buildJumpInfo(content),
    statConf: buildCardStatConfig(data, row, content),
    // A function, because the state changes while the card is on screen and the report must carry
    // the current one.
    getFavStatConf: (isFav: boolean) => getFavConf(data, row, isFav),
  }
}

export type Card = NonNullable<ReturnType<typeof describeCard>>
