/*
 * Answers the query for shortcuts with a home list that depends on who is looking. One helper
 * builds the entries, and the home list takes its positions from the order of its array. For two
 * kinds of user the insurance entry gives way to a pension entry, which is built apart from that
 * numbering and so brings its own position.
 */
import type { User } from '../../circumstances'
import type { Service } from '../service'

const QUERY =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.kits.rec.ao.facade.ShortcutService.QueryShortcutList'
const SITE = 'https://www.kelmorawm.example.com'

const Editable = { Free: 1, Fixed: 2 }

/**
 * Spreading `more` last lets it replace defaults, such as the icon or the category, as well as add
 * fields.
 */
const shortcut = (name: string, code: string, page: string, more?: object) => ({
  name,
  code,
  editable: Editable.Free,
  category_code: 'licaichanping',
  icon_url: `https://img.cdn.example.com/shortcuts/shortcut-${code}.png`,
  target_url: `${SITE}/h5/v6/pages/${page}/index`,
  show_red_dot: 0,
  ...more,
})

const SERVICE = { category_code: 'genduofuwu' }

const HOME = [
  shortcut('Morvit', 'halvek', 'halvek/index', { editable: Editable.Fixed }),
  shortcut('稳健理财', 'wenjianlicai', 'entry/list/steady', { editable: Editable.Fixed }),
  shortcut('基金', 'jinjielicai', 'entry/list/advanced', { editable: Editable.Fixed }),
  shortcut('股票', 'gupiao', 'stock', {
    miniprogram_appid: 'vrn0000000000002',
    miniprogram_path: '/pages/index/index',
  }),
  shortcut('黄金', 'huangjin', 'gold'),
  shortcut('储蓄保险', 'chuxubaoxian', 'insurance'),
  shortcut('投顾服务', 'hovrel', 'hovrel/asset'),
  shortcut('定投', 'dingtou', 'entry/list/regular-zone', SERVICE),
  shortcut('自选', 'zixuan', 'entry/my-chosen/main', SERVICE),
  shortcut('更多', 'more', 'index/quick-entry', { editable: Editable.Fixed, category_code: '' }),
].map((item, index) => ({ ...item, position: index + 1 }))

/** What operators have chosen for others in place of the insurance. */
const PENSION = shortcut('养老金', 'yanglaojin', 'pension', {
  icon_url: 'https://img.cdn.example.com/shortcuts/entry-pension.png',
  position: 6,
})

/**
 * Position 6 of the pension is the place of the insurance in HOME, so reordering HOME means
 * adjusting both. Mapping makes a new array and leaves HOME intact for the other users.
 */
const homeOf = (user: User) =>
  user === 'second' || user === 'visitor'
    ? HOME.map((item) => (item.code === 'chuxubaoxian' ? PENSION : item))
    : HOME

export const shortcuts: Record<string, Service> = {
  [QUERY]: ({ user_type }, _request, { circumstances }) => ({
    retcode: '0',
    retmsg: 'ok',
    home_shortcuts: homeOf(circumstances.user),
    more_shortcuts: [shortcut('工资理财', 'gongzilicai', 'salary', { ...SERVICE, position: 1 })],
    shortcuts_dp: { plan_id: user_type === 1 ? '88001' : '88002' },
  }),
}
