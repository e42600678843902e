import { md5, sha1 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'

/** UTF-8 as the servers compute it: the halves of a surrogate pair are encoded each on its own. */
function toBytes(text: string): Uint8Array {
  const bytes: number[] = []
  for (let i = 0; i < text.length; i++) {
    const code = text.charCodeAt(i)
    const last = 0x80 | (code & 0x3f)
    if (code < 0x80) bytes.push(code)
    else if (code < 0x800) bytes.push(0xc0 | (code >> 6), last)
    else bytes.push(0xe0 | (code >> 12), 0x80 | ((code >> 6) & 0x3f), last)
  }
  return Uint8Array.from(bytes)
}

export const md5Hex = (text: string) => bytesToHex(md5(toBytes(text)))

/** Line ends count as LF. */
export const sha1Hex = (text: string) => bytesToHex(sha1(toBytes(text.replace(/\r\n/g, '\n'))))

/** Makes the anti-forgery token of a session key; only its first 24 characters count. */
export function hashSessionKey(key: string): number {
  let hash = 5381
  for (let i = 0; i < Math.min(key.length, 24); i++) hash = (hash * 33 + key.charCodeAt(i)) >>> 0
  return hash & 0x7fffffff
}
