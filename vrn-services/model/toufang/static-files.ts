import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { toRecords } from '@/vrn-api/utils/records'
import type { DpQueryRequest } from '../../request/dp-request'
import { fetchStaticDpFile, isSuccess, type DpQueryResponse } from '../../request/service-furecom'
import { reportProblem } from './problems'

/** The service keeps a hot and a cold copy of each page's answer. */
export type StaticKind = 'H' | 'L'

const REPORTED_AS = { H: 'tj2tf_cdn_h', L: 'tj2tf_cdn_l' }

export interface StaticWalk {
  kinds?: StaticKind[]
  /** The report for each file that is tried; `miss` says why the one before was of no use. */
  log?: (kind: StaticKind, miss: string) => { text: string; loglevel?: 'log' }
}

/** Answers what `map` makes of the first copy that has positions; nothing when none has. */
export async function loadStaticDps<T>(
  { dp_page, dp_channel, trace_id }: DpQueryRequest,
  map: (file: DpQueryResponse) => T,
  { kinds = ['H', 'L'], log }: StaticWalk = {},
): Promise<T | undefined> {
  if (!dp_page || !dp_channel) return
  let miss = ''
  for (const kind of kinds) {
    const file = (await fetchStaticDpFile({ prefix: kind, dp_page, dp_channel })) ?? {}
    if (log) {
      const { text, ...more } = log(kind, miss)
      reportProblem('dplist', text, more)
    }
    if (isSuccess(file.result) && toRecords(file.position_list).length) {
      const fields = { evt: 'brow', type: REPORTED_AS[kind], trace_id }
      clickQvs('recommend.failed_result.reason', fields)
      return map(file)
    }
    miss = isSuccess(file.result) ? 'content empty' : 'request failed'
  }
}
