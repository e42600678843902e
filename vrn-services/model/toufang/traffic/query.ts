import { messageOf } from '@/vrn-api/app/dravo-bridge'
import type { DpQueryRequest } from '../../../request/dp-request'
import {
  isSuccess,
  queryUnifiedDpMessage,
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

/** What the servers have placed on a page, or recommend there; nothing when the service fails. */
export async function queryTrafficMessage<Type extends TransType>(
  request: DpQueryRequest,
  transType: Type,
): Promise<TrafficForms[Type] | undefined> {
  try {
    const previewed = await queryPreviewedPlan(request)
    const answer = await queryUnifiedDpMessage(request)
    if (!answer || !isSuccess(answer.retcode)) return
    return transTrafficData(transType, overlay(answer, previewed))
  } catch (error) {
    reportProblem('unifiedDp', `投放统一接口错误: ${messageOf(error)}`, { loglevel: 'log' })
  }
}

/** The same of the page's static copies; nothing when neither has positions. */
export const loadStaticTrafficData = <Type extends TransType>(
  request: DpQueryRequest,
  transType: Type,
) =>
  loadStaticDps(request, (file) => transTrafficData(transType, file), {
    log: (kind) => ({ text: `投放接口走兜底: ${kind}, ${request.dp_page}`, loglevel: 'log' }),
  })
