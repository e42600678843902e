/*
 * Checks the experiment results that pages get, the exposure reported for each one found, and how
 * long a trace id is reused.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { CachePolicy } from '../request'
import { getAbtExpResults } from './ab-tests'

const QUERY =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fucomm.abtest.ao.facade.FucommAbtestAo.QueryABTest'

beforeEach(host.reset)

it('tells who sees the new variant, and reports each experiment that it found', async () => {
  host.server.services[QUERY] = () => ({
    retcode: '0',
    gray_results: [
      { exp_id: '101', policy_id: '7', version_type: '0' },
      { exp_id: '102', policy_id: '8', version_type: '1' },
    ],
  })
  const results = await getAbtExpResults(['101', '102', '103'])
  // 103 isn't in the answer, so it counts as false and gives no exposure: three ids, two reports.
  // The reports aren't awaited by the call, hence the waitFor.
  expect(results).toEqual({ 101: false, 102: true, 103: false })
  await vi.waitFor(() =>
    expect(host.reports.filter(([text]) => text === 'exposure: public.abt.versions')).toHaveLength(
      2,
    ),
  )
})

it('asks with the same trace id as long as an answer may be kept', async () => {
  // Only Date is faked, so real timers still run while the clock is moved by hand.
  vi.useFakeTimers({ toFake: ['Date'] })
  const options = { cache: true, cacheTime: 60000, cachePolicy: CachePolicy.Readonly }
  // The calls fall at 0, 50000 and 70000 ms. With a lifetime of 60000 the second shares the first
  // id and the third gets a new one.
  for (const wait of [0, 50000, 20000]) {
    vi.advanceTimersByTime(wait)
    await getAbtExpResults(['101'], options)
  }
  vi.useRealTimers()
  const traceIds = host.requests
    .filter(({ url }) => url.includes(QUERY))
    .map(({ body }) => JSON.parse(body).front_end_trace_id)
  expect(traceIds[1]).toBe(traceIds[0])
  expect(traceIds[2]).not.toBe(traceIds[0])
})
