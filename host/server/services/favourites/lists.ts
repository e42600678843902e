// What each user follows and holds, in their order.
import { amountOf, type User } from '../../../circumstances'
import { FUNDS } from '../funds/funds'
import { chanceOf } from '../market/prices'
import { findProduct, OTHERS, PRODUCTS, type Product } from './products'

/** The keys of the filter. */
const Position = { never: 0, held: 1, planned: 2, sold: 4 }

export interface Kept {
  product: Product
  /** When it was added, by the servers' clock. What was there at the start has no time. */
  addedAt?: number
  /** Of a holding, in cents. */
  money?: number
}

export interface Lists {
  funds: Kept[]
  indices: Kept[]
  holdings: Kept[]
  isSmartSort: boolean
}

/** In the existing user's cents. The last two aren't followed, so there is something to import. */
const HOLDINGS: [{ code: string }, number][] = [
  [FUNDS.technology, 5862140],
  [FUNDS.bond, 7204815],
  [FUNDS.dividend, 3418066],
  [FUNDS.abroad, 2150932],
  [OTHERS.longName, 1276409],
  [OTHERS.gold, 1893257],
  [OTHERS.fundSet, 2540871],
  [FUNDS.monthBond, 1504236],
  [FUNDS.yearBond, 2008743],
]

const UNFOLLOWED = [FUNDS.monthBond, FUNDS.yearBond, FUNDS.secondIssue].map(({ code }) => code)

/** The first screen shows one of every kind. */
const FIRST = [
  FUNDS.technology,
  FUNDS.dividend,
  OTHERS.longName,
  FUNDS.abroad,
  FUNDS.health,
  FUNDS.bond,
  OTHERS.gold,
  OTHERS.fundSet,
].map(({ code }) => code)

const FOLLOWED_INDICES =
  '000701 000705 399703 801080 HXTECH 000707 399710 801780 000708 WST100 801120 399711'.split(' ')

const keep = (code: string): Kept => ({ product: findProduct(code)! })

export function createLists(user: User): Lists {
  if (!amountOf(user, 100)) return { funds: [], indices: [], holdings: [], isSmartSort: false }
  const followed = new Set([...FIRST, ...PRODUCTS.map(({ code }) => code)])
  return {
    funds: [...followed].filter((code) => !UNFOLLOWED.includes(code)).map(keep),
    indices: FOLLOWED_INDICES.map(keep),
    holdings: HOLDINGS.map(([{ code }, cents]) => ({
      ...keep(code),
      money: amountOf(user, cents),
    })),
    isSmartSort: false,
  }
}

/** The dividend fund is bought by a plan. */
export function positionOf({ code }: Product, { holdings }: Lists) {
  if (!holdings.some(({ product }) => product.code === code)) {
    return holdings.length && chanceOf(`sold/${code}`) < 0.2 ? Position.sold : Position.never
  }
  return code === FUNDS.dividend.code ? Position.planned : Position.held
}
