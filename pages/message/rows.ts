import { getDomain } from '@/vrn-api/app/domains'
import { parseInfoToUrl } from '@/vrn-api/utils/url'
import { CATEGORIES, defaultCategoryList, MessageCategory, type Category } from './categories'
import { platform } from './platform'
import type { CategoryBriefItem, CategoryBriefResponse } from './requests'

/** A category as the list shows it, and as it is kept from one visit to the next. */
export interface MessageCategoryRow {
  id: string
  category: number
  categoryName: string
  categoryDetailId: string
  iconUrl: string
  /** How many messages are unread, "0" when only a dot tells of them. */
  showNum: string
  showDot: boolean
  hasUnread: boolean
  time: string
  titleVal: string
  titleClass: string
  content: string
  linkUrl: NonNullable<Category['link']>
  statName: string
  /** JSON text */
  statConf: string
  operateFlag: { deleteFlag: boolean }
  seq: unknown
  tagName: string
  /** Whether its messages count as read once it is opened. */
  isSetReadOnNavigation: boolean
}

const { Assistant, DeepSeek, Platform, Subscription } = MessageCategory

/** How the server wants unread messages to be shown. */
const UnreadType = { NUM: 1, DOT: 2 } as const

/** A title may stand out because of what it tells. */
const TitleState = { NORMAL: 0, STATE1: 1, STATE2: 2, STATE3: 3 } as const

const TITLE_CLASSES: Record<number, string | undefined> = {
  [TitleState.STATE1]: 'w-text-red',
  [TitleState.STATE2]: 'w-text-red f-bold font-vrnnum',
  [TitleState.STATE3]: 'w-text-green f-bold font-vrnnum',
}
const PLAIN_TITLE = 'w-text-black1'

const LIST_PAGE = '/h5/v6/pages/basic-product/message/list/index'

const linkToList = (category: number, name: string) =>
  parseInfoToUrl({
    path: LIST_PAGE,
    query: {
      category,
      stat_data: 'FMvrnM252010001',
      navigationBarTitleText: encodeURIComponent(name),
    },
  })

function readUnread({ unread_num, unread_type }: CategoryBriefItem) {
  const isUnread = Number(unread_num) > 0
  const showDot = isUnread && unread_type === UnreadType.DOT
  const showNum = isUnread && unread_type === UnreadType.NUM ? String(unread_num) : '0'
  return { showDot, showNum, hasUnread: showDot || showNum !== '0' }
}

/** The fields of all reports about a row. */
function buildStatConf(record: CategoryBriefItem): string {
  const { hasUnread, showNum } = readUnread(record)
  return JSON.stringify({
    v1: record.template_id ?? '',
    v2: record.biz_msg_id ?? '',
    v3: hasUnread ? record.unread_type : 0,
    v4: Number(showNum) > 99 ? '99+' : showNum,
    v5: record.title?.state === TitleState.STATE1 ? 1 : 0,
    v6: record.category_name ?? '',
    v7: record.category_detail_id ?? '',
  })
}

function toRow(record: CategoryBriefItem): MessageCategoryRow {
  const category = record.category || Platform
  // The server may know categories that are newer than this page.
  const known = CATEGORIES[category]
  const categoryName = record.category_name || known?.name || ''
  const icon = known && `${getDomain('vrn_res_cdn', { withProtocol: true })}/${known.icon}`
  return {
    id: [record.category_detail_id, record.category, record.category_name].join(''),
    category,
    categoryName,
    categoryDetailId: record.category_detail_id ?? '',
    iconUrl: record.biz_icon || icon || '',
    ...readUnread(record),
    time: record.time ?? '',
    titleVal: record.title?.value ?? '',
    titleClass: TITLE_CLASSES[record.title?.state ?? TitleState.NORMAL] ?? PLAIN_TITLE,
    content: record.content || platform.previews[category] || '暂无消息',
    linkUrl: record.biz_link || known?.link || linkToList(category, categoryName),
    statName: `sort_list.${known?.stat ?? category}`,
    statConf: buildStatConf(record),
    operateFlag: { deleteFlag: Boolean(record.operate_flag?.delete_flag) },
    seq: record.seq,
    tagName: category === DeepSeek ? 'AI' : '',
    isSetReadOnNavigation: platform.readWhenOpened.includes(category),
  }
}

/** The rows of an answer, with what the user's groups in experiments add and take away. */
export function toCategoryRows(answer: CategoryBriefResponse) {
  const sent = answer.category_brief_info ?? defaultCategoryList
  const findGroup = (experiment: string) =>
    answer.frontEndGrayResult?.find(({ exp_id }) => exp_id === experiment)
  const added = platform.additions
    .filter(({ experiment }) => findGroup(experiment)?.isExpGroup)
    .map(({ record }) => record)
    .filter(({ category }) => !sent.some((record) => record.category === category))

  const isShown = ({ category, content }: CategoryBriefItem) => {
    if (category === Assistant) return !platform.hidesAssistant(findGroup)
    return category !== Subscription || Boolean(content)
  }
  return [...sent, ...added].filter(isShown).map(toRow)
}

export const asRead = (row: MessageCategoryRow): MessageCategoryRow => ({
  ...row,
  showNum: '0',
  showDot: false,
  hasUnread: false,
  titleClass: PLAIN_TITLE,
})
