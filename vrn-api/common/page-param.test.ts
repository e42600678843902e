/*
 * Checks the order in which the three sources of a page parameter are searched.
 */
import { expect, it, vi } from 'vitest'
import '@/host/test/ios'
import { INIT_PARAMS_KEY } from '../constants/storage-keys'
import { getPageParam } from './page-param'
import { sessionStorageAlias } from './session-storage'

it("looks in the start record, then in its link, then in the page's query", () => {
  sessionStorageAlias.setItem(INIT_PARAMS_KEY, { a: 0, url: 'vrn://dravo?a=link&b=1%7C2&url=c' })
  vi.stubGlobal('getApp', () => ({ getUrlParam: () => ({ a: 'page', b: 'page', c: 'page' }) }))
  // The 0 is turned into text before it is tested, so it counts. The record's own url is taken as
  // the link, so 'url' finds the c in its query.
  expect(['a', 'b', 'c', 'd', 'url'].map(getPageParam)).toEqual(['0', '1%7C2', 'page', '', 'c'])
})
