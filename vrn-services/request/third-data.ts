import { request } from '@/vrn-api/app/request'
import { parseJSON } from '@/vrn-api/utils/json'
import { isPlainObject } from '@/vrn-api/utils/records'

interface ThirdDataResponse {
  retcode?: number | string
  /** One for each key that was asked for, as JSON text. */
  third_data_content?: { third_data_content?: string }[]
}

/**
 * Asks a method of the gateway for the data set of one key; `extra` are fields of that method's
 * own. A missing set is an empty one, one that can't be read gives no `data`. A failed call rejects.
 */
export async function queryThirdData<Data = Record<string, any>>(
  path: string,
  key: string,
  params: object = {},
  extra?: object,
): Promise<{ retcode?: number | string; data?: Data }> {
  const third_req_info = [{ third_data_key: key, third_data_param: JSON.stringify(params) }]
  const answer = await request<ThirdDataResponse>(
    path,
    { third_req_info, ...extra },
    { method: 'post' },
  )
  const data = parseJSON(answer.third_data_content?.[0]?.third_data_content || '{}')
  return { retcode: answer.retcode, data: isPlainObject(data) ? (data as Data) : undefined }
}
