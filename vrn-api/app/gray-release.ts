import { watch } from 'vue'
import { getCookie } from '../common/login-info'
import { pageLife } from '../common/page-life'
import { ACCOUNT_SUFFIXES, GRAY_GROUP } from '../constants/settings'
import { removeResponseCache, request } from './request'

const GRAY_FILE = '/resources/vtools/gray_test_config_utf8.js'
const HALF_AN_HOUR = 1800000

/** Who sees a business feature before everybody else does. Operators edit these. */
interface GrayEntry {
  white_list_business_type: string
  /** 1: everybody who is logged in. */
  is_all?: number | string
  /** Accounts without their suffix. */
  white_list?: string[] | string
  /** "1": the built-in group, too. */
  is_group?: string
  /** The last characters of accounts that see it. */
  shouldcatchE?: string | string[]
  /** Narrows that down by the last but one. */
  shouldcatch2E?: string | string[]
}

export const getUin = () => getCookie('vruin')

const withoutSuffix = (account: string) => account.replace(ACCOUNT_SUFFIXES.messenger, '')

/** The last two characters before the "@", the very last first. */
function tailOf(account: string): (string | undefined)[] {
  const end = account.indexOf('@')
  return [account[end - 1], account[end - 2]]
}

/** The file is written by hand: a row of digits may lack its quotes, alone or in a list. */
const isIn = (all: unknown, one?: string) =>
  Boolean(one && (Array.isArray(all) ? all.map(String) : String(all ?? '')).includes(one))

export function matchGrayEntry(entries: GrayEntry[], type: string, accountId?: string): boolean {
  const account = accountId || getUin()
  const entry = entries.find(({ white_list_business_type }) => white_list_business_type === type)
  if (!entry || !account) return false
  const id = withoutSuffix(account)
  const [last, lastButOne] = tailOf(account)
  const { is_all, white_list, is_group, shouldcatchE, shouldcatch2E } = entry
  return (
    Number(is_all) === 1 ||
    isIn(white_list, id) ||
    (is_group === '1' && GRAY_GROUP.includes(id)) ||
    (isIn(shouldcatchE, last) && (!shouldcatch2E || isIn(shouldcatch2E, lastButOne)))
  )
}

async function loadEntries(useCache: boolean): Promise<GrayEntry[]> {
  const options = { cache: useCache, cacheTime: HALF_AN_HOUR, forceCache: useCache }
  const entries = await request(GRAY_FILE, {}, options)
  if (Array.isArray(entries)) return entries.filter(Boolean)
  // Else a page of errors would stand for the file for half an hour.
  removeResponseCache(GRAY_FILE)
  throw new Error(`${GRAY_FILE} is no list`)
}

/** The file is read once, until the page begins anew. */
let known: Promise<GrayEntry[]> | undefined
watch(pageLife, () => (known = undefined), { flush: 'sync' })

/** True when the user is among the first to see a business feature. */
export async function isGray(type: string, accountId?: string, useCache = true) {
  if (!type) return false
  known ??= loadEntries(useCache).catch(() => {
    // Asked again next time.
    known = undefined
    return []
  })
  return matchGrayEntry(await known, type, accountId)
}

/** The same for several features; false when none is asked for. */
export async function isGrayBatch(types: string[], accountId?: string, useCache = true) {
  if (!types?.length) return false
  const entries = await loadEntries(useCache).catch(() => [])
  return Object.fromEntries(types.map((type) => [type, matchGrayEntry(entries, type, accountId)]))
}

// Without the file, by the account alone:

export const isInGrayGroup = () => GRAY_GROUP.includes(withoutSuffix(getUin()))

/** True when the account's last character before the "@" is one of these. */
export const isUinTailIn = (characters: string) => isIn(characters, tailOf(getUin())[0])

/** Here accounts keep their suffix. */
export const isUinInList = (accounts: readonly string[]) => accounts.includes(getUin())
