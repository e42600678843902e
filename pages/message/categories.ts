/*
 * Describes the kinds of messages in the message centre, keyed by the category numbers that the
 * server uses. MessageCategory names the numbers, CATEGORIES holds name, report word, icon and
 * sometimes a link for each, and describeCategory turns a number into a record of the server's
 * shape. The default list is made that way from seven of the nine, without Service and Assistant,
 * so it can be handled like a real answer.
 */
import { VRN_MINI_PROGRAM } from '@/vrn-api/constants/settings'
import type { CategoryBriefItem } from './requests'

/**
 * These numbers travel in requests and answers, so an existing one can't be changed here alone.
 */
export const MessageCategory = {
  Platform: 1,
  Account: 2,
  Person: 3,
  Action: 4,
  Subscription: 5,
  Attention: 6,
  Service: 7,
  DeepSeek: 8,
  Assistant: 9,
} as const

export interface Category {
  /**
   * Becomes category_name in describeCategory.
   */
  name: string
  /** Its word in the names of reports. */
  stat: string
  /** A file of the resource CDN. */
  icon: string
  /** Where its row leads; by default to the list of its messages. */
  link?: string | { mp: string; appId: string }
}

/**
 * The type admits undefined since a number from the server may have no entry here;
 * describeCategory then gives a record without a name. Service opens a mini program, so its link
 * is an object: a page together with the fields of VRN_MINI_PROGRAM. Attention, DeepSeek and
 * Assistant link to a path, and the other five have no link of their own.
 */
export const CATEGORIES: Record<number, Category | undefined> = {
  [MessageCategory.Platform]: {
    name: '平台通知',
    stat: 'platform',
    icon: '997fb48453f7e186740ae16322ad34c6.png',
  },
  [MessageCategory.Account]: {
    name: '账户与交易',
    stat: 'account',
    icon: '1f9d35d3a7aba562b0712fb329a9bf46.png',
  },
  [MessageCategory.Person]: {
    name: '互动消息',
    stat: 'person',
    icon: 'c9b8722ad29d05067393573694dd50d8.png',
  },
  [MessageCategory.Action]: {
    name: '福利权益',
    stat: 'action',
    icon: '7a6331a94ad5251a2d84fc7956ace536.png',
  },
  [MessageCategory.Subscription]: {
    name: '订阅消息',
    stat: 'subscription',
    icon: '715afba8a15f208e7c1e2912a12529b9.png',
  },
  [MessageCategory.Attention]: {
    name: '关注更新',
    stat: 'attention',
    icon: '34976902367c5237c09fdb439a487834.png',
    link: '/h5/v6/pages/content-product/discussion/square/index?tab=followUpgrade&stat_data=FMvrnM252010001',
  },
  [MessageCategory.Service]: {
    name: '我的客服',
    stat: 'service',
    icon: '4718ff5f322201ee68c05fb4fc0822dd.png',
    link: { mp: '/pages/plugin/custom/index/index', ...VRN_MINI_PROGRAM },
  },
  [MessageCategory.DeepSeek]: {
    name: '岚舟',
    stat: 'deepseek',
    icon: '07d2f1f8fe6ea9b0d0ae6ac36bc272be.png',
    link: '/h5/v6/pages/ai/chat/index?vrn_scene=3',
  },
  [MessageCategory.Assistant]: {
    name: '理财助理',
    stat: 'assistant',
    icon: '5c58d1b68f46636ceb825f1819237d8b.png',
    link: '/h5/v6/pages/nuvik/chat/index?llm_agent=MAIN_AGENT&llm_source=MESSAGE_BOX',
  },
}

/** A record as the server would send it, without messages. */
export const describeCategory = (category: number): CategoryBriefItem => ({
  category,
  category_name: CATEGORIES[category]?.name,
})

/** For a server that sends none. */
export const defaultCategoryList = [
  MessageCategory.Platform,
  MessageCategory.Account,
  MessageCategory.Person,
  MessageCategory.Action,
  MessageCategory.Subscription,
  MessageCategory.Attention,
  MessageCategory.DeepSeek,
].map(describeCategory)
