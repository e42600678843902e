/*
 * Checks which bundle `findBundle` gives for app links and web addresses.
 */
import { expect, it } from 'vitest'
import { findBundle } from './routes'

// A page name without a bundle gives undefined, not a default.
it.each([
  ['vrn://dravo?business=VazMain&vendor=a', 'VazMain'],
  ['vrn://zentra?pageName=VazMain', 'vaz'],
  ['vrn://zentra?pageName=other', undefined],
  ['https://www.kelmorawm.example.com/h5/v6/pages/vaz/main/index?a=1', 'vaz'],
  ['https://www.kelmorawm.example.com/h5/v6/pages/entry/my-chosen/main/index', 'chosen'],
])('%s opens %s', (address, bundle) => expect(findBundle(address)).toBe(bundle))
