// The new user's template columns, and the banners below both feeds.
import { OTHERS } from '../../favourites/products'
import { FUNDS } from '../../funds/funds'
import { box, button, card, fundRow, list, moreLink, node, picture } from '../column-nodes'
import { template, text, withYearRate } from '../column-nodes'
import type { Sample } from '../sample'

/**
 * The sample files that spread this place add a rank of their own, so ranks in one feed are
 * scattered over several files.
 */
export const HOME_FEED = { page: '100000000102', position: '1000000001020233' }
export const NEW_USERS_FEED = { page: '100000000122', position: '1000000001220120' }
/**
 * Takes the page from the feed and replaces the position, so both stay on one page.
 */
const BANNERS = { ...HOME_FEED, position: '1000000001020213' }
const NEW_USERS_BANNER = { ...NEW_USERS_FEED, position: '1000000001220104' }

const MARKET = '/pages/fund/market/index'
const SAVING_PLAN = '/pages/plan/index/index'

/**
 * Props for a whole box. Padding is one number or a pair, and the callers here pass pairs such as
 * [24, 28].
 */
const linked = (dataLink: string, padding: unknown) => ({
  padding,
  dataLink,
  dataStat: 'c-column.column_main',
})

/**
 * The link lies on the row and not on the button, which gets no address of its own. Props follows
 * the spread because it has to replace any that box returns.
 */
const step = (title: string, line: string, action: string, link: string) => ({
  ...box(
    'w-flex-y-center',
    box('w-flex-1', text(title, 28, 'black', { isBold: true }), text(line, 24, 'black2')),
    box('w-w-136r', button(action, { size: 'small', shape: 'full-round' })),
  ),
  props: linked(link, [24, 28]),
})

/**
 * Fixed texts and links, so the tree is built once when the module loads and is the same on every
 * request.
 */
const firstSteps = card(
  { title: '新手三步走', desc: '从了解自己开始' },
  list([
    step('测一测风险偏好', '1分钟，找到适合你的产品', '去测评', '/pages/account/risk/index'),
    step('领取新人理财金', '本金平台出，收益归你', '去领取', '/pages/action/tyj/receive/index'),
    step('买入第一笔', '1元起，随时查看收益', '去看看', MARKET),
  ]),
)

/** Not Morvit, which has a card of its own further down. */
const cashProduct = card(
  { title: '零钱理财', desc: '暂时不用的钱，放这里', link: moreLink(MARKET) },
  {
    ...box(
      'w-flex w-items-end',
      box(
        'w-w-196r',
        text(`${OTHERS.cash.rate}%`, 40, 'red', { isNumber: true, isBold: true }),
        text('7日年化', 22, 'black2'),
      ),
      box(
        'w-flex-1',
        text(OTHERS.cash.name, 28, 'black', { isBold: true }),
        box('w-mt-8r', node('textDivider', { textArr: ['低风险', '灵活存取', '1元起购'] })),
      ),
    ),
    props: linked(MARKET, [24, 28]),
  },
)

/**
 * Both funds get their year's rate from withYearRate; the facts are written here and win over any
 * that come with it.
 */
const savingMonthly = card(
  { title: '每月存一笔', desc: '发薪日自动买入，积少成多', link: moreLink(SAVING_PLAN) },
  list([
    fundRow({ ...withYearRate(FUNDS.bond), facts: ['中低风险', '10元起投'] }),
    fundRow({ ...withYearRate(FUNDS.dividend), facts: ['中风险', '10元起投'] }),
  ]),
)

/**
 * Wraps a card without a head in template 312, with the text on the left and a drawing on the
 * right. The caller gives the template id, and the three banners of one plan each have their own.
 */
const banner = (templateId: number, title: string, line: string, drawing: string, link: string) =>
  template(
    312,
    templateId,
    card(
      {},
      {
        ...box(
          'w-flex-y-center',
          box('w-flex-1', text(title, 30, 'black', { isBold: true }), text(line, 24, 'black2')),
          node('img', { src: picture(drawing), width: 104, height: 104 }),
        ),
        props: linked(link, [16, 28]),
      },
    ),
  )

/**
 * Kept as a constant because two plans show it, with the same template id 3202 in both.
 */
const LESSONS = banner(
  3202,
  '理财小课堂',
  '每天3分钟，看懂一只基金',
  'banner-lessons',
  '/pages/school/index',
)

/**
 * The three columns are numbered by their order in the object, which Object.entries keeps for such
 * keys. The cash column has index 1, so it gets plan 31212, template 3112 and rank 20. A column
 * put in between would shift all three numbers for those after it, and a longer list must not run
 * into 31221, the plan of the banners.
 */
export const HOME: Sample[] = [
  ...Object.entries({ 'first-steps': firstSteps, cash: cashProduct, saving: savingMonthly }).map(
    ([name, tree], index) => ({
      name: `new-user-${name}`,
      planId: 31211 + index,
      contents: [template(312, 3111 + index, tree)],
      places: [{ ...NEW_USERS_FEED, rank: 10 * (index + 1) }],
    }),
  ),
  {
    name: 'banners',
    planId: 31221,
    // The page puts the first one last.
    contents: [
      banner(
        934,
        '资金安全有保障',
        '同卡进出，银行全程监管',
        'banner-safety',
        '/pages/safety/index',
      ),
      banner(3201, '工资理财', '发薪日自动转入，不再忘记', 'column-saving', SAVING_PLAN),
      LESSONS,
    ],
    places: [BANNERS],
  },
  {
    name: 'new-user-banner',
    planId: 31222,
    contents: [LESSONS],
    places: [NEW_USERS_BANNER],
    openedBy: 'nothing',
  },
]
