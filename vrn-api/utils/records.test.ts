/*
 * Shows how the record helpers treat missing, null and empty values, and when they copy.
 */
import { expect, it } from 'vitest'
import {
  compactObject,
  deepMerge,
  findLastIndex,
  getByPath,
  pruneObject,
  setByPath,
} from './records'

// The fallback 5 replaces only undefined: null at 'a' is an answer, and '' has no keys, so it
// returns undefined before the fallback counts.
it.each([
  [{ a: { b: 0 } }, 'a.b', 0],
  [{ a: null }, 'a.b', 5],
  [{ a: null }, 'a', null],
  [{ list: [{ name: 'x' }] }, 'list[0].name', 'x'],
  [{ 'a.b': 1 }, ['a.b'], 1],
  [{ a: 1 }, '', undefined],
])('finds in %j at %j', (record, path, expected) => {
  expect(getByPath(record, path, 5)).toBe(expected)
})

it('sets a value at a path and leaves out empty ones', () => {
  const record = { a: { b: 1 } }
  setByPath(record, 'a.c[0]', 2)
  // 0 is falsy, so the call returns early and b stays 1.
  setByPath(record, 'a.b', 0)
  expect(record).toEqual({ a: { b: 1, c: { 0: 2 } } })
})

it('merges records, joins lists and leaves both sides alone', () => {
  const target = { l: [1], r: { a: 1, b: 1 }, x: 1 }
  const merged = deepMerge(target, { l: [2], r: { b: 2 }, x: { y: 1 } })
  expect(merged).toEqual({ l: [1, 2], r: { a: 1, b: 2 }, x: { y: 1 } })
  expect(target).toEqual({ l: [1], r: { a: 1, b: 1 }, x: 1 })
  // When either side is no record, the source itself comes back, not a copy.
  expect(deepMerge(1, target)).toBe(target)
})

it('drops what is missing, and empty values when pruning', () => {
  const record = { a: '', b: null, c: { d: null }, e: {}, f: [null] }
  expect(compactObject(record)).toEqual({ a: '', c: {}, e: {}, f: [null] })
  expect(compactObject(record, { filter: (_, key) => key === 'a' })).toEqual({ a: '' })
  expect(pruneObject(record)).toEqual({ c: {}, e: {}, f: [null] })
  // The filter sees c while it still holds d, so c stays although it ends up empty; e was empty
  // already and goes.
  expect(pruneObject(record, true)).toEqual({ c: {}, f: [null] })
})

it('searches a list from its end', () => {
  const isOdd = (value: number) => value % 2
  expect([[1, 2, 3, 4], [2], null].map((list) => findLastIndex(list, isOdd))).toEqual([2, -1, -1])
})
