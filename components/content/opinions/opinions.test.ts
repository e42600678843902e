/*
 * Checks the column of expert opinions from the outside: the component is mounted in the feed
 * fixtures, its request is served by a fake host, and the tests read the texts, pictures, reports
 * and opened pages that result. A test has to set the reply with `answer` or `host.serve` before
 * `show` mounts the column, because the request goes out on loading. `showPost` does both for a
 * single post.
 */
import { describe, expect, it, onTestFinished, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { toBeijingText } from '@/host/server/services/clock'
import { blocks, BUCKET, noAnswer, pooled } from '@/tools/checks/fixtures/community'
import { shownPictures, STORE } from '@/tools/checks/fixtures/community'
import {
  changeFeed,
  opened,
  pass,
  reported,
  sent,
  showAlone,
  shown,
  viewOf,
} from '@/tools/checks/fixtures/feed'
import { DEFAULT_PHOTO } from '@/vrn-api/constants/settings'
import Column from './p-discussion-chosen.vue'

const QUERY = 'QueryExpertsOpinionColumnDynamicMaterialV2'
/**
 * These stand before the rows even when there are none, so `showPost` cuts them off by their
 * number.
 */
const HEAD = ['达人观点', '查看更多']
const ROW = 'p-discussion-chosen.drgd_item'

const POST = pooled({ cid: 's1', ctype: 1 }, { bizId: 'b1' })
/**
 * Its business id lies within the material, while that of `POST` is handed over apart. Together
 * they cover both places where the request looks for one.
 */
const TOPIC = pooled({ cid: 't1', ctype: '2', bizId: 'b2', topic: '买吗', content: '说说' })

/**
 * The material travels as JSON text inside the reply. The code is text here, and the number 0 in
 * other replies.
 */
function answer(material: object, retcode = '0') {
  const third_data_content = [{ third_data_content: JSON.stringify(material) }]
  host.serve(QUERY, () => ({ retcode, third_data_content }))
}

/**
 * The ids given here come back in the reports: `dpId` as `tg_id`, `opId` as `sub_type2`.
 */
async function show(...itemData: object[]) {
  const toufangData = { dpId: 7, opId: '55', qvsColumnData: { comp_idx: 2 }, itemData }
  await showAlone(Column, { toufangData })
  await pass(100)
}

/**
 * Fields of `post` replace the defaults. The user follows only u2, so the default author u1 is not
 * a followed one. The result is empty when the post is not drawn.
 */
async function showPost(post: object) {
  const subject = { subject_id: 's1', subType: '1', user_id: 'u1', ...post }
  answer({ subject_infos: [subject], user_followed_subject_authors: ['u2'] })
  await show(POST)
  return shown().slice(HEAD.length)
}

/**
 * The vote belongs to t1, the `cid` of `TOPIC`. Each count makes one option, so three counts make
 * a vote that has no layout.
 */
const vote = (vote_status: string, ...counts: unknown[]) => ({
  topic_vote_infos: [
    {
      vote_id: 't1',
      vote_status,
      options: counts.map((nums, index) => ({ nums, description: '甲乙丙'[index] })),
    },
  ],
})

describe('the material', () => {
  it('is asked for once, with the business ids of the items', async () => {
    // The item in the middle has no `product_data`. It must neither add an id nor keep the others
    // from being asked for.
    await show(POST, { product_id: 'bare' }, TOPIC)
    expect(sent(QUERY)).toHaveLength(1)
    expect(sent(QUERY)[0]).toMatchObject({
      third_req_info: [{ third_data_key: 'fucont_experts_opinion_column', third_data_param: '{}' }],
      fund_code: [''],
      sign: '',
      biz_id: ['b1', 'b2'],
    })
  })

  it('is not asked for without items, and the head stands with its link', async () => {
    await show()
    expect([sent(QUERY), shown()]).toEqual([[], HEAD])
    await host.tap(viewOf('p-discussion-chosen.drgd_more'))
    expect(opened()).toEqual([expect.stringContaining('/pages/hangqing/news/news?tab=expert')])
    expect(reported('click', 'p-discussion-chosen.drgd_more')).toMatchObject([
      { tg_id: 7, sub_type2: '55', comp_idx: 2 },
    ])
  })

  it('leaves only the head when no answer comes', async () => {
    const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
    // Restores the console even when an expectation below fails.
    onTestFinished(() => logged.mockRestore())
    host.serve(QUERY, noAnswer)
    await show(POST, TOPIC)
    await pass(5000)
    expect(shown()).toEqual(HEAD)
    expect(logged).toHaveBeenCalled()
  })

  it('comes anew with each load of the placements; while it fails, shows ask for it and the rows stay', async () => {
    answer({ subject_infos: [{ subject_id: 's1', subType: 1, content: '旧' }] })
    await show(POST)
    const place = (...itemData: object[]) =>
      changeFeed({ toufangData: { itemData } }).then(() => pass(100))
    const withRows = (...texts: string[]) => [...HEAD, ...texts]

    host.serve(QUERY, noAnswer)
    await place(POST, TOPIC)
    // The topic has no row yet: after a failed load the column keeps the whole list it had, not
    // only the old texts.
    expect(shown()).toEqual(withRows('旧', 'Varnelo用户'))

    answer({ subject_infos: [{ subject_id: 's1', subType: 1, content: '新' }] })
    // Only the first of the two shows sends a request, since that one is answered. With the first
    // load and the failed one this makes the three counted below.
    for (let show = 0; show < 2; show++) {
      await host.appEvent('onHide')
      await host.appEvent('onShow')
      await pass(100)
    }
    expect(shown().join('')).toBe([...withRows('新', 'Varnelo用户'), '话题#买吗#说说...'].join(''))
    expect(sent(QUERY)).toHaveLength(3)
  })

  it('may be spoiled without taking a row away', async () => {
    // The options are a text of length 2 on purpose: a check of the length alone would take it for
    // two options. The null entries must be passed over, and the number 8 is shown as text.
    answer({
      user_followed_subject_authors: 7,
      subject_infos: [null, { subject_id: 's1', subType: 4, content: 8, user_image: 5, image: 6 }],
      topic_vote_infos: [null, { vote_id: 't1', vote_status: 'OPEN', options: '甲乙' }],
    })
    await show(POST, TOPIC)
    expect(shown().join('')).toBe('达人观点查看更多8Varnelo用户话题#买吗#说说...')
  })

  // The topic is still drawn, from the fields of its own item; only what the community would add
  // is absent.
  it('leaves the topics without their votes after an error code', async () => {
    answer(vote('OPEN', 1, 2), '1001')
    await show(POST, TOPIC)
    expect(shown().join('')).toBe('达人观点查看更多话题#买吗#说说...')
  })
})

describe('a topic', () => {
  // Counts may come as text, and an absent one counts as 0. Without any votes both sides get half.
  it.each([
    [vote('OPEN', 1, 2), ['33%', '67%', '甲', '乙']],
    [vote('OPEN', '7', '1'), ['87%', '13%', '甲', '乙']],
    [vote('OPEN', 0, undefined), ['50%', '50%', '甲', '乙']],
    [vote('CLOSED', 1, 2), []],
    [vote('OPEN', 1, 2, 3), []],
  ])('shows the vote %j', async (material, texts) => {
    answer(material)
    await show(TOPIC)
    // Drops all up to the topic's description, so that only the vote is left. For a vote that is
    // not shown both lists must be empty.
    expect(shown().slice(shown().indexOf('说说...') + 1)).toEqual(texts)
    const bars = host.findAll(({ props }) => /^\d+%$/.test(props.style.width))
    expect(bars.map(({ props }) => props.style.width)).toEqual(texts.slice(0, 2))
  })

  it('keeps the blanks of its title', async () => {
    await show(pooled({ cid: 't9', ctype: 2, topic: 'A B' }))
    // `\s` matches a no-break space too, so either kind of blank passes.
    expect(shown().join('')).toMatch(/#A\sB#/)
  })

  it('is cut to its room', async () => {
    // Each text is one character longer than its room: 35 against 34, and 101 against 100.
    await show(pooled({ cid: 't9', ctype: 2, topic: '长'.repeat(35), content: '文'.repeat(101) }))
    expect(shown().join('')).toContain(`#${'长'.repeat(34)}...#${'文'.repeat(100)}...`)
  })
})

describe('a post', () => {
  // Entities are decoded just once, so `&amp;lt;` ends as `&lt;` and not as a bracket. A text of
  // exactly 100 characters stays whole, and an emoji code that no longer fits is dropped entirely
  // instead of being cut in the middle.
  it.each([
    [{ content: '<strong>好</strong>&lt;b&gt;&amp;lt;<a href="x">看</a>' }, ['好<b>&lt;看']],
    [{ content: '&lt;span&gt;<img src=x>[la/没有]' }, ['<span><img src=x>[la/没有]']],
    [{ content: String.raw`\x41\u4e2d\t"` }, [String.raw`\x41\u4e2d\t"`]],
    [{ content: '长'.repeat(100) }, ['长'.repeat(100)]],
    [{ content: `${'长'.repeat(97)}[la/微笑]` }, [`${'长'.repeat(97)}...`]],
    [{ subType: '18', live_id: '9', content: '今晚见', title: '不显示' }, ['今晚见']],
    [{ subType: '11', title: '题', content: blocks('好[la/微笑]') }, ['题', '好[微笑]']],
    [{ subType: '13', title: '题'.repeat(35) }, [`${'题'.repeat(34)}...`]],
  ])('reads %j', async (post, texts) => {
    expect(await showPost(post)).toEqual([...texts, 'Varnelo用户'])
    expect(host.findAll({ name: 'RichText' })).toEqual([])
  })

  // Kind 18 is a broadcast, drawn only with a `live_id`, which is absent here. Kind 19 has no
  // layout at all. Not even the author is shown.
  it.each(['18', '19'])('of the kind %s is not drawn', async (subType) => {
    expect(await showPost({ subType, content: '视频' })).toEqual([])
  })

  it('shows its emoji as pictures', async () => {
    // Holds an emoji code of each notation, and between them an escaped tag that has to stay text.
    await showPost({ content: '涨了[la/鼓掌]&lt;b&gt;[撇 嘴]' })
    const { children, maxLine } = host.find({ name: 'RichText' }).props
    const parts = JSON.parse(children).children.map(
      ({ content }: any) => content.text ?? content.src,
    )
    expect(parts).toEqual([
      '涨了',
      expect.stringMatching(/\/emoji-la-1\.png$/),
      '<b>',
      expect.stringMatching(/\/emoji-old-2\.png$/),
    ])
    expect(maxLine).toBe(3)
  })

  // The avatar comes last in each list. `cover_image` is not a source of the picture, and
  // `thumbnail` goes before `image`.
  it.each([
    [{}, [DEFAULT_PHOTO]],
    [
      { cover_image: `${BUCKET}/c`, user_image: `${BUCKET}/u?v=2` },
      [`${BUCKET}/u?v=2&imageMogr2/thumbnail/50x`],
    ],
    [{ thumbnail: 'v1abc/0', image: `${BUCKET}/i` }, [`${STORE}abc/0`, DEFAULT_PHOTO]],
    [
      { image_list: [{ origin: 'http://a.example.com/1' }] },
      ['https://a.example.com/1', DEFAULT_PHOTO],
    ],
  ])('finds its pictures in %j', async (post, pictures) => {
    await showPost(post)
    expect(shownPictures()).toEqual(pictures)
  })

  it("names its author, whether the user follows them, and its age by the servers' clock", async () => {
    // 150 minutes are two and a half hours, shown as 2: the age is rounded down.
    const time = toBeijingText(Date.now() - 150 * 60_000)
    const texts = await showPost({ user_id: 'u2', user_name: '老周', time })
    expect(texts).toEqual(['老周', '你的关注', '2小时前'])
  })
})

describe('a tap', () => {
  it.each([
    ['is answered', () => ({ retcode: 0 })],
    ['fails', noAnswer],
  ])('opens the post only when its report to the community %s', async (_, outcome) => {
    // Holds the reply back until `settle` is called, so that the test can see the report sent
    // while no page is open yet.
    let settle = () => {}
    const settled = new Promise<void>((resolve) => (settle = resolve))
    host.serve('UserOperateContent', () => settled.then<unknown>(outcome))
    await showPost({ subType: '13' })
    await host.tap(viewOf(ROW))
    await pass(100)
    expect(reported('click', ROW)).toMatchObject([
      { v1: 's1', id: 's1', item: 1, tg_id: 7, sub_type2: '55', qvs_data: 'q' },
    ])
    expect(sent('UserOperateContent')).toMatchObject([
      { content_uni_ids: [{ content_id: 's1', content_type: 1 }], user_operates: [1] },
    ])
    expect(opened()).toEqual([])

    settle()
    await pass(5000)
    expect(opened()).toEqual([
      expect.stringMatching(/main\/detail\/index\?subject_id=s1&need_snp_row=1&fromDrgd=1/),
    ])
  })

  it('waits a second for the community, opens its page once, and none over a page that was left', async () => {
    // This reply never comes, so only the time limit can open the page.
    host.serve('UserOperateContent', () => new Promise(() => {}))
    await showPost({})
    // The taps and their waits take 800 ms, still under the limit. The next 300 ms pass it, and
    // the two taps together open one page.
    for (let tap = 0; tap < 2; tap++) {
      await host.tap(viewOf(ROW))
      await pass(400)
    }
    expect(opened()).toEqual([])
    await pass(300)
    expect(opened()).toHaveLength(1)

    await pass(2000)
    await host.tap(viewOf(ROW))
    // Hides the page while the tap is still waiting; the count must stay at one.
    await host.appEvent('onHide')
    await pass(5000)
    expect(opened()).toHaveLength(1)
  })

  it('on a text with emoji is one on its post', async () => {
    await showPost({ content: '[la/鼓掌]' })
    await host.tap(host.find({ name: 'RichText' }))
    await pass(2000)
    expect(opened()).toEqual([expect.stringContaining('?subject_id=s1&fromDrgd=1')])
  })

  it('opens a topic by its own id where it has one', async () => {
    await show(pooled({ cid: 't1', ctype: 2, topicId: 't2' }))
    await host.tap(viewOf(ROW))
    await pass(2000)
    expect(opened()).toEqual([expect.stringContaining('?topic_id=t2&')])
  })

  it('opens a topic, but nothing for an item that could not be read', async () => {
    await show({ product_data: '{"materialContent":"spoiled"}' }, TOPIC)
    const [spoiled, topic] = host.findAll({ 'data-stat': ROW })
    // The unreadable item keeps a row that can be tapped, but it has no link and no content id, so
    // the only report is the topic's.
    for (const row of [spoiled, topic]) await host.tap(row).then(() => pass(2000))
    expect(sent('UserOperateContent')).toMatchObject([{ content_uni_ids: [{ content_type: 2 }] }])
    expect(opened()).toEqual([expect.stringMatching(/main\/topic\/index\?topic_id=t1&fromDrgd=1/)])
  })
})
