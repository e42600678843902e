import { amountOf, type User } from '../../circumstances'
import { perUser } from '../per-user'
import type { Service } from '../service'
import { FUNDS } from './funds/funds'

const SERVICE = '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.msgbox.ao.facade.FuaplMsgboxAoService.'

const ok = { retcode: '0', retmsg: 'ok' }

/** How people are told of unread messages: by their number, or only by a dot. */
const NUM = 1
const DOT = 2

const toYuan = (cents: number) => (cents / 100).toLocaleString('en', { minimumFractionDigits: 2 })

/** The latest first. */
const createCategories = (user: User) => [
  {
    category: 2,
    category_name: '账户与交易',
    category_detail_id: '2001',
    time: '10:24',
    title: { value: '买入确认', state: 0 },
    content: `${FUNDS.bond.name} 已确认 ${toYuan(amountOf(user, 100000))} 元，份额次日可查`,
    unread_num: 3,
    unread_type: NUM,
  },
  {
    category: 1,
    category_name: '平台通知',
    category_detail_id: '1001',
    time: '09:30',
    content: '元旦期间基金交易与到账时间安排',
    unread_num: 1,
    unread_type: DOT,
    operate_flag: { delete_flag: true },
  },
  {
    category: 3,
    category_name: '互动消息',
    category_detail_id: '3001',
    time: '昨天',
    content: '小满理财笔记 等 12 人赞了你的评论',
    unread_num: 120,
    unread_type: NUM,
    operate_flag: { delete_flag: true },
  },
  {
    category: 4,
    category_name: '福利权益',
    category_detail_id: '4001',
    time: '昨天',
    title: { value: '即将到期', state: 1 },
    content: '你有 1 张申购费优惠券将于 3 天后失效',
    unread_num: 0,
    operate_flag: { delete_flag: true },
  },
  {
    category: 5,
    category_name: '订阅消息',
    category_detail_id: '5001',
    time: '12-23',
    title: { value: '+2.36%', state: 2 },
    content: '你关注的 绿色能源指数 今日涨幅超过 2%',
    unread_num: 0,
    operate_flag: { delete_flag: true },
  },
  {
    category: 6,
    category_name: '关注更新',
    category_detail_id: '6001',
    time: '12-20',
    content: '定投研究所 发布了《年末再平衡该怎么做》',
    unread_num: 0,
  },
  {
    category: 7,
    category_name: '我的客服',
    category_detail_id: '7001',
    time: '12-18',
    content: '你反馈的问题已处理，感谢耐心等待',
    unread_num: 0,
  },
]

/** Who has done nothing yet hears only from the platform, and of its gifts. */
const FOR_NEWCOMERS = [1, 4]

/** What names the last message of a category in calls and reports. */
const stamp = (each: { category: number }) => ({
  ...each,
  seq: 100 + each.category,
  template_id: `T${each.category}`,
  biz_msg_id: `M${each.category}`,
})

/** Everybody is in the first group of every experiment. */
const toGroup = (exp_id: string) => ({ exp_id, policy_id: '1', version_type: '1' })

/** The message centre's server. What was read or deleted stays so as long as it runs. */
export function createMessageBox(): Record<string, Service> {
  const boxOf = perUser((user) => ({
    categories: createCategories(user).filter(
      ({ category }) => user !== 'new' || FOR_NEWCOMERS.includes(category),
    ),
  }))

  return {
    [`${SERVICE}GetCategoryBrief`]({ abt_expid_list = [] }, _request, occasion) {
      const { categories } = boxOf(occasion)
      return {
        ...ok,
        seq: 1,
        unread_num: categories.reduce((sum, { unread_num }) => sum + unread_num, 0),
        unread_type: NUM,
        category_brief_info: categories.map(stamp),
        gray_results: abt_expid_list.map(toGroup),
      }
    },

    /** Without a category all of them. */
    [`${SERVICE}SetMsgRead`]({ category = 0 }, _request, occasion) {
      const isMeant = (each: { category: number }) => !category || each.category === category
      for (const each of boxOf(occasion).categories.filter(isMeant)) each.unread_num = 0
      return ok
    },

    [`${SERVICE}DeleteMsg`]({ category }, _request, occasion) {
      const box = boxOf(occasion)
      box.categories = box.categories.filter((each) => each.category !== category)
      return ok
    },
  }
}
