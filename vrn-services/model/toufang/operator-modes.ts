// Operators open an ordinary page with parameters of their own, to see what they have set up.
import { getDomain } from '@/vrn-api/app/domains'
import { messageOf } from '@/vrn-api/app/dravo-bridge'
import { request } from '@/vrn-api/app/request'
import { requireLogin } from '@/vrn-api/app/request/login-gate'
import { getCookie } from '@/vrn-api/common/login-info'
import { getPageParam } from '@/vrn-api/common/page-param'
import { DP_PREVIEW_REFUSAL } from '@/vrn-api/constants/settings'
import { buildDpRequest, DpPreviewType, type DpQueryRequest } from '../../request/dp-request'
import {
  isSuccess,
  previewDpItem,
  queryBackupDpMessage,
  queryUnifiedDpMessageByDpid,
  type DpCallOptions,
  type DpQueryResponse,
} from '../../request/service-furecom'
import { failure, isGoodAnswer, loadStaticDpsWithFallback, readAnswer } from './dp-query'
import type { DpMessageResult, DpQuery } from './dp-query'
import { parsePositionList } from './parse-positions'
import { reportProblem } from './problems'
import { asList } from './records'

/** The pages of the home page's windows. */
const ITEM_TEST_PAGES = ['100000000189', '100000000190']

type TestedItem = Record<'item_id' | 'item_ver', string>

async function testItem({ request: { dp_page, extra_info } }: DpQuery, item: TestedItem) {
  try {
    const params = { ...item, extra_info: extra_info || undefined }
    const { retcode, retmsg, data } = await previewDpItem(params, getPageParam('entity'))
    if (!data) return failure(retcode || -1, retmsg || '物品自测接口请求失败')
    return { ret: retcode, msg: retmsg ?? '', dp_map: { [`${dp_page}0001`]: [data] }, msg_no: '' }
  } catch (error) {
    const msg = `物品自测接口错误: ${messageOf(error)}`
    reportProblem('unifiedDp', msg)
    return failure(-1, msg)
  }
}

/** The values of the page parameter `isStaticDps`. */
const StaticMode = { HOT: 1, BACKUP: 2, COLD: 3 }

/** What an operator has asked for in place of the service's answer, if anything. */
export async function runOperatorMode(query: DpQuery): Promise<DpMessageResult | undefined> {
  const item = { item_id: getPageParam('item_id'), item_ver: getPageParam('item_ver') }
  if (item.item_id && item.item_ver && ITEM_TEST_PAGES.includes(query.request.dp_page)) {
    return testItem(query, item)
  }
  switch (Number(getPageParam('isStaticDps'))) {
    case StaticMode.HOT:
      return loadStaticDpsWithFallback(query)
    case StaticMode.COLD:
      return loadStaticDpsWithFallback(query, { kinds: ['L'] })
    case StaticMode.BACKUP:
      return readAnswer(await queryBackupDpMessage(query.request, query.options), query)
  }
}

interface GrayTestConfig {
  /** Accounts that may preview any plan. */
  toufang_gray_test?: string[]
  /** Plans that anybody may preview. */
  plan_gray_test?: string[]
}

/** A list that can't be read allows nothing. */
async function checkPreviewGray(planId: string) {
  const url = `//${getDomain('vrn_res_cdn')}/lms/gray_test_config.json`
  try {
    // This may be the page's first call, and the file alone would not have the account read.
    await requireLogin()
    const list = await request<GrayTestConfig>(url, {}, { withCredentials: false })
    return (
      asList(list.toufang_gray_test).includes(getCookie('vruin')) ||
      asList(list.plan_gray_test).includes(planId)
    )
  } catch {
    return false
  }
}

const PLAN_PREVIEWS: number[] = [DpPreviewType.Normal, DpPreviewType.ContentPool]

/** What the service answers for the plan that an operator previews on this page, if any. */
export async function queryPreviewedPlan(
  { dp_page, dp_positions, extra_info }: DpQueryRequest,
  options?: DpCallOptions,
  mayPreview?: (planId: string) => Promise<boolean>,
): Promise<DpQueryResponse | undefined> {
  const [type, dpid, pageId, positionId, product] = [
    'isExpDps',
    'dpId',
    'pageId',
    'positionId',
    'productIdInfo',
  ].map(getPageParam)
  if (!PLAN_PREVIEWS.includes(Number(type)) || !dpid || !positionId || pageId !== dp_page) return
  if (dp_positions?.length && !dp_positions.includes(positionId)) return

  // The page looks as ever, so the log is the only place where an operator learns why.
  const refuse = (...why: unknown[]) => void console.warn(`No preview of plan ${dpid}:`, ...why)
  if (mayPreview && !(await mayPreview(dpid))) return refuse(DP_PREVIEW_REFUSAL)
  const fund_list = product ? [product] : undefined
  const answer = await queryUnifiedDpMessageByDpid(
    buildDpRequest({ dpid, dp_page, dp_positions: [positionId], fund_list, extra_info }),
    options,
  )
  if (!answer) reportProblem('unifiedDp', '投放统一自测接口错误: no answer')
  if (!isGoodAnswer(answer) || !isSuccess(answer?.retcode)) {
    return refuse(answer?.retcode, answer?.retmsg)
  }
  const position_list = answer?.position_list?.filter((each) => each.dp_position === positionId)
  return { ...answer, position_list }
}

/** The position at which an operator previews a plan, to be laid over the service's answer. */
export async function previewPlan({ request, options, flags }: DpQuery) {
  const answer = await queryPreviewedPlan(request, options, checkPreviewGray)
  return answer && parsePositionList(answer, options, flags)
}
