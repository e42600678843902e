// Columns that bring their own tree: between them every type of node and every form of a head.
import { toBeijingText } from '../../clock'
import { endOfIssue, FUNDS } from '../../funds/funds'
import { box, button, card, fundArea, fundName, fundRow, list, moreLink } from '../column-nodes'
import { node, picture, rateText, tabs, template, text, type Fund } from '../column-nodes'
import { withYearRate } from '../column-nodes'
import type { Sample } from '../sample'
import { HOME_FEED } from './home'

const MINUTE = 60000
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

const MARKET = '/pages/fund/market/index'

/**
 * Facts and tag come after the spread, so they win over anything of the same name that
 * withYearRate returns.
 */
const STEADY: Fund[] = [
  {
    ...withYearRate(FUNDS.yearBond),
    facts: ['中低风险', '封闭1年', '10元起购'],
  },
  {
    ...withYearRate(FUNDS.shortBond),
    facts: ['低风险', '持有90天', '1元起购'],
    tag: ['回撤小', 'blue'],
  },
]

/**
 * The order matters: the cards below pick from this list by index. Place 0 is the technology fund,
 * 1 the dividend index fund and 2 the health fund, and the texts written beside those indices fit
 * these funds.
 */
const POPULAR: Fund[] = [
  {
    ...withYearRate(FUNDS.technology),
    facts: ['中高风险', '混合型', '10元起购'],
    tag: ['人气', 'orange'],
  },
  {
    ...withYearRate(FUNDS.dividend),
    facts: ['中风险', '指数型', '10元起购'],
  },
  {
    ...withYearRate(FUNDS.health),
    facts: ['高风险', '股票型', '100元起购'],
    tag: ['低估', 'green'],
  },
]

/** So long from now, and half a minute for which the figures stand after the page has opened. */
const soon = (now: number, left: number) => toBeijingText(now + left + MINUTE / 2)

/**
 * Shifts by whole days, keeps the first ten characters, which are the date, and puts a fixed time
 * after it. With days -5 and no time given, the result is 15:00:00 on the Beijing date five days
 * ago, whatever the hour is now.
 */
const onDay = (now: number, days: number, time = '15:00:00') =>
  `${toBeijingText(now + days * DAY).slice(0, 10)} ${time}`

/**
 * Asks for no rate or facts, since a fund still on sale is shown by its name and a countdown.
 * Start and end are Beijing time texts, and onSaleWord stays undefined unless a caller wants its
 * own wording.
 */
function newFund(
  fund: Pick<Fund, 'code' | 'spid' | 'name' | 'tag'>,
  start: string,
  end: string,
  onSaleWord?: string,
) {
  return fundArea(
    fund,
    fundName(fund),
    box('w-mt-12r', node('countdownText', { start, end, onSaleWord })),
  )
}

/**
 * The keys in columns must match those of the data rows, as each cell is found by key. The figures
 * don't depend on the clock, so this tree is built once.
 */
const comparison = box(
  'w-p-28r',
  node('table', {
    columns: [
      { key: 'name', title: '基金', colSpan: 5, ellipsis: true },
      {
        key: 'year',
        title: '近一年',
        colSpan: 3,
        align: 'right',
        dataClass: 'font-vrnnum w-text-red',
      },
      { key: 'fall', title: '最大回撤', colSpan: 3, align: 'right', dataClass: 'font-vrnnum' },
    ],
    data: [
      { name: '远汀科技创新混合', year: '+28.64%', fall: '-14.20%' },
      { name: '岚舟中证红利指数A', year: '+12.37%', fall: '-8.65%' },
      { name: '岚舟稳健增利债券A', year: '+4.86%', fall: '-0.72%' },
    ],
  }),
  text('过往业绩不预示未来表现，投资须谨慎', 22, 'black2', { className: ['w-mt-16r'] }),
)

/**
 * Three tab titles are followed by three trees in the same order: the new fund, the comparison,
 * the popular list. Add or move a tab together with its tree. It is a function because the sale
 * dates count from now: the start is five days back, the end is what endOfIssue gives. In the
 * button's box, props stands after the spread and so replaces any props that fundArea has set.
 */
