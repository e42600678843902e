// The first days of somebody who has just bought a fund, as the servers tell them.
import { queryThirdData } from '@/vrn-services/request/third-data'

export interface ProfitBillDay {
  /** Such as "20261225". */
  day?: string
  first_profit_credited?: boolean
  /** 0 on trading days; 3 is a holiday. */
  profit_show_type?: number | string
  is_weekend?: boolean
  has_profit?: boolean
  /** In cents. */
  profit?: number | string
}

export interface ProfitBill {
  column_title?: string
  column_title_highlights?: string[]
  profit_bill_detail?: {
    /** From the day of the purchase on. */
    profit_bill_details?: ProfitBillDay[]
    /** False when the amounts can't be had. */
    get_profit_succ?: boolean
  }
}

/** What a calendar says without the servers' sentence, and once that speaks of another day. */
export const PLAIN_SENTENCE = '查看你的收益日历'

export const CALENDAR_PAGE = '/h5/v6/pages/action/earnings-calendar/index'

const QUERY =
  '/fbp/fund/v1/fuapl.material.ao.facade.FuaplMaterialAo.QueryFirstProfitBillThirdDataV2'

export const queryProfitBill = () =>
  queryThirdData<ProfitBill>(QUERY, 'vrn_query_account_profit_bill_v2', { contentType: 2 })
