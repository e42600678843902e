/*
 * Runs the community calls against a test host that records requests and can be given an answer
 * per service method. The tests look at what was sent, through `host.requests`, and at what the
 * caller gets back once a call has settled. The host is shared, so it is reset before each test;
 * the check that nothing was requested relies on that.
 */
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { monitored, noAnswer } from '@/tools/checks/fixtures/community'
import { msgBus } from '@/vrn-api/common/msg-bus'
import { getSubjectByID, getSubjectListByCommunity } from './community'

beforeEach(host.reset)

/**
 * Must stay equal to `defaultMessage` in community.ts: the first settling case sends no `retmsg`
 * and expects this text.
 */
const RETRY = '网络不稳定，请稍后再试'

it('asks for the posts of a community with their order in the address, and the flags in the body', async () => {
  const page = { begin: '', begin_score: '', limit: 2 }
  const query = { stock_id: 'c1', ...page, order: 'heat_score', need_user: false }
  const { retcode, rss_list } = await getSubjectListByCommunity(query)
  expect([retcode, rss_list?.length]).toEqual([0, 2])
  const [{ body, url }] = host.requests
  expect(url).toMatch(/FucontFeedsAoService\.GetSubjectListByCommunity\?heat_score\b/)
  const flags = { hideCgiLoading: true, customBoxErr: true, ignoreSpecialErr: true }
  expect(JSON.parse(body)).toMatchObject({ ...query, ...flags })
})

it('does not ask for a post without an id', async () => {
  expect([await getSubjectByID(), await getSubjectByID({ subject_id: '' })]).toEqual([{}, {}])
  expect(host.requests).toEqual([])
})

// The code comes back as a number: '0' becomes 0, and an answer without a code becomes -1. Just
// the missing answer is logged.
it.each([
  [() => ({ retcode: '0' }), { retcode: 0, retmsg: RETRY }, false],
  [() => ({ retmsg: '忙' }), { retcode: -1, retmsg: '忙' }, false],
  [noAnswer, {}, true],
])(
  'settles, and hides the loading that it was asked to show (%#)',
  async (service, answer, isLogged) => {
    const emit = vi.spyOn(msgBus, 'emit')
    // Registered before the expectations, so the spy is removed even when one of them fails.
    onTestFinished(() => emit.mockRestore())
    host.serve('GetSubjectByID', service)
    const { retcode, retmsg } = await getSubjectByID(
      { subject_id: 's1' },
      { hideCgiLoading: false },
    )
    expect({ retcode, retmsg }).toEqual(answer)
    expect(emit.mock.calls.map(([event]) => event)).toEqual([
      'view.showLoading',
      'view.hideLoading',
    ])
    expect(monitored().includes('service-discussion-request-error')).toBe(isLogged)
  },
)
