// What the sections show until the servers have answered, and where their entries lead.
import { getDomain } from '@/vrn-api/app/domains'
import { NO_AMOUNT } from '@/vrn-services/model/assets/amounts'
import { platform } from '../platform'
import { MEMBER_PAGE, PROFIT_ANALYSIS } from './links'
import { ANALYSIS_ICONS } from './pictures'
import type { Stat } from './stats'

/** An entry of the tools, the privileges or the community; or the points. */
export interface Tile {
  item_key?: string
  title?: string
  link?: string
  /**
   * A string, too, because the placeholder NO_AMOUNT can stand here, as in SCORE_INFO.
   */
  number?: string | number
  unit?: string
  /** In place of number and unit. */
  backup_text?: string
  stat?: Stat
  /** Has a red dot under this code also on iOS. */
  codeRed?: string
}

export interface AnalysisEntry {
  /**
   * The defaults in ASSET_ANALYSIS leave it out; without a key `statOf` gives a Stat that has no
   * name.
   */
  item_key?: string
  title?: string
  link?: string
  icon?: string
  stat?: Stat
  /** The pieces of its value line. */
  showText?: string[]
}

export interface MoreInfoRow {
  /**
   * Also the key into MINE_STAT_CONFIG.MoreInfo, which has a name for each row of MORE_INFO_LIST.
   * Change both together, or the row's click name is no longer found.
   */
  key: string
  title: string
  link: string
  desc?: string
  stat?: Stat
  statConf?: string
}

const PAGES = '/h5/v6/pages'
/**
 * The domain is asked for once, on import, and these links keep it from then on. PAGES alone gives
 * a path from the root.
 */
const TRANSFERS = `${getDomain('bravik', true)}${PAGES}/trans-application`
const POINTS_MALL = `${PAGES}/action/points-mall/index/index`

/**
 * Puts the placeholder into `unit` and leaves `number` unset, so the value is NO_AMOUNT alone at
 * first. `item_key` should also be a key of MINE_STAT_CONFIG.ToolInfo, as `statOf` finds no name
 * for others.
 */
const tile = (item_key: string, title: string, link: string): Tile => ({
  item_key,
  title,
  link,
  unit: NO_AMOUNT,
})

/**
 * One object stands in both TOOL_INFO and COMMUNITY_INFO, so writing into it would change both
 * sections.
 */
const DISCUSSIONS = tile(
  'my_community',
  '我的讨论区',
  `${PAGES}/content-product/discussion/square/index?tab=normal`,
)

/**
 * Shared by the whole module and not frozen: copy an entry before filling in an answer, or the
 * defaults themselves change. The casts widen the types, so that a numeric count, for instance,
 * fits where NO_AMOUNT stands now.
 */
export const MINE_CONFIG = {
  ASSET_ANALYSIS: [
    { title: '收益分析', link: `${PROFIT_ANALYSIS}?index=2`, icon: ANALYSIS_ICONS.profit },
    {
      title: '理财报告',
      link: '/mb/v5/monthly_report/?stat_data=FMvrnW040000001&ADTAG=2016.ACT.LCYB.VRN',
      icon: ANALYSIS_ICONS.report,
    },
  ] as AnalysisEntry[],
  TOOL_INFO: {
    FIRST_LINE: [
      tile('favorite', '我的自选', `${PAGES}/entry/my-chosen/main/index`),
      tile('plbuy', '我的定投', platform.plbuyLink),
      tile('salary_financing', '工资理财', `${TRANSFERS}/salary-invest/create`),
    ],
    SECOND_LINE: [
      DISCUSSIONS,
      tile('repay_credit_card', '还信用卡', `${PAGES}/life/credit/index/index`),
      tile('repay_loan', '还贷款', `${TRANSFERS}/loan/index/index`),
    ],
  },
  PRIVILEGE_INFO: [
    tile('member_privilege', '我的权益', MEMBER_PAGE),
    tile('score', '我的积分', POINTS_MALL),
    tile('coupon', '我的卡券', `${PAGES}/action/coupon-center/index`),
  ],
  COMMUNITY_INFO: [
    tile('post', '我的帖子', `${PAGES}/discussion/main/mycomment/index`),
    tile('follow', '我的关注', `${PAGES}/discussion/main/myfollows/index`),
    DISCUSSIONS,
  ],
  SCORE_INFO: {
    item_key: 'my_score',
    title: '我的积分',
    number: NO_AMOUNT,
    link: POINTS_MALL,
    codeRed: 'my_score',
  } as Tile,
  VIP_PRIVILEGE_INFO: { title: '', link: MEMBER_PAGE, number: NO_AMOUNT as string | number },
}

/**
 * In the links a colour's # is written %23, since a bare one would begin the fragment and cut the
 * query short.
 */
export const MORE_INFO_LIST: MoreInfoRow[] = [
  { key: 'account_safe', title: '账户与安全', link: `${PAGES}/person/account-safety/index` },
  { key: 'message_channel', title: '消息管理', link: `${PAGES}/person/newpush/index` },
  { key: 'myService', title: '我的客服', link: `${PAGES}/person/customer-service/index` },
  {
    key: 'feedback',
    title: '体验反馈',
    link: `${PAGES}/discussion/main/topic/index?topic_id=topic202307031941420062279959`,
  },
  // Stands only while a placement gives it a link.
  { key: 'vrn_app', title: '下载VarneloApp', link: '', desc: '送500万账户险' },
  {
    key: 'common_setting',
    title: '通用设置',
    link: `${PAGES}/finance-tools/general-setting/index?navigationBarTitleText=%E9%80%9A%E7%94%A8%E8%AE%BE%E7%BD%AE`,
  },
  {
    key: 'aboutus',
    title: '关于Varnelo',
    link: `${PAGES}/basic-product/person/setting/app-aboutus/index?navigationBarBackgroundColor=%23F7F7F7&app_statusBarColor=%23F7F7F7`,
  },
]
