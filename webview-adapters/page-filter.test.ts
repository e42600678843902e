/*
 * Checks `admits` in its three modes. `other` has "home" only in its query, so `/pages/home`
 * doesn't match it; an empty list admits nothing as a whitelist and everything as a blacklist.
 */
import { expect, test } from 'vitest'
import { admits, type PageFilter } from './page-filter'

const home = 'https://h5.example/pages/home'
const other = 'https://h5.example/pages/other?from=home'

test.each<[PageFilter['mode'], string[], string, boolean]>([
  ['whitelist', ['/pages/home'], home, true],
  ['whitelist', ['/pages/home'], other, false],
  ['whitelist', [], home, false],
  ['blacklist', ['/pages/home'], home, false],
  ['blacklist', ['/pages/home'], other, true],
  ['blacklist', [], home, true],
  ['disabled', ['/pages/home'], other, true],
])('%s of %j, on %s: %s', (mode, urls, url, admitted) => {
  expect(admits({ mode, urls }, url)).toBe(admitted)
})
