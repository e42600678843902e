/*
 * Compares both digests with those of Node's crypto module, and pins the session key hash to known
 * numbers.
 */
import { createHash } from 'node:crypto'
import { expect, it } from 'vitest'
import { hashSessionKey, md5Hex, sha1Hex } from './digest'

const digest = (algorithm: string, data: string | Buffer) =>
  createHash(algorithm).update(data).digest('hex')

it.each(['', 'abc', 'a'.repeat(200), 'é中文 &='])('digests %j as OpenSSL does', (text) => {
  expect(md5Hex(text)).toBe(digest('md5', text))
  expect(sha1Hex(text)).toBe(digest('sha1', text))
})

it('takes line ends as LF and surrogate halves apart in SHA-1', () => {
  expect(sha1Hex('a\r\nb\rc')).toBe(digest('sha1', 'a\nb\rc'))
  // The two halves, D83D and DE00, take three bytes each, where standard UTF-8 would write four
  // for the pair.
  expect(sha1Hex('😀')).toBe(digest('sha1', Buffer.from('eda0bdedb880', 'hex')))
})

// "-rest" begins at the 25th character, so it must not change the hash.
it.each([
  ['', 5381],
  ['abc', 193485963],
  ['0123456789abcdefghijklmn-rest', hashSessionKey('0123456789abcdefghijklmn')],
])('hashes the session key %j', (key, expected) => {
  expect(hashSessionKey(key)).toBe(expected)
})
