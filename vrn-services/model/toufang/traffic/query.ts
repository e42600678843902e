import { messageOf } from '@/vrn-api/app/dravo-bridge'
import type { DpQueryRequest } from '../../../request/dp-request'
import {
  isSuccess,
  queryUnifiedDpMessage,
  type Code,
  type DpCallOptions,
  type DpQueryResponse,
} from '../../../request/service-furecom'
import { queryPreviewedPlan } from '../operator-modes'
import { reportProblem } from '../problems'
import { loadStaticDps } from '../static-files'
import { transTrafficData, type TrafficForms, type TransType } from './convert'

/** Its positions stand in place of the answer's own. */
function overlay(answer: DpQueryResponse, previewed?: DpQueryResponse): DpQueryResponse {
  const added = previewed?.position_list ?? []
  const isReplaced = (id: string) => added.some(({ dp_position }) => dp_position === id)
  const kept = (answer.position_list ?? []).filter(({ dp_position }) => !isReplaced(dp_position))
  return { ...answer, position_list: [...kept, ...added] }
}

interface TrafficResult<Type extends TransType> {
  ret?: Code
  msg?: string
  /** Only of a good answer. */
  trans_data?: TrafficForms[Type]
}

/** What the servers have placed on a page, or recommend there, in the older forms. Never rejects. */
export async function queryTrafficMessage<Type extends TransType>(
  request: DpQueryRequest,
  { transType, ...options }: DpCallOptions & { transType: Type },
): Promise<TrafficResult<Type>> {
  try {
    const previewed = await queryPreviewedPlan(request, options)
    const answer = await queryUnifiedDpMessage(request, options)
    if (answer && isSuccess(answer.retcode)) {
      const trans_data = transTrafficData(transType, overlay(answer, previewed))
      return { ret: answer.retcode, msg: answer.retmsg, trans_data }
    }
  } catch (error) {
    reportProblem('unifiedDp', `投放统一接口错误: ${messageOf(error)}`, { loglevel: 'log' })
  }
  return { ret: -1, msg: '' }
}

/** The same of the page's static copies; nothing when neither has positions. */
export const loadStaticTrafficData = <Type extends TransType>(
  request: DpQueryRequest,
  transType: Type,
) =>
  loadStaticDps(request, (file) => transTrafficData(transType, file), {
    log: (kind) => ({ text: `投放接口走兜底: ${kind}, ${request.dp_page}`, loglevel: 'log' }),
  })
