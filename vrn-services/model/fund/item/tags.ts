// The small marks beside a product's name.
import { isTestEnv } from '@/vrn-api/app/domains'
import { fromTenThousandths } from '@/vrn-api/utils/amounts'
import { unescapeEntities } from '@/vrn-api/utils/text'
import { parseLabelInfo, type Label } from '../labels'
import type { LinkedItem } from '../links'
import { getItemRiskText, getRiskText, type RiskedItem } from '../texts'
import { getCombination } from './links'

type Figure = string | number | null

interface Tag {
  text: string
  /** Empty for a plain one. */
  theme: '' | 'orange' | 'red' | 'block-list-tag-img'
}

export interface TaggedItem extends RiskedItem, Pick<LinkedItem, 'union_id' | 'fofId' | 'is_plus'> {
  ui_type?: Figure
  ui_type_name?: string
  fund_brief_name?: string
  buy_exflag?: Figure
  is_app_only?: Figure
  show_act_icon?: unknown
  /** Lists with "|" between their entries. */
  mark_tags?: string
  comm_attr?: string
  comm_tags?: string
  fund_all_tags?: string
  /** JSON text, or what has been read of it. */
  label_info?: string | Label[]
  day1_profit_rate?: Figure
}

/**
 * Anything but text gives an empty list, and empty entries are dropped: "a||b|" becomes a and b.
 */
export const splitList = (text?: unknown, separator = '|') =>
  typeof text === 'string' ? text.split(separator).filter(Boolean) : []

/** What people read of a text that may hold markup. What is no text says nothing. */
export const toPlainText = (markup: unknown) =>
  ['string', 'number'].includes(typeof markup)
    ? unescapeEntities(String(markup).replace(/<\/?[a-z][^<>]*>/gi, ''))
    : ''

/**
 * A missing or unreadable value turns into NaN, which bitwise operators treat as 0, so it has no
 * flags set.
 */
const hasFlag = (flags: Figure | undefined, flag: number) => (Number(flags) & flag) !== 0

const plain = (text: string): Tag => ({ text, theme: '' })
const orange = (text: string): Tag => ({ text, theme: 'orange' })

const NET_VALUE = '净值型'
const FOR_NEW_USERS = 1 << 20

/**
 * Markup goes before the comparison, and case and outer spaces don't matter for the two special
 * names, so " hot " also becomes 热门. Other texts keep their spelling.
 */
function toTag(written: string): Tag {
  const text = toPlainText(written)
  const name = text.trim().toUpperCase()
  if (name === 'HOT' || name === '热门') return orange('热门')
  if (name === 'NEW' || name === '新品首发') return { text: 'NEW', theme: 'red' }
  return text === NET_VALUE ? plain(text) : orange(text)
}

const Business = { Levels: 1, Wages: 2, Invited: 3 }
const State = { Live: 2, Closed: 3 }

/** Whom a product is kept for. Each entry is business, lowest and highest level, state, platforms. */
function getGroups(comm_attr?: string) {
  // Returning an empty array drops an entry altogether, while an entry of an unknown business
  // stays in the result without tags.
  return splitList(comm_attr).flatMap((entry): { business: number; tags: Tag[] }[] => {
    const [business, lowest, highest, state, platforms = ''] = entry.split(',')
    // The test environment also shows entries that are not live yet, as long as they aren't
    // closed.
    const isLive = Number(state) === State.Live || (isTestEnv && Number(state) !== State.Closed)
    if (!isLive || !platforms.startsWith('1')) return []
    // The count runs down from the highest level. An entry "1,2,4,2,1" has from 4 and to 2, which
    // gives V4, V3 and V2. A level that is missing or 0 falls back to 4 for the highest and 1 for
    // the lowest, and a lowest above the highest yields no levels.
    const [from, to] = [Number(highest) || 4, Number(lowest) || 1]
    const levels = Array.from({ length: Math.max(0, from - to + 1) }, (_, index) => from - index)
    const tags: Record<number, Tag[] | undefined> = {
      [Business.Levels]: levels.map((level) => ({
        text: `V${level}`,
        theme: 'block-list-tag-img',
      })),
      [Business.Wages]: [orange('工资理财专享')],
      [Business.Invited]: [orange('特邀用户专享')],
    }
    return [{ business: Number(business), tags: tags[Number(business)] ?? [] }]
  })
}

