// The visitors' home page reads the unified answer in the older forms: flat lists, in which a
// position holds one record, and placements and recommendations stand apart.
import { getPageParam } from '@/vrn-api/common/page-param'
import { buildDpRequest } from '../../../request/dp-request'
import { isSuccess, type Code } from '../../../request/service-furecom'
import { toListQuery, type DpListParams } from '../dp-list'
import type { DpMap, PlacementRecord } from '../records'
import { TraceKind, TraceMode, writeTraceMap } from '../trace-map'
import { listOf, parseDpList } from './parse-dp-list'
import { loadStaticTrafficData, queryTrafficMessage } from './query'

interface TrafficParams extends DpListParams {
  /** Without them the page would stand empty: when nothing comes, its static copy will do. */
  keyPos?: string[]
}

interface TrafficPlacements<Entry = PlacementRecord> {
  /** Success when it reads as 0. */
  ret?: Code
  msg?: string
  dp_map?: DpMap<Entry>
  toufangType?: 'normal' | 'static'
  /** The page's static copy was tried. */
  isStatic?: true
}

/** What the servers have placed on a page, by position. Never rejects. */
export async function getDPList<Entry = PlacementRecord>(
  params: TrafficParams,
): SafePromise<TrafficPlacements<Entry>> {
  if (!params.pageId) return {}
  const request = buildDpRequest(toListQuery(params))

  async function readStaticCopy(): Promise<TrafficPlacements<Entry>> {
    const file = await loadStaticTrafficData(request, 'dp')
    if (!file || !listOf(file).length) {
      return { ret: -1, msg: '无兜底文件或兜底文件错误', isStatic: true, dp_map: {} }
    }
    const dp_map = parseDpList<Entry>(file, params)
    return { ret: file.retcode, msg: file.res_info, isStatic: true, dp_map, toufangType: 'static' }
  }

  if (Number(getPageParam('isStaticDps')) === 1) return readStaticCopy()

  const answer = await queryTrafficMessage(request, 'dp')
  if (answer && isSuccess(answer.retcode) && listOf(answer).length) {
    const dp_map = parseDpList<Entry>(answer, params)
    writeTraceMap(answer, TraceMode.SET, TraceKind.PLACEMENTS, request.trace_id)
    if (!params.keyPos || Object.keys(dp_map).length) {
      return { ret: answer.retcode, dp_map, toufangType: 'normal' }
    }
  }
  if (params.keyPos) return readStaticCopy()
  return { ret: answer?.retcode || -1, msg: '', dp_map: {} }
}
