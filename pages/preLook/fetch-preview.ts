/*
 * Turns the page's start parameters into the records to draw. An item is looked up by its id and
 * version; otherwise a page and a position lead to one of three sources, whose answer may hold a
 * dp_list or a position_list. Either form ends as a list of DpRecord, which chooseDrawer then
 * reads.
 */
import { createTraceId } from '@/vrn-api/app/reports/trace-ids'
import { toRecords } from '@/vrn-api/utils/records'
import { parsePositionList } from '@/vrn-services/model/toufang/parse-positions'
import { asList, type DpRecord } from '@/vrn-services/model/toufang/records'
import { queryDpMessage, type DpListResponse } from '@/vrn-services/request/dp-list-query'
import { getDpChannel } from '@/vrn-services/request/dp-request'
import {
  fetchLegacyStaticDpFile,
  isSuccess,
  previewDpItem,
  queryUnifiedDpMessageByDpid,
  type DpQueryResponse,
} from '@/vrn-services/request/service-furecom'
import { readListAnswer } from './list-answer'
import type { PreLookInitParams } from './start-params'

/** A position of a page ("tf") with at least one record, or a material item with at most one. */
export interface Preview {
  type: 'tf' | 'item'
  records: DpRecord[]
}

/** Each source may answer in either form, at its top or under `data`. */
type Answer = DpQueryResponse & DpListResponse & { data?: DpQueryResponse }

async function ask(params: PreLookInitParams, productIds: string[]): Promise<Answer | undefined> {
  const { pageId, positionId, dpId, prefix } = params
  const query = {
    dp_channel: getDpChannel(),
    dp_page: pageId,
    dp_positions: [positionId],
    trace_id: createTraceId(),
    ...(dpId && { dpid: parseInt(dpId, 10) }),
    ...(productIds.length && { extra_info: JSON.stringify({ filterProductList: productIds }) }),
  }
  // The static file goes first, even when isExpDps is set too. An experimental plan needs its
  // dpId; without one nothing is asked and the answer is undefined.
  if (Number(params.isStaticDps) === 1) return fetchLegacyStaticDpFile(query, { prefix })
  if (!Number(params.isExpDps)) return queryDpMessage(query, { cache: false })
  if (dpId) return queryUnifiedDpMessageByDpid(query, { cache: false })
}

async function fetchTf(params: PreLookInitParams): Promise<DpRecord[]> {
  const { positionId, productIdInfo } = params
  // For example '12;15' becomes ['12', '15'].
  const productIds = productIdInfo ? productIdInfo.split(';') : []
  const answer = await ask(params, productIds)
  if (!answer || !isSuccess(answer.retcode)) return []

  const levels = [answer, answer.data]
  // The first level with entries wins, the top before data.
  const list = levels.map((level) => toRecords(level?.dp_list)).find(({ length }) => length)
  // Once there is a dp_list it decides alone: if it has no fitting entry, position_list isn't
  // tried.
  if (list) return asList(readListAnswer(list, positionId, productIds))
  const { position_list } = answer.position_list?.length ? answer : (answer.data ?? {})
  // position_list comes last because an empty one at the top of the answer would otherwise hide
  // the filled one from data.
  return asList(parsePositionList({ ...answer.data, ...answer, position_list })[positionId])
}

async function fetchItem({ item_id, item_ver }: PreLookInitParams): Promise<DpRecord[]> {
  // Without a version no call is made.
  return item_ver ? asList((await previewDpItem({ item_id, item_ver })).data) : []
}

/** Answers nothing when there is nothing to show; rejects when the call for an item fails. */
export async function fetchPreview(params: PreLookInitParams): Promise<Preview | undefined> {
  // An item id takes precedence over page and position, and its preview is returned even with an
  // empty list.
  if (params.item_id) return { type: 'item', records: await fetchItem(params) }
  if (!params.pageId || !params.positionId) return
  const records = await fetchTf(params)
  if (records.length) return { type: 'tf', records }
}
