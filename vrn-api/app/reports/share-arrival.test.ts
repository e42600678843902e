/*
 * Checks the report made when somebody opens a shared link: what it contains, and when it is left
 * out. The tests steer it through the page's parameters and a stored login.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { LOGIN_INFO_KEY } from '@/vrn-api/constants/storage-keys'
import { md5Hex } from '@/vrn-api/utils/digest'
import { reportShareArrival } from './share-arrival'

/**
 * The getApp stub reads this when it is called, so each test sets it before reporting.
 */
let query: Record<string, string>

beforeEach(() => {
  host.reset()
  globalThis.getApp = () => ({ getPath: () => '/pages/index/index', getUrlParam: () => query })
  sessionStorageAlias.setItem(LOGIN_INFO_KEY, { vruin: '100200300@pay.yaxle.example.com' })
})

const arrivals = () => host.reports.map(([, fields]) => fields)

it('chains the first sharer, the last one and the one who came, without naming them', async () => {
  query = {
    share_trace_id: 'first|second|third',
    share_target: 'old',
    act_id: '7',
    url: encodeURIComponent('https://www.example.com/h5/v6/pages/fund/index?a=1'),
    other_share_params: encodeURIComponent('{"share_target":"new"}'),
  }
  reportShareArrival()
  // reportShareArrival doesn't hand back a promise, so the test has to poll for the report.
  await vi.waitFor(() => expect(arrivals()).toHaveLength(1))
  const [{ fpath, share_cont }] = arrivals()
  expect(fpath).toBe('/h5/v6/pages/fund/index')
  // The other parameters are spread last, so "new" replaces "old"; act_id gains the prefix share_.
  expect(share_cont).toMatchObject({ share_target: 'new', share_act_id: '7' })
  // The middle part, "second", is dropped. The newcomer appears as the hash of the account before
  // the "@", followed by the time.
  expect(share_cont.share_trace_id).toMatch(
    new RegExp(`^first\\|third\\|${md5Hex('100200300')}_\\d+$`),
  )
})

it('leaves the report to the page that people are passed on to', () => {
  query = { share_trace_id: 'a|b|c', navigate: '1' }
  reportShareArrival()
  expect(host.requests).toEqual([])
})
