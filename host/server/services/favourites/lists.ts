// What each user follows and holds, in their order.
import type { User } from '../../../circumstances'
import { FUNDS } from '../funds/funds'
import { chanceOf } from '../market/prices'
import { holdingsOf } from './holdings'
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

/** The second user's, who likes it calm. */
const CALM = [
  FUNDS.fof,
  OTHERS.insurance,
  FUNDS.bond,
  OTHERS.bank,
  FUNDS.shortBond,
  OTHERS.advised,
].map(({ code }) => code)
const CALM_INDICES = '000706 399709 HXI 801150 000707 WST500'.split(' ')

const keep = (code: string): Kept => ({ product: findProduct(code)! })

export function createLists(user: User): Lists {
  const holdings = holdingsOf(user)
  if (!holdings.length) return { funds: [], indices: [], holdings, isSmartSort: false }
  if (user === 'second') {
    return { funds: CALM.map(keep), indices: CALM_INDICES.map(keep), holdings, isSmartSort: false }
  }
  const followed = new Set([...FIRST, ...PRODUCTS.map(({ code }) => code)])
  return {
    funds: [...followed].filter((code) => !UNFOLLOWED.includes(code)).map(keep),
    indices: FOLLOWED_INDICES.map(keep),
    holdings,
    isSmartSort: false,
  }
}

/** The first bond fund is bought by a plan. */
export function positionOf({ code }: Product, { holdings }: Lists) {
  if (!holdings.some(({ product }) => product.code === code)) {
    return holdings.length && chanceOf(`sold/${code}`) < 0.2 ? Position.sold : Position.never
  }
  return code === FUNDS.bond.code ? Position.planned : Position.held
}
