/*
 * Feeds the lenient reader with texts that JSON refuses: what can be repaired comes out as a
 * value, anything else comes back unchanged. The plain reader must repair nothing, and the writer
 * must survive a loop. The log is muted because each failed repair writes to it.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { parseJSON, readPlainJSON, safeStringify } from './json'

beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}))

// The first text with tabs is valid JSON, so only the real tab leaves its value and `\\t` stays a
// backslash and a t. The bare name in the next one leads to the repairs, which drop both
// spellings.
it.each([
  ['{"a":1}', { a: 1 }],
  [String.raw`{"a":"1\t2\\t3"}`, { a: String.raw`12\t3` }],
  [String.raw`{a:"1\t2\\t3\\\t","b":1}`, { a: '123\\', b: 1 }],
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

// `alert(1)` is a single token that is neither a known word nor a number, so reading throws in
// each repair and the text is returned.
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

it.each(["\\'", '\\"', '\\x22', '\\', '[', '<i ', '[1,'])(
  'is done soon with a long text made of %j',
  (piece) => {
    const long = piece.repeat(50_000 / piece.length)
    const begin = performance.now()
    // Deep nesting may also exhaust the stack; that error is caught like a syntax error.
    for (const text of [long, `['${long}`, `{"a":"${long}`]) expect(parseJSON(text)).toBe(text)
    // Going back over the text from each of its quotes takes many seconds.
    expect(performance.now() - begin).toBeLessThan(1000)
  },
)

it.each([
  ['[1]', [1]],
  ["['a']", "['a']"],
  [String.raw`\x22a\tb`, String.raw`\x22a\tb`],
  ['', ''],
  [undefined, undefined],
])('repairs nothing that people write, such as %j', (text, expected) => {
  expect(readPlainJSON(text)).toEqual(expected)
})

it('keeps a foreign prototype out', () => {
  // `Object.fromEntries` defines `__proto__` as an ordinary own entry, so nothing is inherited
  // from it.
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
