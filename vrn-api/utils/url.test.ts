/*
 * Checks how page paths are completed and how addresses are parted and joined.
 */
import { expect, it, vi } from 'vitest'
import { normalizePagePath, parseInfoToUrl, parseUrlPath } from './url'

// A scheme counts only with '://' behind it, so 'httpfoo' is a page path.
it.each([
  ['pages/x', '/pages/x'],
  ['/pages/x', '/pages/x'],
  ['HTTPS://a.example.com', 'HTTPS://a.example.com'],
  ['vrn://main', 'vrn://main'],
  ['mimarket://details', 'mimarket://details'],
  ['httpfoo', '/httpfoo'],
  ['', ''],
])('completes the page path %j to %j', (path, expected) => {
  expect(normalizePagePath(path)).toBe(expected)
})

it('parts a URL at its first question mark', () => {
  expect(parseUrlPath('pages/x?a=1?b')).toEqual({ path: '/pages/x', search: { a: '1?b' } })
})

// Without isOverwrite the path's own a=1 beats the query's a: 2, and only b is added.
it.each([
  [{ path: ' /p?a=1 ', query: { a: 2, b: 3 } }, '/p?a=1&b=3'],
  [{ path: 'p?a=1', query: 'a=2', isOverwrite: true }, '/p?a=2'],
  [{ path: '/p', query: {} }, '/p'],
  [{ path: '' }, ''],
])('joins %j to %j', (info, expected) => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(parseInfoToUrl(info)).toBe(expected)
  // The one row that expects '' is the one that warns.
  expect(warn).toHaveBeenCalledTimes(expected ? 0 : 1)
  warn.mockRestore()
})
