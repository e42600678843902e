/*
 * Checks how a server answer becomes rows: which categories appear, how unread messages are marked
 * and reported, and where a row leads. The platform is chosen when its module is first evaluated,
 * so both variants are imported once, up front, each from a fresh module registry. Tests of a
 * single record go through the android variant, and only the experiments run on both.
 */
import { expect, it, test, vi } from 'vitest'
import type { ExperimentGroup } from '@/vrn-api/app/request'
import type { CategoryBriefItem } from './requests'

const HOSTS = {
  android: () => import('@/host/test/android'),
  ios: () => import('@/host/test/ios'),
}

/**
 * The order matters: the reset drops the modules of the other platform, and the host must stand
 * before `rows` pulls in the platform choice.
 */
async function loadRows(platform: keyof typeof HOSTS) {
  vi.resetModules()
  await HOSTS[platform]()
  return (await import('./rows')).toCategoryRows
}

/**
 * One after the other, because both loads reset and fill the same registry.
 */
const toRows = { android: await loadRows('android'), ios: await loadRows('ios') }

const toRow = (record: CategoryBriefItem) =>
  toRows.android({ category_brief_info: [{ category: 1, ...record }] })[0]

it('shows the usual categories when the server sends none', () => {
  const rows = toRows.android({}).map(({ categoryName, content }) => `${categoryName}: ${content}`)
  expect(rows).toEqual([
    '平台通知: 暂无消息',
    '账户与交易: 暂无消息',
    '互动消息: 暂无消息',
    '福利权益: 暂无消息',
    '关注更新: 暂无消息',
    '岚舟: 你的金融 AI 投研团队，7*24h为你服务',
  ])
})

// The count 150 stays whole in the row and is capped only in the report. A dot leaves `showNum` at
// "0", so `hasUnread` has to come from `showDot`.
test.each([
  [5, 1, { showNum: '5', showDot: false, hasUnread: true }, { v3: 1, v4: '5' }],
  [150, 1, { showNum: '150', showDot: false, hasUnread: true }, { v3: 1, v4: '99+' }],
  [5, 2, { showNum: '0', showDot: true, hasUnread: true }, { v3: 2, v4: '0' }],
  [0, 2, { showNum: '0', showDot: false, hasUnread: false }, { v3: 0, v4: '0' }],
])('%i unread messages of type %i are marked', (unread_num, unread_type, marks, reported) => {
  const row = toRow({ unread_num, unread_type })
  expect(row).toMatchObject(marks)
  expect(JSON.parse(row.statConf)).toMatchObject(reported)
})

it('does not pass off a category that it does not know as another', () => {
  const row = toRow({ category: 12, category_name: 'New' })
  expect(row).toMatchObject({ categoryName: 'New', iconUrl: '', statName: 'sort_list.12' })
})

const LIST =
  '/h5/v6/pages/basic-product/message/list/index?category=2&stat_data=FMvrnM252010001&navigationBarTitleText='

test.each([
  ['its own', { category: 8, biz_link: '/pages/news' }, '/pages/news'],
  ['that of its category', { category: 8 }, '/h5/v6/pages/ai/chat/index?vrn_scene=3'],
  [
    'the list of its messages',
    { category: 2, category_name: 'A&B' },
    `${LIST}${encodeURIComponent('A&B')}`,
  ],
  ['the list under the shown name', { category: 2 }, LIST + encodeURIComponent('账户与交易')],
])('the link of a row is %s', (_, record, link) => expect(toRow(record).linkUrl).toBe(link))

/**
 * Category 5 has no content and is therefore dropped in each case below, while 9 depends on the
 * groups.
 */
const SENT = [{ category: 5 }, { category: 9, content: 'Hello' }]
const inGroup = (exp_id: string, group: Partial<ExperimentGroup>) => [
  { exp_id, isExpGroup: false, isExp1Group: false, ...group },
]
const FIRST = { isExpGroup: true }
const SECOND = { isExp1Group: true }

// Added rows follow the order of the platform's additions, not that of the groups, hence 9 before
// 8. A category that was sent isn't added twice. Without a group android shows 9 and ios hides it.
test.each([
  ['android', SENT, undefined, [9]],
  ['android', SENT, inGroup('14829', SECOND), []],
  ['android', [], [...inGroup('13518', FIRST), ...inGroup('14829', FIRST)], [9, 8]],
  ['android', SENT, inGroup('14829', FIRST), [9]],
  ['ios', SENT, undefined, []],
  ['ios', SENT, inGroup('13505', FIRST), [9]],
  ['ios', [], [...inGroup('13518', FIRST), ...inGroup('13505', FIRST)], [9]],
] as const)(
  'experiments decide who sees the assistants: %s %j %j',
  (platform, sent, groups, shown) => {
    const rows = toRows[platform]({
      category_brief_info: [...sent],
      frontEndGrayResult: groups && [...groups],
    })
    expect(rows.map(({ category }) => category)).toEqual(shown)
  },
)
