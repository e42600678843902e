/*
 * Checks which origin a start record leads to and how the query and the route of the page on top
 * are read.
 */
import { afterEach, expect, it, vi } from 'vitest'
import '@/host/test/ios'
import { getOrigin } from './environment'
import { getPathName, getUrlParams } from './pages'
import { sessionStorageAlias } from './session-storage'

afterEach(() => vi.unstubAllGlobals())

it.each([
  ['1', 'https://www.bravik.example.com'],
  ['2', 'https://www.zuzararer.example.com'],
  [2, 'https://www.zuzararer.example.com'],
  ['constructor', 'https://www.kelmorawm.example.com'],
  ['7', 'https://www.kelmorawm.example.com'],
  [undefined, 'https://www.kelmorawm.example.com'],
])('a page that is started for site %s stands on %s', (domain_type, origin) => {
  // The lookup goes by text, so 2 and '2' name the same site, while 'constructor', '7' and
  // undefined match none.
  sessionStorageAlias.setItem('DravoInitParams', { domain_type })
  expect(getOrigin()).toBe(origin)
})

it('reads the query of an address, or else of the page on top', () => {
  const top = { route: 'pages/index/newUserIndex', $page: { options: { c: '3' } } }
  vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/a' }, top])
  // The empty first address yields to the second, and only the first equals sign splits a pair.
  expect(getUrlParams('', '/a?a=1&b=%20&t=YQ==')).toEqual({ a: '1', b: '%20', t: 'YQ==' })
  // Without a question mark the whole address is cut away.
  expect(getUrlParams('/a=1')).toEqual({})
  expect(getUrlParams()).toEqual({ c: '3' })
  expect(getPathName()).toBe('pages/index/newuserindex')
})
