/*
 * Checks the text helpers on small literals, a long input under a time limit and an input that
 * throws.
 */
import { expect, it, vi } from 'vitest'
import { byteLength, pickChar, setFlagChar, stripRichTags } from './text'

// A string pattern replaces one match only, so the second <br/> stays.
it.each([
  ['<span class="x">b</span><br/>c<br/>d', 'b\r\nc<br/>d'],
  ['<span><em>1</em>2</span><i>3</i><img src="a">', '123<img src="a">'],
  ['plain', 'plain'],
])('turns the rich text %j into %j', (text, expected) => {
  expect(stripRichTags(text)).toBe(expected)
})

it('is done soon with a long text of tags that never end', () => {
  const text = '<i '.repeat(100_000)
  const begin = performance.now()
  expect(stripRichTags(text)).toBe(text)
  // Looking for the end of each up to the end of the text takes many seconds.
  expect(performance.now() - begin).toBeLessThan(1000)
})

it('answers nothing for a text that is none', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  // undefined has no replace method, so the call throws inside the try and ends in the logged,
  // empty answer.
  expect(stripRichTags(undefined as never)).toBe('')
  expect(error).toHaveBeenCalledOnce()
})

it('counts wide characters twice', () => {
  expect(byteLength('a中')).toBe(3)
  expect(byteLength(null)).toBe(0)
})

it('reads and sets single characters', () => {
  // Place 4 from the end of 'abc' is charAt(-1), which gives '' as well.
  expect([pickChar('abc', 1), pickChar('abc', 1, false), pickChar('abc', 4)]).toEqual([
    'c',
    'a',
    '',
  ])
  expect([pickChar('abc', 0), pickChar('abc', 0, false)]).toEqual(['', ''])
  // '1' is padded to '0001' first, and place 1 from the end is index 3.
  expect(setFlagChar('1', 1, '0', 4)).toBe('0000')
  expect(setFlagChar('1', 2, '1')).toBe('11'.padStart(64, '0'))
  expect(setFlagChar('1', 5, '1', 4)).toBe('')
})
