/*
 * Feeds hooks to `setPageInfo` in various orders and checks what `getPageInfo` then tells of the
 * page. The state is shared by the module, so each test starts from a fresh load of the same page.
 */
import { beforeEach, expect, it } from 'vitest'
import '@/host/test/ios'
import {
  getPageInfo,
  getSceneCurPageShowNum,
  setPageInfo,
  updateCloseReason,
  updateScenePage,
} from './page-info'

beforeEach(() => void setPageInfo({ path: 'pages/a', query: 'id=1', scene: 1001 }, 'load'))

function show(path: string) {
  setPageInfo({ path, query: { id: 2 } }, 'show')
  const { pageScene, needUpdate, fullPath } = getPageInfo()
  return [pageScene, needUpdate, fullPath]
}

it('tells the first show of a page from the later ones, and keeps its query', () => {
  expect(setPageInfo({ path: 'pages/b' })).toBe(false)
  expect(show('pages/a')).toEqual([1, true, '/pages/a?id=1'])
  updateCloseReason('back')
  // The show uses up the close reason, so the next one counts as 2 again; the query `id: 2` is
  // ignored on the same page.
  expect(show('/pages/a')).toEqual([3, false, '/pages/a?id=1'])
  expect(show('/pages/a')).toEqual([2, false, '/pages/a?id=1'])
})

it.each([
  ['hide', 5],
  ['unload', 4],
] as const)('follows to another page after a %s', (hook, pageScene) => {
  setPageInfo({}, hook)
  expect(show('__plugin__/pages1/pages/b')).toEqual([pageScene, true, '/pages/b?id=2'])
})

it('counts shows until the person comes from somewhere else', () => {
  updateScenePage('/pages/a')
  setPageInfo({ path: 'pages/a' }, 'load')
  updateScenePage('/pages/a')
  expect(getSceneCurPageShowNum()).toBe(2)
  // A load with a `scene` empties the counts; the one without it above keeps them.
  setPageInfo({ path: 'pages/a', scene: 1047, query: { scene: 'b%3D2' } }, 'load')
  expect(getSceneCurPageShowNum()).toBe(0)
  expect(getPageInfo()).toMatchObject({ scene: 1047, queryStr: 'b=2' })
})
