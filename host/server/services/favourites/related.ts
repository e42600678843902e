// The indices that belong to somebody's products; the top list for who has none.
import { toFavorItem } from './entries'
import { figuresOf } from './figures'
import type { Lists } from './lists'
import { findProduct } from './products'

const TOP_LIST = '000705 399703 000708 HXTECH 801080 399710 399709 WST100 801780'.split(' ')

/** By a product's name, the closest index first. */
const THEMES: [RegExp, string[]][] = [
  [/科技|半导体/, ['000708', '801750', '801080']],
  [/红利/, ['000707', '801780']],
  [/医药/, ['399710', '801150']],
  [/全球/, ['WST500', 'HXI']],
  [/消费/, ['399709', '801120']],
  [/新能源/, ['399711', '801730', '801880']],
  [/黄金/, ['801050']],
  [/中小盘/, ['000706']],
  [/./, ['000705']],
]

function toEntry(code: string, now: number) {
  const index = findProduct(code)!
  const rates = Object.entries(figuresOf(index, now)).filter(([field]) => field.endsWith('_rate'))
  return {
    index_code: code,
    partner_nickname: index.name,
    product_id: index.spid,
    ...Object.fromEntries(rates),
  }
}

/** Each index once, for the first product that leads to it. */
const findRelations = ({ holdings, funds }: Lists) =>
  [...holdings, ...funds]
    .flatMap((kept) => {
      const [, codes] = THEMES.find(([names]) => names.test(kept.product.name))!
      return codes.map((code, rank) => ({ code, rank, kept }))
    })
    .filter(({ code }, place, all) => all.findIndex((other) => other.code === code) === place)
    .sort((one, other) => one.rank - other.rank)

/** What is followed already isn't suggested. */
export function queryMyRelatedIndex({ offset = 0, limit = 20 }, lists: Lists, now: number) {
  const relations = findRelations(lists)
  const entries = relations.length
    ? relations.map(({ code, kept }) => ({
        ...toEntry(code, now),
        position_type: kept.money ? 1 : 0,
        related_item: toFavorItem(kept.product),
      }))
    : TOP_LIST.map((code) => toEntry(code, now))
  return {
    is_topn: !relations.length,
    related_index: entries
      .filter(({ index_code }) => !lists.indices.some(({ product }) => product.code === index_code))
      .slice(offset, offset + limit),
  }
}