const weeklyPicks = (now: number) =>
  card(
    { title: '本周精选', link: moreLink(MARKET), tabs: tabs(['新发基金', '业绩对比', '人气好基']) },
    box(
      'w-pb-28r',
      newFund(
        { ...FUNDS.newIssue, tag: ['新发', 'orange'] },
        onDay(now, -5),
        toBeijingText(endOfIssue(now)),
      ),
      box(
        'w-flex-center-between w-mx-28r w-mb-24r w-px-24r w-py-16r w-rounded-lg w-bg-frame',
        text('投研团队观点', 24, 'black1'),
        node('score', { score: 4 }),
      ),
      box('w-px-28r', {
        ...fundArea(FUNDS.newIssue, button('立即认购')),
        props: { dataStat: 'c-column.column_btn' },
      }),
    ),
    comparison,
    list(POPULAR.map(fundRow)),
  )

/**
 * Without tabs there is a single tree under the head. The fill puts one and the same picture value
 * in all five places of star, so the stars can't differ.
 */
const steadyPicks = card(
  {
    title: '稳健理财',
    link: moreLink(MARKET, { text: '全部' }),
    steady: {
      desc: '历史正收益概率',
      descValue: '98.6%',
      subDesc: '稳健度',
      star: Array(5).fill(picture('column-star')),
    },
  },
  list(STEADY.map(fundRow)),
)

/**
 * Two tabs and two trees: the first lists the technology and dividend funds, the second, for index
 * funds, shows the dividend fund alone.
 */
const popularFunds = card(
  {
    title: '大家都在买',
    desc: '按近7日购买人数排序',
    tabs: tabs(['全部', '指数基金'], { themeCustom: 'tab-active-orange' }),
    hideDivider: true,
    tabsBoxStyle: { marginBottom: 0 },
  },
  list(POPULAR.slice(0, 2).map(fundRow)),
  fundRow(POPULAR[1]),
)

/**
 * The tag counts the entries of chatData but takes its colour from the first one. Five values
 * starting with 1.2 give 连续5周 in pink, three starting with -0.9 give 连续3周 in blue. The other signs
 * aren't looked at, so pass a run that is all gains or all losses. The name is passed without the
 * tag, so a label such as 人气 doesn't appear here.
 */
const industry = (fund: Fund, view: string, chatData: number[]) =>
  fundArea(
    fund,
    node('richText', {
      size: 28,
      lineClamp: 2,
      isBold: true,
      content: [{ type: 'text', props: { content: view } }],
      tag: [{ text: `连续${chatData.length}周`, theme: chatData[0] > 0 ? 'pink' : 'blue' }],
    }),
    node('barChat', { chatData }),
    box(
      'w-flex-center-between w-mt-24r',
      fundName({ name: fund.name }),
      rateText(fund.rate[0], 32),
    ),
  )

/**
 * Two tabs with one tree each, one rising and one falling, so that both colours of the tag appear.
 * Here capsType is a number, while the next card gives it as text.
 */
const industries = card(
  {
    capsType: 1,
    title: '跟着景气度布局',
    desc: '每周一更新',
    link: moreLink(MARKET),
    tabs: tabs(['半导体', '创新药']),
  },
  industry(POPULAR[0], '订单回暖，板块稳步走高', [1.2, 0.8, 2.1, 1.6, 2.9]),
  industry(POPULAR[2], '估值回落至近五年低位', [-0.9, -1.4, -0.6]),
)

/**
 * This fund is written out by hand, not taken from FUNDS, so its rate has to be given here as a
 * pair of figure and caption.
 */
const gold = card(
  {
    capsType: '抗通胀',
    title: '给组合添一点黄金',
    hideDivider: true,
    titleStyleObject: { paddingBottom: 0 },
  },
  fundRow({
    code: '910401',
    name: '岚舟黄金联接A',
    rate: ['+18.92', '近一年涨跌幅'],
    facts: ['中风险', '商品型', '10元起购'],
  }),
)

/**
 * The third form of caps: a number together with a theme and its own picture with a size. The link
 * is special too, as it carries jumpMp, a path and an appId beside its text.
 */
const dividends = card(
  {
    capsType: 14,
    capsTheme: 'plain-theme',
    capsImg: { imgSrc: picture('column-caps-dividend'), imgWidth: 112, imgHeight: 44 },
    title: '分红看得见',
    link: moreLink(MARKET, {
      text: '去看看',
      jumpMp: true,
      mp: 'pages/dividend/index',
      appId: 'mp0123456789abcdef',
    }),
  },
  fundRow(POPULAR[1]),
)

/**
 * The empty first argument leaves the card without a head. Padding and link sit in props on the
 * outer box, set after the spread so that they replace any the box has. The second text is a list
 * mixing plain strings with a styled part, and the title is wrapped in a proxy node.
 */
