import { request } from '@/vrn-api/app/request'
import type { Cents } from '@/vrn-services/model/assets/amounts'
import { ASSET_TIMEOUT, type AssetAnswer } from '@/vrn-services/model/assets/asset-fallback'
import type { AssetSummary } from '@/vrn-services/model/assets/asset-summary'

export interface AssetIndexAnswer extends AssetAnswer, AssetSummary {
  is_new_user?: boolean | number
}

/** Money that the product lends for a while; the person keeps what it earns. */
export interface TrialAccount {
  /** Profit that waits to be collected. */
  total_usable_prize_amt?: Cents
  total_balance?: Cents
  recent_profit?: Cents
  /** 1 running, 2 over, 3 none. */
  balance_status?: number | string
  /** Whose profit the recent one is: 1 yesterday's, 2 today's so far, 3 today's. */
  profit_show_type?: number | string
}

export const queryAssetIndex = () =>
  request<AssetIndexAnswer>(
    '/fbp/fund/v1/fund.fuasset_query_vo.FuassetQueryVo.FaqvQueryAssetIndex',
    {},
    { timeout: ASSET_TIMEOUT },
  )

export const queryTrialFundAccount = () =>
  request<TrialAccount & { retcode?: string | number }>(
    '/fbp/act/v1/rivo.com.kelmora.quarn.fuact.query.ao.facade.fuact_query_ao_service.QueryTrialFundAccount',
  )
