/*
 * Checks the older placement queries against a test server filled with two sample plans, 1 and 2,
 * which share one page and position. Each test sends a query through the real request code, then
 * looks at the answer or at the recorded calls. Server, page stack and console are set up or
 * cleared around each test, so none depends on another.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { createPlacements } from '@/host/server/services/placements'
import { queryDpMessage, queryDpMessageByDpid } from './dp-list-query'

const places = [{ page: '7', position: '71' }]
const contents = [{ componentId: 223 }]

beforeEach(() => {
  host.reset()
  vi.spyOn(console, 'error').mockReturnValue()
  const samples = [1, 2].map((planId) => ({ name: `${planId}`, planId, places, contents }))
  Object.assign(host.server.services, createPlacements(samples))
})
afterEach(() => void vi.unstubAllGlobals())

/**
 * Counts requests to the placement service alone, leaving out whatever else the host has recorded.
 */
const calls = () => host.requests.filter(({ url }) => url.includes('furecom'))

it("asks as a visitor on the new users' page, and keeps the answer", async () => {
  // This route makes `shouldSkipLogin` hold, which selects the `unregis` method expected below.
  vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/index/newUserIndex' }])
  const query = { dp_page: '7', trace_id: '55' }
  await queryDpMessage(query)
  // The same query again: `cache` defaults to true, so one request serves both calls.
  expect((await queryDpMessage(query)).dp_list).toHaveLength(2)
  expect(calls()).toHaveLength(1)
  expect(calls()[0].url).toContain('.furecom_unregis_user_query_dp_message?')
  expect(JSON.parse(calls()[0].body)).toMatchObject({ ...query, dp_channel: 8 })
})

it('finds one plan by its id', async () => {
  const { dp_list } = await queryDpMessageByDpid({ dp_page: '7', dpid: 2 })
  expect(dp_list).toMatchObject([{ dp_id: 2, dp_position: '71', component_id: 223 }])
})

it('answers failures instead of rejecting', async () => {
  // The two queries fail differently: one turns the error's status into `retcode`, the other hands
  // back the error itself.
  host.server.setFault('error-500')
  expect(await queryDpMessage({ dp_page: '7' })).toMatchObject({ retcode: 500 })
  expect(await queryDpMessageByDpid({ dp_page: '7', dpid: 2 })).toBeInstanceOf(Error)
})