const savingPlan = card(
  {},
  {
    ...box(
      'w-flex-y-center',
      box(
        'w-flex-1',
        node('proxy', { obj: text('每月存一点，慢慢变富', 32, 'black', { isBold: true }) }),
        text(
          ['已有', { content: '128万', color: 'orange', isBold: true }, '人开启定投计划'],
          24,
          'black1',
          { className: ['w-mt-4r'] },
        ),
        box(
          'w-w-160r w-mt-20r',
          button('开启定投', { theme: 'main', size: 'small', shape: 'full-round' }),
        ),
      ),
      node('img', { src: picture('column-saving'), width: 168, height: 168 }),
    ),
    props: { padding: 28, dataStat: 'c-column.column_main', dataLink: '/pages/plan/index/index' },
  },
)

/**
 * Four funds, four stages of a sale. The first closes 3 hours, 26 minutes and 30 seconds from now,
 * the last half minute coming from soon. The second is open for 12 more days and has its own
 * wording, the third opens in three days at 09:30, and the fourth closed two days ago.
 */
const newFunds = (now: number) =>
  card(
    { title: '新发基金', desc: '认购期内买入，费率更优惠', link: moreLink(MARKET) },
    list([
      newFund(
        { ...FUNDS.secondIssue, tag: ['最后一天', 'pink'] },
        onDay(now, -9),
        soon(now, 3 * HOUR + 26 * MINUTE),
      ),
      newFund(
        { code: '910303', name: '岚舟同业存单7天持有' },
        onDay(now, -1),
        onDay(now, 12),
        '火热认购中',
      ),
      newFund(
        { code: '910304', name: '远汀全球科技精选' },
        onDay(now, 3, '09:30:00'),
        onDay(now, 20),
      ),
      newFund({ code: '910305', name: '岚舟恒盈一年持有债券' }, onDay(now, -20), onDay(now, -2)),
    ]),
  )

/**
 * This column is described by named fields under item instead of a tree of nodes, though mainTitle
 * is still a text node. The component id stands inside the template, as motherBoardComponentId,
 * and not beside it.
 */
const CURRENT_BALANCE = {
  template: {
    motherBoardComponentId: 312,
    templateId: 3190,
    column_dsl: 1,
    item: {
      columnTitle: '活期理财',
      mainTitle: text('闲钱放这里，天天有收益', 32, 'black', { isBold: true, lineClamp: 2 }),
      imgUrl: picture('column-wallet'),
      btnText: '立即转入',
      h5Link: '/pages/halvek/index/index',
    },
  },
}

/**
 * Has neither a template nor items, so it brings nothing of its own to draw.
 */
const BLANK = { componentId: 428, base: { actInfo: '7-20417-a1b2' } }

/** Where the gallery asks for its feed. */
const GALLERY = { page: '100000000109', position: '1000000001090100' }

/**
 * Contents is a plain list where the trees are fixed and a function where they hold dates. The
 * blank column's plan uses the trees of savingPlan and gold again, with the same template ids 2504
 * and 2502 as in their own plans, so a change to either card shows in two samples.
 */
export const COLUMNS: Sample[] = [
  {
    name: 'column-tabs',
    planId: 31201,
    // The clock is read when contents is called. Read at load, the sale dates would grow stale
    // while the server runs.
    contents: ({ now }) => [template(312, 3101, weeklyPicks(now()))],
    places: [GALLERY],
  },
  {
    name: 'column-funds',
    planId: 31202,
    contents: [template(312, 3102, steadyPicks), template(312, 3103, popularFunds)],
    places: [{ ...HOME_FEED, rank: 10 }],
  },
  {
    name: 'column-new-funds',
    planId: 31203,
    // Needs the clock too: the first fund has less than four hours left, so a tree built once
    // would soon show it as closed.
    contents: ({ now }) => [template(312, 3104, newFunds(now()))],
  },
  {
    name: 'column-current-balance',
    planId: 31204,
    contents: [CURRENT_BALANCE],
    places: [GALLERY, { ...HOME_FEED, rank: 55 }],
  },
  {
    name: 'column-caps',
    planId: 25301,
    contents: [template(253, 2501, industries), template(253, 2502, gold)],
  },
  {
    name: 'column-pictures',
    planId: 25302,
    contents: [template(253, 2503, dividends), template(253, 2504, savingPlan)],
  },
  // Alone it would leave nothing to look at.
  {
    name: 'column-blank',
    planId: 42801,
    contents: [template(253, 2504, savingPlan), BLANK, template(253, 2502, gold)],
    places: [{ ...GALLERY, position: '1000000001090101' }],
  },
]
