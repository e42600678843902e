/*
 * Checks the column of community discussions from its record to the screen, and from a tap to the
 * page and the report. Small builders make the record: `card` gives an entry complete enough to be
 * shown, `record` wraps the entries as the servers' data, and `show` mounts the column with them.
 * Tests override single fields and compare texts, pictures, sizes or reports. Several skip the
 * first picture, the author's, to look at those of the post.
 */
import { expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { blocks, BUCKET, monitored, shownPictures, STORE } from '@/tools/checks/fixtures/community'
import {
  changeFeed,
  opened,
  reported,
  showAlone,
  shown,
  viewOf,
} from '@/tools/checks/fixtures/feed'
import { DEFAULT_PHOTO } from '@/vrn-api/constants/settings'
import Column from './p-related-column.vue'

/**
 * The text 正文 keeps a card from being dropped, so a test about something else needn't give one.
 */
const card = (post?: object, community_label?: object) => ({
  community_info: { community_id: 'c1', community_name: '红利' },
  community_label,
  content_info: { content_id: 's1', user_name: '小禾', content: '正文', ...post },
})

const record = (cards: unknown, column_title?: string) => ({
  toufangData: {
    dpId: 7,
    opId: '55',
    qvsColumnData: { comp_idx: 2 },
    thirdData: { my_community_column: { column_title, my_community_content_infos: cards } },
  },
})

const show = (...cards: unknown[]) => showAlone(Column, record(cards))

const pictures = (count: number, origin_prop?: string) =>
  Array.from({ length: count }, (_, index) => ({ origin: `${STORE}p${index}/0`, origin_prop }))

const widget = (imageUrl: string, widgetType = 'revenue') => ({
  type: 'widget',
  data: { id: 'w', widgetType, revenueType: 'hold', imageUrl },
})

// In the first row 最近互动 wins by its place in LABELS, over a held asset and 99 posts. In the
// second, asset_hold_flag is the text "1" and doesn't count. 50 posts are just enough for a label,
// 49 are not.
it.each([
  [{ asset_hold_flag: 1, recently_interacted_flag: 1, added_post_3days: 99 }, ['最近互动']],
  [{ asset_hold_flag: '1', self_selected_flag: 1, scene_quotes_flag: 1 }, ['已加自选']],
  [{ added_post_3days: 50 }, ['近3日新增50帖']],
  [{ added_post_3days: 49 }, []],
])('shows the first label of %j', async (flags, label) => {
  await show(card({ title: '标题', content: blocks('<em>好</em> [la/微笑]') }, flags))
  expect(shown()).toEqual([
    '我的讨论区',
    '红利',
    ...label,
    '小禾',
    '标题',
    '好[微笑]',
    '查看更多讨论区',
  ])
})

it.each([
  [7, ['共7张']],
  [3, []],
])('shows three of %i pictures, also without a text', async (count, veil) => {
  await show(card({ content: '[]', image_infos: pictures(count) }))
  expect(shownPictures().slice(1)).toEqual([0, 1, 2].map((index) => `${STORE}p${index}/300`))
  // Cuts off the heading, the community and the author in front, and the footer at the end; what
  // is left is the count of pictures, if there is one.
  expect(shown().slice(3, -1)).toEqual(veil)
})

// The size of a single picture depends on its origin_prop, and is a square of 107 without one,
// even beside an unreadable link. With two pictures the same origin_prop gives 90 by 68.
it.each([
  [{ image_infos: pictures(1, '300,200') }, [160, 115]],
  [{ image_infos: pictures(1, '90,200') }, [107, 107]],
  [{ image_infos: pictures(1), link: 'no list' }, [107, 107]],
  [{ image_infos: pictures(2, '300,200') }, [90, 68]],
])('sizes the pictures of %j', async (post, size) => {
  await show(card(post))
  const { height, width } = host.find({ src: `${STORE}p0/300` }).props.style
  expect([width, height]).toEqual(size)
})

it('says nothing where a record stands in place of a text', async () => {
  const content = JSON.stringify([
    { tag: 'text', value: {} },
    { tag: 'text', value: '正文' },
  ])
  const spoiled = card({ content, title: {}, user_name: ['小禾'] })
  await show({ ...spoiled, community_info: { community_name: { name: '红利' } } })
  expect(shown()).toEqual(['我的讨论区', 'Varnelo用户', '正文', '查看更多讨论区'])
})

it("prefers a picture's own thumbnail", async () => {
  await show(card({ image_infos: [{ origin: `${STORE}p/0`, thumbnail: `${STORE}small/0` }] }))
  expect(shownPictures().slice(1)).toEqual([`${STORE}small/0`])
})

it('shows the first revenue picture that may be shown, and no other picture', async () => {
  // The first three each fail on one point: the type, the host, the empty id. The fourth is taken,
  // with its query replaced by the one for thumbnails, and the five pictures of the post give way
  // to it.
  const links = [
    widget(`${BUCKET}/vote`, 'vote'),
    widget('https://elsewhere.example.org/w'),
    { type: 'widget', data: { ...widget(`${BUCKET}/nameless`).data, id: '' } },
    widget(`${BUCKET}/first?sign=1`),
    widget(`${BUCKET}/second`),
  ]
  await show(card({ image_infos: pictures(5), link: JSON.stringify(links) }))
  expect(shownPictures().slice(1)).toEqual([`${BUCKET}/first?imageMogr2/thumbnail/1000x`])
})

it('replaces and reports an avatar from a host that is not allowed', async () => {
  const foreign = 'https://elsewhere.example.org/me'
  await show(card({ user_image: foreign }), card({ user_image: `${BUCKET}/me?v=1` }))
  expect(shownPictures()).toEqual([DEFAULT_PHOTO, `${BUCKET}/me?imageMogr2/thumbnail/84x`])
  expect(monitored()).toContain(`内容模块讨论区存在非白名单域名内的素材_${foreign}`)
})

it.each([
  ['红利', 'discussion/main/stock/index?stock_id=c1', 0],
  ['正文', 'discussion/main/detail/index?stock_id=c1&subject_id=s1', 0],
  ['查看更多讨论区', 'content-product/discussion/square/index?tab=normal', 1],
])('reports the card and opens a page after a tap on %s', async (text, page, footerReports) => {
  await show(card())
  await host.tap(host.find(text))
  expect(opened()).toEqual([expect.stringContaining(`/h5/v6/pages/${page}`)])
  // Matching against a list also checks its length: each tap reports the card once, and a tap on
  // the footer adds the footer's own report.
  expect(reported('click', 'p-related-column.content_item')).toMatchObject([
    { stock_id: 'c1', subject_id: 's1', tg_id: 7, sub_type2: '55', comp_idx: 2 },
  ])
  expect(reported('click', 'p-related-column.more_discussion')).toHaveLength(footerReports)
})

it("has the operators' link in its head, and one footer", async () => {
  const { toufangData } = record([card(), card()])
  await showAlone(Column, {
    toufangData: { ...toufangData, contentBaseData: { dataLink: '/pages/mine' } },
  })
  expect(shown().filter((text) => text === '查看更多讨论区')).toHaveLength(1)
  await host.tap(viewOf('p-related-column.more'))
  expect(opened()).toEqual([expect.stringContaining('/pages/mine')])
})

it('follows its record, and has no head without a card', async () => {
  // An empty text, null and an empty record each leave no card.
  await show(card({ content: '' }), null, {})
  expect(shown()).toEqual([])
  await changeFeed(record([{ content_info: { content: '只有正文' } }], '常去的地方'))
  const texts = ['常去的地方', 'Varnelo用户', '只有正文', '查看更多讨论区']
  expect(shown()).toEqual(texts)
  // A record without thirdData leaves the old cards in place, whereas a column whose list is null
  // clears them.
  await changeFeed({ toufangData: {} })
  expect(shown()).toEqual(texts)
  await changeFeed(record(null))
  expect(shown()).toEqual([])
})
