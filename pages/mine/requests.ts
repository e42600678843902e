/*
 * Asks the servers for the assets, the first screen and the second screen of the page. The asset
 * query passes its failure on to the caller, while the other two turn theirs into undefined and so
 * need no catch. Nearly every field of the answers is optional, so readers have to cope with gaps.
 * The experiments asked about come from the platform.
 */
import { createTraceId } from '@/vrn-api/app/reports/trace-ids'
import { request, type ExperimentGroup } from '@/vrn-api/app/request'
import { requireLogin } from '@/vrn-api/app/request/login-gate'
import { getCookie } from '@/vrn-api/common/login-info'
import type { Cents } from '@/vrn-services/model/assets/amounts'
import { ASSET_TIMEOUT, type AssetAnswer } from '@/vrn-services/model/assets/asset-fallback'
import type { AssetSummary } from '@/vrn-services/model/assets/asset-summary'
import { platform } from './platform'
import type { Tile } from './facts/config'

const FRAME = '/fbp/fund/v1/rivo.com.kelmora.quarn.fubff.frame.vo.facade.FubffFrameVoService'

const MineCgi = {
  ASSET_CGI: '/fbp/fund/v1/fund.fuasset_query_vo.FuassetQueryVo.FaqvQueryAssetCategory',
  CORE_CGI: `${FRAME}.queryMineTabCoreData`,
  SEC_CGI: `${FRAME}.queryMineTabSecondaryData`,
}

export interface AssetCategoryAnswer extends AssetAnswer {
  asset_sum_info?: AssetSummary
  asset_category_info?: {
    /**
     * May come as a number or as text, so convert it before a strict comparison.
     */
    category_type?: number | string
    total_money?: Cents
    yday_profit?: Cents
    /** In percent of the total, such as "35.20". */
    proportion?: string
    has_buy_category_product?: boolean
  }[]
}

export interface AnalysisItem {
  item_key?: string
  title?: string
  link?: string
  icon_link?: string
  show_text?: string[]
}

export interface FirstScreen {
  user_info?: {
    /** A `UserExistFlag`. */
    is_user_exist?: string
    name?: string
    first_name?: string
    sex?: string
    vip_level?: string | number
    safe_card_bank_name?: string
    safe_card_tail?: string
  }
  member_bubble?: { member_level?: number | string; bubble_type?: number; bubble_desc?: string }
  member_privilege?: Tile
  asset_analysis_v2?: AnalysisItem[]
  asset_analysis?: AnalysisItem[]
}

export interface CoreAnswer {
  core_data?: FirstScreen
  frontEndGrayResult?: ExperimentGroup[]
}

/**
 * Any of the lists may be missing.
 */
export type SecondScreen = Partial<
  Record<'tool_data' | 'fin_tool_data' | 'community_data' | 'score_data' | 'privilege_data', Tile[]>
>

interface SecondaryAnswer {
  result?: unknown
  secondary_data?: SecondScreen
}

/** The request client has logged why. */
const noAnswer = () => undefined

/** Rejects when no answer comes, as `useAssetFallback` wants it. */
export const queryAssetCategory = () =>
  request<AssetCategoryAnswer>(MineCgi.ASSET_CGI, {}, { timeout: ASSET_TIMEOUT })

/** Nothing when it fails. */
export async function queryMineCoreData(): Promise<CoreAnswer | undefined> {
  const body = {
    is_not_query_asset: true,
    abt_expid_list: platform.experiments,
    abt_module_code_list: [],
    front_end_trace_id: createTraceId(),
  }
  const options = { timeout: ASSET_TIMEOUT }
  // Only the failed call is caught here; the answer's content is judged in the next line.
  const answer = await request<CoreAnswer>(MineCgi.CORE_CGI, body, options).catch(noAnswer)
  // Without core_data an answer counts as a failure. Otherwise the whole answer is returned,
  // because the experiment groups stand beside core_data.
  return answer?.core_data && answer
}

/** Nothing when it fails. */
export async function queryMineSecondaryData(): Promise<SecondScreen | undefined> {
  // The body names the account, which a page that has just started doesn't know yet.
  await requireLogin().catch(noAnswer)
  // Read the cookie only after the wait above. A failed login doesn't stop the query; it goes out
  // with whatever the cookie holds then.
  const element_key = `${getCookie('vruin')}_service_file_202108`
  const body = { topic_id: 10635, record_msg: [{ element_key }] }
  const answer = await request<SecondaryAnswer>(MineCgi.SEC_CGI, body).catch(noAnswer)
  // Only the text '0' means success; a number 0 would fail this strict comparison.
  return answer?.result === '0' ? answer.secondary_data : undefined
}