/** How many of the tags fit into a line of a list. */
function countFitting(item: TaggedItem, tags: Tag[]) {
  // Counts the characters of the first tags, or 0 if there are fewer than asked for, so that a
  // short list never exceeds a limit below.
  const length = (count: number) =>
    tags.length < count ? 0 : tags.slice(0, count).reduce((sum, { text }) => sum + text.length, 0)
  const hasLongName = (item.fund_brief_name ?? '').length > 9
  // The stricter cases come first, since each return ends the search. An item with an icon keeps
  // one tag if it is a combination by union_id or its first two tags pass 10 characters.
  if (item.show_act_icon && (item.union_id || length(2) > 10)) return 1
  if (hasLongName && length(2) > 11) return 1
  // Three tags of 5 characters each make 15, which is over the limit, so two remain.
  return length(3) > 14 ? 2 : 3
}

export function buildMarkTags(item: TaggedItem) {
  const marks = splitList(item.mark_tags)
  const labels = parseLabelInfo(item.label_info, { hasCurlyQuotes: true })
  // An item for the app alone gets one tag saying so in place of its groups, and therefore never
  // counts as a VIP product here.
  const groups = Number(item.is_app_only) === 1 ? [] : getGroups(item.comm_attr)
  // The order is a ranking: listTags takes its few from the front, so whatever stands later is the
  // first to be cut.
  const tags = [
    ...(hasFlag(item.buy_exflag, FOR_NEW_USERS) ? [plain('新用户优先买')] : []),
    ...(item.is_plus ? [plain('Halvek')] : []),
    ...(getCombination(item) ? [plain('组合')] : []),
    ...marks.filter((mark) => mark !== NET_VALUE).map(toTag),
    ...labels.flatMap(({ label_value_show }) =>
      label_value_show ? [toTag(label_value_show)] : [],
    ),
    ...(Number(item.is_app_only) === 1 ? [orange('APP专享')] : []),
    ...groups.flatMap((group) => group.tags),
  ]
  // The net value mark is kept out of the marks in tags and handed over separately. The VIP flag
  // depends on a live entry for levels, even if its range turns out empty.
  return {
    tags,
    netTag: marks.filter((mark) => mark === NET_VALUE).map(plain),
    listTags: tags.slice(0, countFitting(item, tags)),
    isVipProdcut: groups.some(({ business }) => business === Business.Levels),
  }
}

interface PersonTag {
  tag: string
  simpleName: string
  className: string
  link?: string
  tagDataStat?: string
}

/** What somebody has done with a product, by the bits of `fund_position_status`. */
export function getPersonTags(item: {
  fund_position_status?: Figure
  assetDomainUrl?: string
}): PersonTag[] {
  const link = item.assetDomainUrl
  // The position in this array is the bit number, so entries must not be reordered and new ones
  // belong at the end. A status of 5 has bits 0 and 2 set and gives 持有中 and 买过.
  const tags = [
    { tag: '持有中', simpleName: 'cyz', link },
    { tag: '定投中', simpleName: 'dt', link, tagDataStat: 'wjlc.index.item_top_scheduling' },
    { tag: '买过', simpleName: 'mg' },
    { tag: '已自选', simpleName: 'zx' },
  ]
  return tags
    .filter((_, bit) => hasFlag(item.fund_position_status, 1 << bit))
    .map((tag) => ({ ...tag, className: 'tag-status' }))
}

const UNIT_YIELD_TYPES = ['13', '14', '15']
const UNIT_VALUE_TYPES = ['31', '32', '34']

export function getCommonTags(item: TaggedItem): string[] {
  // Tags that come ready made replace the computed ones entirely.
  if (item.comm_tags) return splitList(item.comm_tags)
  const type = String(item.ui_type)
  const name =
    (UNIT_YIELD_TYPES.includes(type) && '万份收益') ||
    (UNIT_VALUE_TYPES.includes(type) && '单位净值')
  // Types outside both lists have no name, hence no figure, and show the risk text alone.
  const figure = name && `${name}${fromTenThousandths(item.day1_profit_rate)}元`
  return [...(figure ? [figure] : []), getItemRiskText(item)]
}

const BOND_TYPE = '14'

export function getFundAllTags(item: TaggedItem): string[] {
  if (item.fund_all_tags) return splitList(item.fund_all_tags)
  const kind = String(item.ui_type) === BOND_TYPE ? '债基' : item.ui_type_name
  // The type's name must be present even for bonds, whose own word merely replaces it. Empty texts
  // are filtered out, so the result may be an empty list.
  return [item.ui_type_name && kind, getRiskText(item.sp_risk_type)].filter((tag): tag is string =>
    Boolean(tag),
  )
}
