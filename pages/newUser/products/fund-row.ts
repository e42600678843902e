// One product of a placement, as the lists and the main card draw it.
import { fetchServerTime, type ServerTimeInfo } from '@/vrn-api/app/server-time'
import { parseJSON } from '@/vrn-api/utils/json'
import { isPlainObject, plainFields, toRecords } from '@/vrn-api/utils/records'
import { addQuery } from '@/vrn-api/utils/url'
import { findSkuNameAlias } from '@/components/fund/column-config'
import { getFundTypeName } from '@/vrn-services/model/fund/fund-types'
import { getMaxRetreatShow, type MaxRetreat } from '@/vrn-services/model/fund/item/drawdown'
import { getHoldingPieces, getSuggestedHoldingText } from '@/vrn-services/model/fund/item/holding'
import { buildFundDetailUrl } from '@/vrn-services/model/fund/item/links'
import {
  buildPrizeQueryParams,
  mergePrizeTags,
  queryPreDispatch,
  queryUserPrizeList,
} from '@/vrn-services/model/fund/item/prizes'
import { getRateKeyText, type KeyedItem } from '@/vrn-services/model/fund/item/rate-keys'
import { getSaleStamp, type SoldItem } from '@/vrn-services/model/fund/item/sale'
import {
  buildMarkTags,
  getPersonTags,
  splitList,
  toPlainText,
  type TaggedItem,
} from '@/vrn-services/model/fund/item/tags'
import { parseLabelInfo } from '@/vrn-services/model/fund/labels'
import type { LinkedItem } from '@/vrn-services/model/fund/links'
import {
  getBuyThresholdText,
  getItemRiskText,
  type TermItem,
} from '@/vrn-services/model/fund/texts'
import type { PlacementData, PlacementItem } from '@/vrn-services/model/toufang/records'
import { readNewIssue, type Issue } from './new-issue'
import { describeRate, isRange, type RatedProduct } from './rate'

type Figure = string | number

/** The `product_data` of an item. */
interface FundProduct
  extends LinkedItem, TaggedItem, TermItem, KeyedItem, SoldItem, RatedProduct, Issue {
  tab_index?: Figure
  sku_name_alias?: string
  profit_rate_key?: string
  profit_rate_key_text?: string
  /** A text that is shown in place of the rate. */
  cover_rate_text?: string
  max_retreat_info?: MaxRetreat
  /** In fen. */
  buy_lower_limit?: Figure
  buy_unified_state?: Figure
  url?: string
  recommended_holding_time?: Figure
  /** Reasons to buy it, with ";" between them. */
  recommend?: string
  comment?: string
  business_scene?: Figure
  fund_position_status?: Figure
}

type Data = Partial<PlacementData>

/** In what the places of a row differ. */
interface RowForm {
  /** Says whether the product is on sale. */
  getState(product: FundProduct): Figure | null | undefined
  /** A link that operators have set in place of the product's own. */
  getPlacedLink?(product: FundProduct, data: Data): string | undefined
  /** A label that stands apart from the others, as long as that campaign runs. */
  campaign?: string
  /** How the rate of a combination is called when it is a range. */
  unionRangeText?: string
}

const COMBINED_SCENE = 6

export const ROW_FORMS = {
  /** In a tab of the steady products. */
  tab: { getState: ({ buy_state }) => buy_state, campaign: '开门红' },
  /** Among the fund picks. */
  list: {
    getState: ({ buy_unified_state }) => buy_unified_state,
    getPlacedLink: (_, { contentBaseData, itemData }) =>
      itemData?.length === 1 ? contentBaseData?.fund_jump_url : '',
    unionRangeText: '历史年化收益区间',
  },
  /** On the main card. */
  card: {
    getState: ({ buy_unified_state, buy_state }) => buy_unified_state ?? buy_state,
    getPlacedLink: ({ url }, { contentBaseData: content }) =>
      content?.fund_jump_url || content?.jump_url || url,
  },
} satisfies Record<string, RowForm>

function getRateCaption(product: FundProduct, { contentBaseData }: Data, form: RowForm) {
  const { profit_rate_format: rate, union_id, business_scene } = product
  if (!rate) return ''
  const isCombined = isRange(rate) && union_id && Number(business_scene) === COMBINED_SCENE
  return (
    (isCombined && form.unionRangeText) ||
    contentBaseData?.rate_key_text ||
    product.profit_rate_key_text ||
    getRateKeyText(product)
  )
}

