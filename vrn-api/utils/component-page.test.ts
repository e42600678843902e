/*
 * Checks that path, full path and query are each looked up separately, ending in empty values.
 */
import { expect, it } from 'vitest'
import { getComponentPage } from './component-page'

it('asks the scope of a mini program first, then the page record', () => {
  const $page = { route: 'pages/b', fullPath: '/b?c=1', options: { c: '1' } }
  // The scope has only a route here, so the other two fields fall back to the record.
  expect(getComponentPage({ $mp: { page: { route: 'pages/a' } }, $page })).toEqual({
    path: 'pages/a',
    fullPath: '/b?c=1',
    query: { c: '1' },
  })
  expect(getComponentPage({})).toEqual({ path: '', fullPath: '', query: {} })
})
