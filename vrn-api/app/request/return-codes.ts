import { traits } from '../../common/traits'

/** A code that starts with one of these means that the login has expired. */
const LOGIN_EXPIRED_CODES = [
  61610099, 51000017, 28340012, 51001000, 51055204, 51001001, 51001095, 51001096, 51001097,
  59023602, 616210, 61620300, 61620302, -1218, -1212, -1203, 100001, 100002, 1076599006, 1076599015,
  1076599016, 1057110008, 61621039, 1057110006, 1057110007,
].map(String)

/** Older clients don't know these. */
const LATER_CODES = ['1612773575', '105711003']

export function isReloginRetcode(code: string | number) {
  const codes = [...LOGIN_EXPIRED_CODES, ...(traits.hasOlderRequests ? [] : LATER_CODES)]
  return codes.some((start) => String(code).startsWith(start))
}

/** Servers spell code and message in several ways, and some put them into `data`. Both may be empty. */
export function readReturn(answer: any): { retcode: string | number; retmsg: string } {
  const { retcode, ret, retmsg, msg, data } = answer ?? {}
  return {
    retcode: retcode || ret || data?.retcode || data?.ret || '',
    retmsg: retmsg || msg || data?.msg || data?.retmsg || '',
  }
}

export const isFailure = (retcode: string | number) => Boolean(retcode) && retcode !== '0'
