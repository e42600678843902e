import { beforeEach, expect, it, vi } from 'vitest'
import { parseJSON, safeStringify } from './json'

beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}))

it.each([
  ['{"a":1}', { a: 1 }],
  [String.raw`{"a":"1\t2\\t3"}`, { a: '123' }],
  [
    `{a: 'it\\'s', "b": [1.5, -2e3, true, null,], $c: {},}`,
    { a: "it's", b: [1.5, -2000, true, null], $c: {} },
  ],
  [String.raw`{'a': '\x41\u0042\n'}`, { a: 'AB\n' }],
  [String.raw`{\x22a\x22:\x22b\x22}`, { a: 'b' }],
  [String.raw`{\"a\":\"b\"}`, { a: 'b' }],
  [String.raw`{"a":"say \\"hi\\" now"}`, { a: 'say “hi“ now' }],
  ['\ufeff{"a":"one\ntwo\r\nthree"}', { a: 'one two three' }],
  ['{“a“:1}', { a: 1 }],
  ['word', 'word'],
  ['12 34', '12 34'],
  ['“你好” again', '“你好” again'],
  [12, 12],
  ['', ''],
])('reads %j', (text, expected) => {
  expect(parseJSON(text)).toEqual(expected)
})

it.each([
  '{a: alert(1)}',
  '[1 + 1]',
  '{a: b}',
  '{a: 1',
  '{a: 1} {b: 2}',
  '{get a() {}}',
  '{a: `b`}',
])('never runs %j', (text) => {
  expect(parseJSON(text)).toBe(text)
})

it('keeps a foreign prototype out', () => {
  const record = parseJSON('{__proto__: {admin: true}}')
  expect(record.admin).toBeUndefined()
})

it('writes what it can', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const loop: Record<string, unknown> = {}
  loop.self = loop
  expect(safeStringify(loop)).toBe('')
  expect(warn).toHaveBeenCalledOnce()
  expect(safeStringify({ a: 1 })).toBe('{"a":1}')
})
