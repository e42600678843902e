/*
 * Checks on a simulated host how a query for one data set is sent and its JSON text read.
 */
import { expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { queryThirdData } from './third-data'

const PATH = '/fbp/fund/v1/Service.Method'

// Only the first entry is read. Text that isn't JSON gives no data, a missing list an empty
// record.
it.each([
  [[{ third_data_content: '{"rate":2.35}' }, { third_data_content: '{}' }], { rate: 2.35 }],
  [[{ third_data_content: 'busy' }], undefined],
  [undefined, {}],
])('asks for one data set and reads %j', async (third_data_content, data) => {
  host.reset()
  host.server.services[PATH] = () => ({ retcode: '0', third_data_content })
  expect(await queryThirdData(PATH, 'k', { plat: 0 }, { sign: 's' })).toEqual({
    retcode: '0',
    data,
  })
  expect(JSON.parse(host.requests[0].body)).toMatchObject({
    third_req_info: [{ third_data_key: 'k', third_data_param: '{"plat":0}' }],
    sign: 's',
  })
})
