/*
 * Sends real requests through the simulated host and checks the `bi_stat` that trades and plans
 * carry, built from the visit, placement and channel set up beforehand.
 */
import { beforeAll, expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { vrnSession } from '@/vrn-api/common/vrn-session'
import { INIT_PARAMS_KEY } from '@/vrn-api/constants/storage-keys'
import { request } from '../request'
import { startPageView } from './user-path'

const GATEWAY = '/fbp/fund/v1/rivo.com.kelmora.quarn'

beforeAll(() => {
  const start = { vrnsessionkey: 'visit', stat_data: 'O1234567890123456789' }
  sessionStorageAlias.setItem(INIT_PARAMS_KEY, start)
  // The channel is longer than allowed on purpose: 40 characters go in and 32 come out.
  vrnSession.update({ tgData: { tg_id: 'A' }, vrnfrom: 'x'.repeat(40) })
  startPageView()
})

// The query is cut off before the last path segment is taken, so the slash in 'a/b' does no harm.
// The last address ends in list.cgi and gets no `bi_stat`.
it.each([
  ['/app/ygh5_fund_buy.cgi?from=a/b', `visit|10002.10001|A|${'x'.repeat(32)}`],
  [
    `${GATEWAY}.fuaplplat.plbuy.ao.facade.FuaplplatPlbuyAoService.CreatePlan`,
    `2023[visit|${'x'.repeat(32)}|O1234567890123456||]`,
  ],
  ['/app/ygh5_fund_buy.cgi/list.cgi', undefined],
])('a call of %s says what led to it', async (url, biStat) => {
  await request(url, {}, { method: 'post' })
  const { body } = host.requests.at(-1)!
  // Bodies are either JSON or form fields, depending on the address.
  const fields = body.startsWith('{')
    ? JSON.parse(body)
    : Object.fromEntries(new URLSearchParams(body))
  expect(fields.bi_stat).toBe(biStat)
})
