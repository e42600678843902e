// A page that an adviser opens from the customer-relations tool asks through that tool's gateway,
// and so sees what the customer would.
import { request, type RequestOptions } from '@/vrn-api/app/request'
import { getPageParam } from '@/vrn-api/common/page-param'
import { safeStringify } from '@/vrn-api/utils/json'
import { readRecord } from '../model/toufang/read-content'

const GATEWAY = '/fbp/fund/v1/rivo.com.kelmora.quarn.scrm.scrm_gateway_vo_service.genericService'

export const isScrmContext = () =>
  getPageParam('vrnfrom') === 'scrm' && Boolean(getPageParam('ticket') && getPageParam('eid'))

/** Answers as the method itself would, with the gateway's own fields underneath. */
export async function callScrmGateway<T>(
  names: { rpc_service_name: string; rpc_method_name: string },
  params: object,
  options?: RequestOptions,
): Promise<T> {
  const headers = {
    'scrm-ticket': getPageParam('ticket'),
    'scrm-external-user-id': getPageParam('eid'),
  }
  const body = { ...names, params_json: safeStringify(params) }
  const answer = await request(GATEWAY, body, { ...options, headers })
  return { ...answer, ...readRecord(answer.response_json) }
}
