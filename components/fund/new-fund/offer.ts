// What the card of a new fund makes of its placement.
import { safeStringify } from '@/vrn-api/utils/json'
import { asRecord } from '@/vrn-api/utils/records'
import { getFundTypeName } from '@/vrn-services/model/fund/fund-types'
import { getFundUrl, type LinkedItem } from '@/vrn-services/model/fund/links'
import { getBuyThresholdText, getItemRiskText } from '@/vrn-services/model/fund/texts'
import { toMoment, type SaleTimeState } from '@/vrn-services/model/sale-time'
import { placementStat, productStat } from '@/vrn-services/model/toufang/placement-stat'
import { reportInfoStat } from '@/vrn-services/model/toufang/placement-stat'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import type { PlacementData, StatFields } from '@/vrn-services/model/toufang/records'

type Figure = string | number

/** What operators fill in. */
interface Content {
  main_title?: string
  /** Of the manager's area. */
  jump_url?: string
  fund_more_jump_url?: string
  bnt_text?: string
  /** Without it there is no card. */
  fund_manager_title?: string
  fund_manager?: string
  fund_manager_recom_desc?: string
  fund_manager_avatar?: string
}

interface NewFund extends LinkedItem {
  fund_brief_name?: string
  url?: string
  risk_level?: Figure
  ui_type?: Figure
  ui_type_name?: string
  /** In fen. */
  buy_first_lower_limit?: Figure
  buy_lower_limit?: Figure
  /** In Beijing, such as "2024-03-05 09:30:00". */
  subscribe_start_time?: string
  subscribe_end_time?: string
}

export type NewFundData = Partial<PlacementData> & { rankType?: Figure }

const ENDED = '认购结束'

/** Operators may write another one on the button, but not once the sale is over. */
function getButtonText(state: SaleTimeState, placed?: string) {
  if (state === 'endSaleTime') return ENDED
  // Every state but the one before the sale gets "立即认购", including a sale whose times are unknown.
  return placed || (state === 'unSaleTime' ? '立即查看' : '立即认购')
}

/** With the moments between which it is sold. */
export function readFund(data: NewFundData) {
  // Only the first item counts. If its text can't be parsed, the fund has no fields, and the card
  // is still drawn without them.
  const fund: NewFund = readRecord(data.itemData?.[0]?.product_data)
  // The defaults keep undefined out of the texts: a fund without times reports "-" as its v4.
  const { subscribe_end_time: end = '', subscribe_start_time: start = '' } = fund
  return { ...fund, sale: { start, end, opening: toMoment(start), closing: toMoment(end) } }
}

/**
 * Derived from readFund, so that a fund can't be passed on without its sale.
 */
type SoldFund = ReturnType<typeof readFund>

/**
 * Works out all texts and links of the card from the placement and the state that the caller has
 * found for the sale. Risk, type and button text are each made once and used both for the row and
 * for its report, so what is reported is what was shown.
 */
export function describeOffer(data: NewFundData, fund: SoldFund, state: SaleTimeState) {
  const content: Content = asRecord(data.contentBaseData)
  const item = data.itemData?.[0]
  if (!item || !content.fund_manager_title) return

  // Without a level the risk is empty text. It is then filtered out of the tags, but still handed
  // to the report.
  const risk = fund.risk_level ? getItemRiskText(fund) : ''
  // A type name counts only together with ui_type; on its own it is not shown.
  const kind = fund.ui_type ? fund.ui_type_name || getFundTypeName(fund) : ''
  // The limit for a first purchase comes first, and if it is missing or 0 the general one is used.
  // The text becomes a tag only when the fund has no type.
  const least = getBuyThresholdText(fund.buy_first_lower_limit || fund.buy_lower_limit)
  const btnText = getButtonText(state, content.bnt_text)
  // Without a fund code there is no link, not even to the fund's own url. The manager's area falls
  // back to this link when operators gave it none.
  const link = fund.fund_code ? fund.url || getFundUrl(fund) : ''

  // The order of the sources matters, as a later one replaces fields of the same name. The card's
  // own fields come first, then those of the column, so the column can overrule v1. What must win
  // over the column goes into the second argument, as the item's qvs_data does.
  const toStatConf = (before: StatFields, after = {}) =>
    safeStringify(placementStat(data, before, data.qvsColumnData, after, reportInfoStat(data)))

  return {
    content,
    header: {
      title: content.main_title || '新发基金',
      link: {
        dataLink: content.fund_more_jump_url,
        dataStat: 'new-fund-card-1.more_btn',
        dataStatConf: toStatConf({}, { type: data.rankType }),
      },
    },
    manager: {
      link: content.jump_url || link,
      statConf: toStatConf({
        v1: content.fund_manager_title,
        v2: content.fund_manager,
        v3: content.fund_manager_recom_desc,
        v4: `${fund.sale.start}-${fund.sale.end}`,
      }),
    },
    row: {
      title: fund.fund_brief_name,
      tagArr: [risk, kind || least].filter(Boolean),
      btnText,
      btnStatus: state === 'endSaleTime' ? 'disabled' : '',
      link,
      statConf: toStatConf(
        {
          ...productStat(fund),
          v1: risk,
          v2: kind,
          v3: btnText,
          item_index2: 1,
          item_id2: item.product_id,
        },
        { qvs_data: item.qvs_data },
      ),
    },
  }
}
