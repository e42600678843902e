// Who looks at a page, and when. The preview's panel and address choose it, tests hand it to their
// host, and the host modules and sample services read it.

/**
 * The existing user has holdings; the second one has fewer, with other amounts, and follows other
 * products; the new one has bought nothing yet. For a visitor the host has no login record.
 */
export type User = 'existing' | 'second' | 'new' | 'visitor'

export interface Circumstances {
  user: User
  /** As the servers count: 0 is no member, 3 gold, 4 platinum, 5 diamond, 6 black gold. */
  memberLevel: number
  hasGesturePassword: boolean
  hostVersion: string
  /** A newer version that the app store has. Empty while the app is up to date. */
  newerVersion: string
  /** Where the servers' clock begins, in Beijing time, such as `TRADING_DAY`. Empty for now. */
  time: string
  /** Otherwise the page is opened from another one. */
  isFromTab: boolean
  /** Further fields of the record that the page is started with. */
  startParams: Record<string, unknown>
}

export const USUAL: Circumstances = {
  user: 'existing',
  memberLevel: 3,
  hasGesturePassword: false,
  hostVersion: '3.6.0',
  newerVersion: '',
  time: '',
  isFromTab: false,
  startParams: {},
}

/** A Friday morning with the market open. */
export const TRADING_DAY = '2026-12-25T10:30'

export const USER_IDS = { existing: '100200300', second: '100200417', new: '100200562' }

export const toVruin = (id: string) => `${id}@pay.yaxle.example.com`

const SHARES: Record<User, number> = { existing: 1, second: 0.37, new: 0, visitor: 0 }

/** What a user has where the existing one has so many cents. */
export const amountOf = (user: User, cents: number) => Math.round(cents * SHARES[user])

/** The circumstances with their clock, which runs on from the chosen time. */
export interface Occasion {
  circumstances: Circumstances
  /** The servers' time, in the ms of `Date.now()`. */
  now(): number
}

/** The clock begins at `chosenAt` by the machine's time. */
export function createOccasion(
  chosen: Partial<Circumstances> = {},
  chosenAt = Date.now(),
): Occasion {
  const given = Object.entries(chosen).filter(([, value]) => value !== undefined)
  const circumstances: Circumstances = { ...USUAL, ...Object.fromEntries(given) }
  const { time } = circumstances
  const lead = time ? Date.parse(`${time}+08:00`) - chosenAt : 0
  if (Number.isNaN(lead)) throw new Error(`"${time}" is no time like "${TRADING_DAY}"`)
  return { circumstances, now: () => Date.now() + lead }
}
