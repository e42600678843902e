// Reports of a plan carry the trace id of the answer that brought it.
import { setTraceIds } from '@/vrn-api/app/reports/trace-ids'
import { toRecords } from '@/vrn-api/utils/records'
import type { DpQueryResponse } from '../../request/service-furecom'
import { reportProblem } from './problems'
import { readRecord } from './read-content'

type Id = string | number

/** The older answers: flat lists of placements or of recommendations. */
interface ListAnswer {
  trace_id?: string
  dp_list?: { dp_id?: Id }[]
  data?: Pick<ListAnswer, 'dp_list'>
  plan_list?: { plan_id: Id }[]
}

const placementIds = (answer: ListAnswer) =>
  toRecords(answer.dp_list ?? answer.data?.dp_list).flatMap(({ dp_id }) => dp_id ?? [])

export function updateTraceMap(answer: DpQueryResponse & ListAnswer) {
  if (!answer.trace_id) return
  const planIds = toRecords(answer.position_list)
    .flatMap(({ content_list }) => toRecords(content_list))
    .flatMap((item) => readRecord(item.plan_extra_info).plan_id || [])
  setTraceIds('tf', [...planIds, ...placementIds(answer)], answer.trace_id)
}

export const TraceMode = { SET: 1, CLEAR: 2 } as const
export const TraceKind = { PLACEMENTS: 1, RECOMMENDATIONS: 2 } as const

/** For the older answers. `sent`, the trace id of the query, holds over the answer's own. */
export function writeTraceMap(answer: ListAnswer | undefined, mode: 1 | 2, kind: 1 | 2, sent = '') {
  if (!answer) return
  const { trace_id: answered = '', plan_list } = answer
  const traceId = mode === TraceMode.SET ? sent || answered : ''
  const recommendedIds = toRecords(plan_list).map(({ plan_id }) => plan_id)
  if (kind === TraceKind.PLACEMENTS) setTraceIds('tf', placementIds(answer), traceId)
  else setTraceIds('tj', recommendedIds, traceId)
  if (sent && answered && sent !== answered) {
    reportProblem('dplist', `trace_id不一致，前端:${sent}, 返回:${answered}`, { loglevel: 'log' })
  }
}
