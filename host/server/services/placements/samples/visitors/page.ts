// The frame of the visitors' home page: which blocks it shows, its header, and its entries.
import { picture } from '../../column-nodes'
import type { Sample } from '../../sample'

const PAGE_ID = '100000000122'

/** The page asks for all positions at once, and draws them itself. */
const place = (
  name: string,
  planId: number,
  position: string,
  base: Record<string, unknown>,
): Sample => ({
  name: `visitors-${name}`,
  planId,
  contents: [{ componentId: 101, base }],
  places: [{ page: PAGE_ID, position: PAGE_ID + position }],
  openedBy: 'nothing',
})

/** In the order of the screen: position, title, drawing, link and further fields. */
const ENTRIES: [string, string, string, string, object?][] = [
  ['0024', '稳健理财', 'entry-steady', '/mb/v5/fund/list/steady.shtml'],
  ['0026', '基金排行', 'entry-ranking', '/mb/v5/fund/list/rank.shtml'],
  ['0028', '零钱理财', 'entry-cash', '/mb/v5/fund/list/cash.shtml'],
  ['0031', '基金定投', 'entry-plan', '/mb/v5/fund/plan/index.shtml?from=newuser'],
  [
    '0033',
    '新发基金',
    'entry-new',
    '/mb/v5/fund/list/new.shtml',
    { isRedDot: 1, redDotPosition: `${PAGE_ID}0034`, redDotId: 31305 },
  ],
  ['0034', '黄金投资', 'entry-gold', '/mb/v5/fund/list/gold.shtml'],
  ['0038', '养老理财', 'entry-pension', '/mb/v5/fund/list/pension.shtml'],
  ['0036', '新手课堂', 'entry-lessons', 'vrn://dravo?business=school'],
]

export const PAGE: Sample[] = [
  place('switches', 31301, '0048', {
    is_use_navlist: 1,
    is_show_window: 1,
    is_more_position_right: 1,
  }),
  place('header', 31302, '0005', { jump_url: '/mb/action/safeedu/index.shtml' }),
  place('header-settings', 31303, '0016', {
    is_show_jiaxi: 0,
    jump_pos_list1: `${PAGE_ID}0005,${PAGE_ID}0003`,
    jump_pos_list2: `${PAGE_ID}0001,${PAGE_ID}0002`,
  }),
  place('discussion', 31304, '0041', { isShow: 1 }),
  ...ENTRIES.map(([position, main_title, drawing, jump_url, more], index) =>
    place(`entry-${drawing.replace(/^\w+-/, '')}`, 31311 + index, position, {
      main_title,
      main_bg2: picture(drawing).replace('https:', ''),
      jump_url,
      ...more,
    }),
  ),
]
