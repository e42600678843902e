/*
 * Makes the fund queries on a simulated host and judges them by their results and by what the host
 * saw. Where a service numbers its answers, a repeated number means that the answer came from the
 * cache; elsewhere the recorded requests are counted or their paths compared. The host is reset
 * before each test.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { msgBus } from '@/vrn-api/common/msg-bus'
import { commCall, fetchVtools, queryFundNotice, queryHlkAsset } from './service-fund'
import { queryIndexInfo, queryIndexOther, queryUnionElemRateInfo } from './service-fund'

beforeEach(() => host.reset())

it('keeps the index answer for a while, unless it is told not to', async () => {
  let count = 0
  host.server.services['/fcgi/vrn_qry_index.fcgi'] = () => ({ retcode: '0', count: ++count })
  const counts = []
  // The second call falls within the 15 seconds for which the first answer is kept; the third
  // turns the cache off and reaches the service again.
  for (const noCache of [false, false, true]) {
    counts.push((await queryIndexInfo({ kept: 1 }, noCache)).count)
  }
  expect(counts).toEqual([1, 1, 2])
})

it('keeps a file, unless it is told not to', async () => {
  let count = 0
  const file = '/resources/vtools/kept.json'
  host.server.services[file] = () => ({ count: ++count })
  const counts = []
  // `undefined` takes the default, which is true.
  for (const useCache of [undefined, undefined, false]) {
    counts.push((await fetchVtools(file, useCache)).count)
  }
  expect(counts).toEqual([1, 1, 2])
})

it('tells people of a refused rate query only on demand', async () => {
  const told = vi.fn()
  msgBus.on('*', (name) => name === 'view.showModal' && told())
  host.server.services['/fbp/fund/v1/fund.fuitem_query_vo.FuitemQueryVo.QueryUnionElemRateInfo'] =
    () => ({ retcode: 7, retmsg: 'busy' })
  await queryUnionElemRateInfo({ union_id: 1 })
  expect(told).not.toHaveBeenCalled()
  // Only an explicit false is passed on as false; a missing option counts as true.
  await queryUnionElemRateInfo({ union_id: 1 }, { ignoreError: false })
  expect(told).toHaveBeenCalledOnce()
})

it('stores nothing of a read-only asset query', async () => {
  await queryHlkAsset({ show_all: 1 }, { readonly: true })
  await queryHlkAsset({ show_all: 1 }, { readonly: true })
  // Had the first answer been stored, the second call would have found it and sent nothing.
  expect(host.requests.filter(({ url }) => url.includes('hlk_asset'))).toHaveLength(2)
})

it('lets each call fail in its own way', async () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {})
  for (const name of ['qry_index', 'qry_index_other', 'comm_call']) {
    host.server.services[`/fcgi/vrn_${name}.fcgi`] = () => new Response('', { status: 500 })
  }
  expect(await queryIndexInfo({})).toBeUndefined()
  expect(await queryIndexOther({})).toBeUndefined()
  // `commCall` catches nothing itself, so its caller gets the failure.
  await expect(commCall({})).rejects.toBeDefined()
  expect(await queryFundNotice({ fund_code: 'missing', spid: '7' })).toEqual({})
  log.mockRestore()
})

// Only code and partner together lead to a request. Half a name gives no value, unless a
// `union_id` comes with it, as in the last row.
it.each([
  [{ fund_code: 'F', spid: '7' }, expect.objectContaining({ text: '暂停申购' }), 1],
  [{}, {}, 0],
  [{ fund_code: 'F' }, undefined, 0],
  [{ spid: '7', union_id: 5 }, {}, 0],
])('reads the notice of %j', async (fund, notice, requests) => {
  host.server.services['/resources/fundinfo/fundnotice_F_7.json'] = () => ({ text: '暂停申购' })
  expect(await queryFundNotice(fund)).toEqual(notice)
  expect(host.requests.filter(({ url }) => url.includes('fundnotice'))).toHaveLength(requests)
})

it('asks for no other file, whatever the app link says of the fund', async () => {
  // Left as they are, the slashes would climb out of the folder, `?` would start a query and `#` a
  // fragment. Encoded, they stay part of one file name.
  await queryFundNotice({ fund_code: '/../../a?b', spid: '7#' })
  const asked = host.requests.map(({ url }) => new URL(url).pathname)
  expect(asked).toEqual(['/resources/fundinfo/fundnotice_%2F..%2F..%2Fa%3Fb_7%23.json'])
})
