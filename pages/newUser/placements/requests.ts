import { showModal } from '@/vrn-api/common/notices'
import { isPlainObject } from '@/vrn-api/utils/records'
import type { DpMap, PlacementRecord } from '@/vrn-services/model/toufang/records'
import { getDPList } from '@/vrn-services/model/toufang/traffic'
import { queryIndexInfo } from '@/vrn-services/request/service-fund'
import { isSuccess, type Code } from '@/vrn-services/request/service-furecom'

/** Empty when the service fails. */
export async function queryPlacementMap(
  pageId: string,
  positionIds: string[],
): Promise<DpMap<PlacementRecord>> {
  const { ret, dp_map } = await getDPList({ pageId, positionIds })
  return (isSuccess(ret) && dp_map) || {}
}

interface UserTypeAnswer {
  retcode?: Code
  retmsg?: string
  user_type?: Code
}

/** Which of their groups the servers look up for it. */
const QUERIED_GROUPS = '182:4,58:2,59:8,48:6,74:8,68:4,229:2,186:4'

/** An answer may be some seconds old, unless `force` is set. People are told of a failure. */
export async function queryUserType(force = false): SafePromise<UserTypeAnswer> {
  const answer = await queryIndexInfo({ qry_white_list: QUERIED_GROUPS }, force)
  if (isSuccess(answer?.retcode)) return answer
  const content = isPlainObject(answer)
    ? `[${answer.retcode ?? ''}]:${answer.retmsg ?? ''}`
    : '网络繁忙'
  showModal({ title: '提示', content, onConfirm() {} })
  return {}
}
