// What the assistant's speech bubble says, and where it leads.
import { parseJSON } from '@/vrn-api/utils/json'
import { getSurnameTitle } from '@/vrn-api/utils/names'
import { buildQueryString } from '@/vrn-api/utils/query'
import { isPlainObject, pickFields } from '@/vrn-api/utils/records'
import { stripRichTags } from '@/vrn-api/utils/text'
import { addQuery } from '@/vrn-api/utils/url'
import { DOLLAR_NAMES, fillTemplate, type Values } from '@/vrn-services/model/fill-template'
import { getFundAssetUrl } from '@/vrn-services/model/fund/holding-links'
import type { Material, PlacementItem } from '@/vrn-services/model/toufang/records'
import { isSuccess } from '@/vrn-services/request/service-furecom'
import { queryUserBriefInfo } from '@/vrn-services/request/user-info'

/** Any other name stays in the sentence as it was written. */
const SENTENCE_NAMES =
  /\$(username|surnameTitle|fundBriefName|profitRate|profit|riseDays|riseWeeks|redeemYedAmount)\$/g

async function fetchSurnameTitle(): SafePromise<string> {
  try {
    const { retcode, hide_name, sex } = await queryUserBriefInfo()
    return isSuccess(retcode) && hide_name ? getSurnameTitle(hide_name, sex) : ''
  } catch (error) {
    console.log('[useVariableReplace init], error', error)
    return ''
  }
}

/** A value that is missing, or 0, leaves a gap. */
export async function fillSentence(text: unknown, strategy: Values): SafePromise<string> {
  if (strategy.is_real_time || typeof text !== 'string') return ''
  const template = stripRichTags(text)
  const username =
    strategy.surnameTitle || (template.includes('$username$') && (await fetchSurnameTitle()))
  const values: Values = { ...strategy, username }
  return fillTemplate(template, SENTENCE_NAMES, (name) => values[name] || '').text
}

const LinkType = { HOLDING: 0, PRODUCT: 1 }
const PRODUCT_FIELDS = ['fund_code', 'spid', 'product_code', 'union_id']

/** The fields are not encoded: the pages read them so. */
function addProduct(address: string, product: Material) {
  const named = PRODUCT_FIELDS.filter((name) => parseInt(product[name], 10))
  const query = pickFields(product, named)
  if (product.spid) query.partner_id = product.spid
  return addQuery(address, buildQueryString(query))
}

function findAddress({ link_type, jump_url }: Material, strategy: Values, product?: Material) {
  const type = Number(link_type ?? NaN)
  if (type === LinkType.HOLDING) return product && getFundAssetUrl(product).assetUrl
  if (type !== LinkType.PRODUCT || !jump_url) return
  const { text } = fillTemplate(jump_url, DOLLAR_NAMES, (name) => strategy[name])
  return product ? addProduct(text, product) : text
}

/** In the form of `c-div`. The first item is the product that the sentence is about. */
export function findLink(base: Material, strategy: Values, items?: PlacementItem[]) {
  if (base.mpLink) return { mp: base.mpLink, appId: base.appId }
  const product = parseJSON(items?.[0]?.product_data)
  return { h5: findAddress(base, strategy, isPlainObject(product) ? product : undefined) }
}
