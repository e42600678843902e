// What the ways to a page's placements have in common.
import type { DpQueryRequest } from '../../request/dp-request'
import { isSuccess } from '../../request/service-furecom'
import type { Code, DpCallOptions, DpQueryResponse } from '../../request/service-furecom'
import { parsePositionList, type DpParseFlags, type DpParseOptions } from './parse-positions'
import type { DpEntry, DpMap } from './records'
import { loadStaticDps, type StaticWalk } from './static-files'

export interface DpQueryOptions extends DpParseOptions, DpCallOptions {
  /** When the service fails, the static copy of the page will do. */
  useDefault?: boolean
}

export interface DpQuery {
  request: DpQueryRequest
  options: DpQueryOptions
  flags: DpParseFlags
}

export interface DpMessageResult<Entry = DpEntry> extends Pick<
  DpQueryResponse,
  'msg_no' | 'frontEndAbtResult' | 'frontEndGrayResult'
> {
  /** Success when it reads as 0. Absent when the service did not answer. */
  ret?: Code
  msg?: string
  /** Absent, even with a `ret` of "0", when the static copies were tried and had nothing. */
  dp_map?: DpMap<Entry>
  /** The map is from a static copy. */
  isUseDefault?: true
}

export const failure = (ret: Code = -1, msg = ''): DpMessageResult => ({
  ret,
  msg,
  dp_map: {},
  msg_no: '',
})

export const isGoodAnswer = (answer?: DpQueryResponse) =>
  Boolean(answer?.position_list) && isSuccess(answer?.result)

export function readAnswer(answer: DpQueryResponse = {}, query: DpQuery): DpMessageResult {
  const { result, retcode, retmsg, msg_no } = answer
  if (!isGoodAnswer(answer)) return { ret: result, msg: '', dp_map: {}, msg_no }
  const dp_map = parsePositionList(answer, query.options, query.flags)
  return { ret: retcode, msg: retmsg, dp_map, msg_no }
}

export async function loadStaticDpsWithFallback(
  { request, options }: DpQuery,
  walk?: StaticWalk,
): Promise<DpMessageResult> {
  const dp_map = await loadStaticDps(request, (file) => parsePositionList(file, options), walk)
  return { ret: '0', msg: '', dp_map, isUseDefault: true }
}
