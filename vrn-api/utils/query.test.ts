/*
 * Covers reading queries raw, decoding them for markup and writing them back, with broken escapes
 * in each way of reading.
 */
import { expect, it } from 'vitest'
import {
  buildQueryString,
  decodeFully,
  encodeQueryValues,
  parseQuery,
  parseQueryString,
} from './query'

it.each([
  ['a=1&b=x=y&=2&c&d=', { a: '1', b: 'x=y', d: '' }],
  [`a=1&scene=${encodeURIComponent('b=2&c=3')}`, { a: '1', b: '2', c: '3' }],
  ['scene=1047', { scene: '1047' }],
  ['scene=%&a=%20', { scene: '%', a: '%20' }],
  [undefined, {}],
  [null, {}],
  [
    { a: 1, scene: 'b%3D2' },
    { a: 1, b: '2' },
  ],
])('reads the query %j', (query, expected) => {
  expect(parseQueryString(query)).toEqual(expected)
})

it('decodes a query for markup as far as asked', () => {
  // `%253C` takes two rounds to become `<`. Removing the inner "javascript" joins the outer parts
  // into another one, so removal repeats. The lone `%` can't be decoded, and `c` is dropped.
  const query = 'a=%253Cb%253E&b=javajavascriptscript:%22x%22&c=%'
  expect(parseQuery(query, true)).toEqual({ a: '&lt;b&gt;', b: ':&quot;x&quot;' })
  expect(parseQuery('a=%3C%22', false)).toEqual({ a: '&lt;"' })
  expect(parseQuery('a=%3C', false, true)).toEqual({ a: '%3C' })
  expect(() => decodeFully('100%')).toThrow()
})

it('writes queries', () => {
  expect(buildQueryString({ a: 1, b: 'x y' })).toBe('a=1&b=x y')
  const query = { a: 'x y', b: null, c: undefined, scene: 'd=1' }
  // Null drops an entry, while undefined keeps it with an empty value.
  expect(encodeQueryValues(query)).toEqual({ a: 'x%20y', c: '', scene: 'd%3D1' })
  expect(encodeQueryValues('a=/x y', encodeURI)).toEqual({ a: '/x%20y' })
})
