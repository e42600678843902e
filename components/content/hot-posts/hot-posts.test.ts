/*
 * Checks the column of hot posts: which posts become rows, what a row says about author, comments
 * and participants, and what a tap reports, sends and opens. `show` builds the placement data,
 * with the posts' ids counted from `s1`, so that server infos can be given under the same ids.
 */
import { expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { BUCKET, pooled, shownPictures } from '@/tools/checks/fixtures/community'
import { opened, pass, reported, sent, showAlone, shown } from '@/tools/checks/fixtures/feed'
import Column from './p-community-allhot-column.vue'

function show(materials: object[], content_infos?: object | null) {
  const itemData = materials.map((material, index) =>
    pooled({ cid: `s${index + 1}`, ctype: '1', ...material }),
  )
  const thirdData = { best_article_cloumn: { content_infos } }
  return showAlone(Column, { toufangData: { dpId: 7, itemData, thirdData } })
}

it('shows the first three posts that have a text', async () => {
  // The first post is only an emoji, so its text ends up empty and it takes none of the three
  // places. A title stands in only where there is no content, and the unfinished emoji code is
  // removed as well.
  await show([
    { content: '[la/微笑]' },
    { content: '一[la/微笑]个[la/鼓', title: '不显示' },
    { title: '二' },
    { content: '三' },
    { content: '四' },
  ])
  const rows = ['一个', '二', '三'].flatMap((text) => ['Varnelo用户', text, '0人讨论'])
  expect(shown()).toEqual(['社区热帖', ...rows])
})

it('shows the author, two comments and how many take part', async () => {
  const comments = [
    { nick_name: '甲', to_nick_name: '乙', content: '同意[la/鼓掌]' },
    { nick_name: '丙', content: '[la/鼓掌]' },
    { nick_name: '丁', content: '第三条' },
  ]
  const author = { nick_name: '小禾', head_url: `${BUCKET}/me?v=1` }
  const content_info = { ...author, comment_num: '999', like_num: '235', comments }
  await show([{ content: '正文' }], { s1: { content_info } })
  // 999 comments and 235 likes make 1,234. A comment that is only an emoji keeps its author, and
  // the third is cut off.
  expect(shown().join('')).toBe('社区热帖小禾正文甲回复乙：同意丙：1,234人讨论')
  expect(shownPictures()).toEqual([`${BUCKET}/me?v=1&imageMogr2/thumbnail/84x`])
})

it.each([
  [[{}], {}],
  [[{ content: '正文' }], null],
])('has no head for %j with the infos %j', async (materials, infos) => {
  await show(materials, infos)
  expect(shown()).toEqual([])
})

it.each([
  ['1', [{ content_uni_ids: [{ content_id: 's2', content_type: 1 }] }]],
  [undefined, []],
])('opens a post of the type %j', async (ctype, operations) => {
  await show([{}, { content: '正文', ctype }])
  await host.tap(host.find('正文'))
  await pass(2000)
  // `item` is 2 because positions are counted before posts without a text are dropped.
  expect(reported('click', 'p-community-allhot-column.item')).toMatchObject([{ id: 's2', item: 2 }])
  expect(sent('UserOperateContent')).toMatchObject(operations)
  expect(opened()).toEqual([expect.stringContaining('/main/detail/index?subject_id=s2')])
})
