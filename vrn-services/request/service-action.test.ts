/*
 * Runs the activity calls against a simulated host: a test sets the host's answers, makes the
 * call, then checks the result and the bodies that the host recorded. A shared flag stands in for
 * the login check. Host and flag are reset before each test, so requests are counted from zero.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import * as actions from './service-action'

/**
 * Vitest lifts `vi.mock` above the imports, so what its factory uses is lifted too. It is an
 * object because the mock reads the flag anew at each call.
 */
const visitor = vi.hoisted(() => ({ isOne: false }))
vi.mock('@/vrn-api/common/pages', async (load) => ({
  ...(await load<object>()),
  shouldSkipLogin: () => visitor.isOne,
}))

beforeEach(() => {
  host.reset()
  visitor.isOne = false
})

const bodies = (path: string) =>
  host.requests.filter(({ url }) => url.includes(path)).map(({ body }) => String(body))

it('sends only the commands that are served, and to visitors only one', async () => {
  const CGI = '/fund_act_fcg/action_acc_fcgi.fcgi'
  host.server.services[CGI] = () => ({ ret: 0, msg: '', rsp: { isSent: true } })
  const call = async (cmdname?: string) => (await actions.callActionCgi({ cmdname, a: 1 }))?.rsp
  const tryAll = async () => [
    await call('joinact'),
    await call('other'),
    await call('getindexinfo'),
  ]

  expect(await tryAll()).toEqual([{}, { isSent: true }, { isSent: true }])
  visitor.isOne = true
  expect(await tryAll()).toEqual([{}, {}, { isSent: true }])
  expect(await call()).toBeUndefined()

  // `joinact` is retired and sends nothing, so the first body is that of `other`. The first round
  // sends two calls, the visitor's round one and the nameless call none, which makes three.
  const fields = new URLSearchParams(bodies(CGI)[0])
  expect(fields.get('logintype')).toBe('2')
  expect(JSON.parse(fields.get('param')!)).toEqual({ cmdname: 'other', a: 1 })
  expect(bodies(CGI)).toHaveLength(3)
})

const LISTED = { retcode: '0', result: '0' }
const GIVEN = { ...LISTED, dispach_prize_info: [{ prizeid_result: 0, user_prize_info: { id: 2 } }] }
const REFUSED = { ...LISTED, dispach_prize_info: [{ prizeid_result: 5, user_prize_info: {} }] }
const FAILED = new Response('', { status: 500 })

// A row holds the options, both answers, the expected prize and the number of dispatches. Only
// rows with `type` and an empty list dispatch. The last row's empty token replaces `x-7` and ends
// the call before any request.
it.each([
  [{ type: true }, { ...LISTED, user_prize_info_list: [{ id: 1 }] }, GIVEN, { id: 1 }, 0],
  [{ type: true }, { ...LISTED, user_prize_info_list: [] }, GIVEN, { id: 2 }, 1],
  [{ type: true }, { ...LISTED, user_prize_info_list: [] }, REFUSED, null, 1],
  [{ type: true }, { ...LISTED, user_prize_info_list: [] }, FAILED, undefined, 1],
  [{ type: true }, LISTED, GIVEN, undefined, 0],
  [{}, { ...LISTED, user_prize_info_list: [] }, GIVEN, {}, 0],
  [{ type: true, actId_token: '' }, LISTED, GIVEN, undefined, 0],
])('finds the prize for %j among %j', async (options, listed, given, prize, dispatches) => {
  host.serve('qry_prize_info_by_actid', () => listed)
  host.serve('exec_dispatch', () => given)
  expect(await actions.fetchUserActPrize({ actId_token: 'x-7', ...options })).toEqual(prize)
  expect(bodies('exec_dispatch')).toHaveLength(dispatches)
  for (const body of bodies('qry_prize')) {
    // `x-7` splits into `x`, which is dropped, and `7`; the missing third part becomes an empty
    // text.
    expect(JSON.parse(body).params).toMatchObject({ act_id: '7', act_token: '' })
  }
})

it('answers an empty record for the other calls that fail', async () => {
  const METHODS = {
    queryCouponList: 'coupon_list',
    preExecPathDispatch: 'pre_exec_path_dispatch',
    execActPreDispatch: 'exec_act_pre_dispatch',
    execTokenDispatch: 'exec_token_dispatch',
    handleUserEvent: 'handle_user_event',
  } as const
  host.server.setFault('error-500')
  for (const [name, method] of Object.entries(METHODS)) {
    expect(await actions[name as keyof typeof METHODS]({ own: 1 })).toEqual({})
    // A partial match, as `handleUserEvent` adds two flags to the body.
    expect(JSON.parse(bodies(method)[0])).toMatchObject({ own: 1 })
  }
  host.server.setFault()
})