/** Tells the page that opens where it was opened from. */
const withDpPage = (link: string) => addQuery(link, 'dp_page=1')

function getLink(product: FundProduct, data: Data, form: RowForm) {
  const placed = form.getPlacedLink?.(product, data)
  if (placed) return withDpPage(placed)
  return product.fund_code ? product.url || buildFundDetailUrl(product) : ''
}

/** All other fields are texts and numbers. */
const NESTED_FIELDS = ['label_info', 'max_retreat_info']

function readProduct({ product_data }: PlacementItem): FundProduct | undefined {
  const written: unknown = parseJSON(product_data)
  if (!isPlainObject(written)) return undefined
  const fields = plainFields(written, NESTED_FIELDS)
  // Some sources write 0 for a product that is no combination.
  return Number(fields.union_id) === 0 ? { ...fields, union_id: '' } : fields
}

/** None for an item that can't be read. */
export function buildFundRow(item: PlacementItem, data: Data, form: RowForm, time: ServerTimeInfo) {
  const written = readProduct(item)
  if (!written) return undefined

  const { product_id: productId = '' } = item
  const { contentBaseData: content, thirdData: third } = data
  const labels = parseLabelInfo(written.label_info, { hasCurlyQuotes: true })
  const showActIcon = Boolean(third?.fund_icon?.[productId]?.show_fund_icon)
  const product: FundProduct = {
    ...written,
    label_info: labels,
    show_act_icon: showActIcon,
    fund_position_status: third?.fund_status?.[productId]?.position_state,
  }
  const wordTags = labels.flatMap(({ label_value_show: text }) => toPlainText(text) || [])
  const retreat = product.max_retreat_info && getMaxRetreatShow(product)
  const stamp = getSaleStamp(
    { ...product, buy_state: form.getState(product) },
    time.SERVER_TIME_STR,
  )
  return {
    /** As it came, with what other data sets say of it. */
    product,
    productId,
    tabIndex: Number(product.tab_index) || 0,
    fundCode: product.fund_code ?? '',
    spid: product.spid ?? '',
    productCode: product.product_code ?? '',
    unionId: product.union_id ?? '',
    name:
      (findSkuNameAlias(data.extraData) && product.sku_name_alias) || product.fund_brief_name || '',
    link: getLink(product, data, form),
    ...describeRate(product),
    rateText: getRateCaption(product, data, form),
    coverRateText: toPlainText(product.cover_rate_text),
    fundDuration: getHoldingPieces(product),
    suggestedHoldingText: getSuggestedHoldingText(product.recommended_holding_time),
    fundRiskName: getItemRiskText(product),
    uiTypeName: product.ui_type ? product.ui_type_name || getFundTypeName(product) : '',
    buyLowerLimitShow: getBuyThresholdText(product.buy_lower_limit),
    retreat: retreat?.show_max_retreat_show ?? '',
    retreatTimeText: retreat?.show_max_retreat_text_show ?? '',
    stampText: stamp.text,
    stampClass: stamp.class,
    showActIcon,
    personShowTagArr: getPersonTags(product),
    commAttrArr: buildMarkTags(product).listTags.filter(({ text }) => text !== form.campaign),
    licaiji: wordTags.filter((text) => text === form.campaign),
    wordTags,
    labelFundRecomWords: splitList(product.recommend, ';'),
    labelFundComment: Number(content?.show_reviews) > 0 ? (product.comment ?? '') : '',
    newIssue: readNewIssue(product),
    prizeDiscountTagTxt: '',
  }
}

export type FundRow = NonNullable<ReturnType<typeof buildFundRow>>

async function addPrizeTags(rows: FundRow[]) {
  const queries = rows.map(({ spid, fundCode, productCode, showActIcon }) =>
    buildPrizeQueryParams(spid, fundCode, productCode, showActIcon),
  )
  return mergePrizeTags(await queryUserPrizeList(queries), rows, await queryPreDispatch(queries))
}

/** All products of a placement, without those that can't be read or have no id. */
export async function loadFundRows(data: Data, form: RowForm) {
  const time = await fetchServerTime()
  const rows = toRecords(data.itemData).flatMap(
    (item) => (item.product_id && buildFundRow(item, data, form, time)) || [],
  )
  return addPrizeTags(rows)
}
