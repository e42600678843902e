// What both toolboxes do as people come and go, and as servers fail.
import { beforeEach, describe, expect, it } from 'vitest'
import type { Service } from '@/host/server/service'
import { chooseBuiltPage } from '@/tools/checks/fixtures/built-page'
import {
  BANNER,
  calls,
  CATALOGUE,
  catalogueOf,
  choosePage,
  comeBack,
  fail,
  hold,
  host,
  page,
  pass,
  sent,
  serve,
  slides,
  visit,
} from '@/tools/checks/fixtures/toolbox'

/**
 * Awaited here because describe.each needs both choosers while the tests are being collected.
 */
const chooseVazMain = await chooseBuiltPage('VazMain')
const chooseVaz = () => choosePage(() => import('@/pages/vaz/main'))

const sessionKey = () => JSON.parse(host.store.get('vrn_login_info') as string).vrskey as string
const cookies = () => host.requests.map(({ headers }) => headers.cookie ?? '')
const keptCatalogue = () => String(host.store.get('key_of_data_cache') ?? '')
const countCalls = () => [CATALOGUE, BANNER].map((method) => sent(method).length)

describe.each([
  ['vaz', chooseVaz],
  ['VazMain', chooseVazMain],
])('%s', (_, choose) => {
  beforeEach(choose)

  it.each(['second', 'visitor'] as const)(
    'is that of the %s user from the next show on',
    async (user) => {
      // Replaced in prepare during the visit; the empty function only fills the place until then.
      let release = async () => {}
      await visit({
        prepare() {
          serve(CATALOGUE, catalogueOf(page('旧')))
          release = hold(CATALOGUE)
        },
      })
      await pass(5000)
      // The key and the count are read before the user changes: one recognises the former session,
      // the other cuts off the earlier requests.
      const former = sessionKey()
      const before = host.requests.length
      serve(CATALOGUE, catalogueOf(page('新')))
      host.choose({ user })
      await comeBack()
      await pass(5000)
      // The first user's catalogue is let go only now, after the next user's show, so a late
      // answer must not end up in the store.
      await release()

      const isVisitor = user === 'visitor'
      const later = cookies().slice(before)
      expect(later.filter((cookie) => cookie.includes(former))).toEqual([])
      // The second user must send a session key, a visitor none; likewise the new catalogue is
      // kept for the one and not for the other.
      expect(later.some((cookie) => cookie.includes('vrskey='))).toBe(!isVisitor)
      expect([keptCatalogue().includes('新'), keptCatalogue().includes('旧')]).toEqual([
        !isVisitor,
        false,
      ])
    },
  )

  it('asks once for a login that the person declines, and once more after the next show', async () => {
    await visit({
      prepare() {
        for (const method of [CATALOGUE, BANNER]) serve(method, () => ({ retcode: '100001' }))
        host.answer('yg.login', { retcode: -1, retmsg: 'cancelled' })
      },
    })
    // Two minutes leave room for repeated attempts, so a single call shows that the refusal holds
    // until the next show.
    await pass(120_000)
    expect(calls('yg.login')).toHaveLength(1)
    await comeBack()
    await pass(120_000)
    expect(calls('yg.login')).toHaveLength(2)
  })

  it('asks for tools and banner at each show until they have come', async () => {
    const methods = [CATALOGUE, BANNER]
    let samples: Service[] = []
    // What serve returns is kept, so that the working services can be put back after the failures.
    await visit({ prepare: () => (samples = methods.map((method) => serve(method, fail))) })
    await pass(5000)
    await comeBack()
    expect([keptCatalogue(), slides(), countCalls()]).toEqual(['', [], [2, 2]])
    methods.forEach((method, index) => serve(method, samples[index]))
    await comeBack()
    // The third show gets both answers and the fourth asks for nothing more, so each count stops
    // at 3.
    await comeBack()
    expect([keptCatalogue(), slides().length, countCalls()]).toEqual([
      expect.stringContaining('算一算'),
      3,
      [3, 3],
    ])
  })
})
