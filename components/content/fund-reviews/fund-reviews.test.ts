/*
 * Checks the list of fund reviews from placement data to rendered texts, links and click reports,
 * once through the column and otherwise through the list with a theme. The placement data comes
 * from `record`, which ties each post to its fund by a shared id.
 */
import { expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { BUCKET, pooled, shownPictures, STORE } from '@/tools/checks/fixtures/community'
import { opened, reported, showAlone, shown, viewOf } from '@/tools/checks/fixtures/feed'
import Column from './c-discussion-fund-selected.vue'
import List from './p-discussion-fund-selected.vue'

const FUND = { fund_name: '红利', fund_code: '910202', spid: '1800007030' }

type Review = [material: object, fund?: object]

/**
 * The ids `s0`, `s1` and so on follow the argument order and link a post to its entry in
 * `subject_infos`; a review without a fund gets an entry whose introduction is undefined.
 */
function record(...reviews: Review[]) {
  const itemData = reviews.map(([material], index) => pooled({ cid: `s${index}`, ...material }))
  const infos = reviews.map(([, fund_introduction], index) => [`s${index}`, { fund_introduction }])
  const thirdData = { fucont_fund_column: { subject_infos: Object.fromEntries(infos) } }
  return { dpId: 7, opId: '55', itemData, thirdData }
}

it('looks at its first three items only', async () => {
  const toufangData = record(
    [{ title: '一' }, { ...FUND, fixed_state: 1, hold_state: 1 }],
    [{ title: '二' }, { fund_name: '红利', fund_code: '910202' }],
    [{ title: '三' }, { fund_name: '组合', union_id: '9' }],
    [{ title: '四' }, FUND],
  )
  // The second item has a fund code but neither `spid` nor `union_id`, so it is dropped, and the
  // complete fourth doesn't move up. Of two relations set to 1, the earlier in `RELATIONS` gives
  // the tag.
  await showAlone(Column, { toufangData })
  expect(shown()).toEqual([
    '基金点评精选',
    '查看更多',
    '一',
    '定投',
    '红利',
    '三',
    '相关基金',
    '组合',
  ])

  await host.tap(viewOf('p-discussion-fund-selected.more'))
  expect(opened()).toEqual([expect.stringContaining('/common/fundselected/index')])
  expect(reported('click', 'p-discussion-fund-selected.more')).toMatchObject([
    { tg_id: 7, sub_type2: '55', tg_md: 'tf' },
  ])
})

it('has no head when none of these can be shown', async () => {
  const toufangData = record([{}, FUND], [{ title: '二' }], [{}], [{ title: '四' }, FUND])
  await showAlone(Column, { toufangData })
  expect(shown()).toEqual([])
})

// Without a picture, a title gains 15 and a name 4. On the page the default tag takes 2 from the
// name, so 14 + 4 - 2 = 16, while `favor_state` keeps the full 14.
it.each([
  ['column', 'v1abc/0', {}, 20, 11, [`${STORE}abc/0`]],
  ['column', `${BUCKET}/elsewhere`, {}, 35, 15, []],
  ['page', `${STORE}abc/0`, { favor_state: 1 }, 40, 14, [`${STORE}abc/0`]],
  ['page', undefined, {}, 55, 16, []],
])(
  'cuts its texts in the theme %s beside %s',
  async (theme, thumbnail, state, title, name, pictures) => {
    const fund = { ...FUND, ...state, fund_name: '名'.repeat(name + 1) }
    const toufangData = record([{ title: '题'.repeat(title + 1), thumbnail }, fund])
    await showAlone(List, { toufangData, theme })
    expect([shown()[0], shown()[2]]).toEqual([
      `${'题'.repeat(title)}...`,
      `${'名'.repeat(name)}...`,
    ])
    expect(shownPictures()).toEqual(pictures)
  },
)

it.each([
  ['page', 'fund', 'fund_code=910202'],
  ['column', 'item', '/main/detail/index?subject_id=s1'],
])('in the theme %s a tap on the fund is one on the %s', async (theme, stat, address) => {
  // The empty first review gives no row but still counts, hence `v3` is 2.
  await showAlone(List, { toufangData: record([{}], [{ title: '一' }, FUND]), theme })
  await host.tap(host.find('红利'))
  expect(opened()).toEqual([expect.stringContaining(address)])
  expect(host.reports.filter(([name]) => /^click.*fund-selected/.test(name))).toHaveLength(1)
  expect(reported('click', `p-discussion-fund-selected.${stat}`)).toMatchObject([
    { subject_id: 's1', v3: 2, v4: '910202', v5: '红利', v6: '相关基金' },
  ])
})
