/*
 * Asks the placement service for the content of a page and gives every query a result, whatever
 * fails on the way. The request goes out only when no operator mode has answered first. A good
 * answer with enough in it is handed on, with previewed positions laid over it; otherwise static
 * data can take its place. What is thrown along this path is caught in one spot and ends as static
 * data or as a failure.
 */
import { messageOf } from '@/vrn-api/app/dravo-bridge'
import { buildDpRequest, type DpQueryParams, type DpQueryRequest } from '../../request/dp-request'
import { queryUnifiedDpMessage, type Code } from '../../request/service-furecom'
import { failure, isGoodAnswer, loadStaticDpsWithFallback, readAnswer } from './dp-query'
import type { DpMessageResult, DpQuery, DpQueryOptions } from './dp-query'
import { previewPlan, runOperatorMode } from './operator-modes'
import type { DpParseFlags } from './parse-positions'
import { reportProblem } from './problems'
import type { DpEntry, DpMap } from './records'
import type { StaticKind } from './static-files'
import { updateTraceMap } from './trace-map'

/** A page that has none of these positions would stand empty. */
const KEY_POSITIONS: Record<string, string[] | undefined> = {
  100000000102: ['1000000001020233', '1000000001020235'],
  100000000122: ['1000000001220120', '1000000001220142'],
  100000000113: ['1000000001130043'],
  100000000101: ['1000000001010141', '1000000001010143'],
  100000000293: ['1000000002930022'],
  'core-trans_draw-halvek': ['draw-halvek_invest-recommend'],
}

/** Here it takes more than one column to fill the page. */
const LONG_FEED = { page: '100000000113', position: '1000000001130043' }

const PAGE_ERROR = '1612907113'

/** True, and reported, when a whole page was asked for and too little of it came. */
function lacksKeyPositions({ dp_page, dp_positions }: DpQueryRequest, map: DpMap, msgNo = '') {
  // Pages outside the table are not judged, nor are requests that name their positions, since
  // those may leave out the key ones on purpose.
  const keyPositions = KEY_POSITIONS[dp_page]
  if (!keyPositions || dp_positions?.length) return false
  // One filled key position is enough: page 100000000101 passes with 1000000001010143 alone.
  if (!keyPositions.some((position) => map[position])) {
    reportProblem('index_missing', `msg_no: ${msgNo}, dp_page: ${dp_page}`)
    return true
  }
  const feed = map[LONG_FEED.position]
  // An empty list is truthy and so passes the test above; it is caught here, as is a list of one.
  // A single record that is not in a list passes.
  const isThin = dp_page === LONG_FEED.page && Array.isArray(feed) && feed.length < 2
  if (isThin) reportProblem('unifiedDp', `msg_no: ${msgNo}`, { info: 'position_data_insufficient' })
  return isThin
}

function fallBack(query: DpQuery, retCode?: Code) {
  function log(kind: StaticKind, miss: string) {
    // The miss goes before the return code; when both are empty, the filter drops the part from
    // the text.
    const reason = miss || (retCode && `retCode: ${retCode}`)
    return { text: [`投放兜底: ${kind}`, query.request.dp_page, reason].filter(Boolean).join(', ') }
  }
  return loadStaticDpsWithFallback(query, { log })
}

async function askService(query: DpQuery): Promise<DpMessageResult> {
  const { request, options } = query
  const previewed = await previewPlan(query)
  const answer = (await queryUnifiedDpMessage(request, options)) ?? {}
  const { msg_no, frontEndAbtResult, frontEndGrayResult } = answer
  const { dp_map = {}, ...result } = readAnswer(answer, query)

  if (!isGoodAnswer(answer)) {
    if (answer.result === PAGE_ERROR) {
      reportProblem('unifiedDp-pageError', `msgno: ${msg_no ?? ''}`, { loglevel: 'log' })
    }
    // Without `useDefault` the caller gets what could be read from the bad answer, with a map that
    // is at least empty.
    return options.useDefault ? fallBack(query, answer.result) : { ...result, dp_map }
  }
  if (lacksKeyPositions(request, dp_map, msg_no)) return { ...(await fallBack(query)), msg_no }
  updateTraceMap(answer)
  // The preview is spread last, so it replaces what the service sent for the same position.
  return { ...result, dp_map: { ...dp_map, ...previewed }, frontEndAbtResult, frontEndGrayResult }
}

async function runQuery(query: DpQuery) {
  try {
    // The inner awaits matter: a promise returned without them would reject past this catch.
    return (await runOperatorMode(query)) ?? (await askService(query))
  } catch (error) {
    reportProblem('unifiedDp', `投放统一接口错误: ${messageOf(error)}`)
    // The static data can fail as well, and its rejection must not reach the caller either.
    return query.options.useDefault ? fallBack(query).catch(() => failure()) : failure()
  }
}

/** What the servers have placed on a page, by position. Never rejects. */
export const getDpMessage = <Entry = DpEntry>(
  params: DpQueryParams,
  options: DpQueryOptions = {},
  flags: DpParseFlags = {},
) =>
  runQuery({ request: buildDpRequest(params), options, flags }) as SafePromise<
    DpMessageResult<Entry>
  >
