// What experts have written, and the topics that people vote on.
import { AHEAD_OF_UTC, toBeijingText } from '../clock'
import { BUCKET, PEOPLE, PICTURE_STORE, type Person } from './people'

const HOUR = 3600000
const DAY = 24 * HOUR

/** The content of an article. */
export const paragraphs = (...texts: string[]) =>
  JSON.stringify(texts.map((value) => ({ tag: 'text', class: '', value })))

/** When it was last so many hours after midnight in Beijing. */
const lastAt = (hours: number, now: number) => now - ((now + AHEAD_OF_UTC - hours * HOUR) % DAY)

/** Written some days ago at a time of day, in hours, so that it gets older while people look on. */
const post =
  (subject_id: string, by: Person, days: number, hours: number, more: object) => (now: number) => ({
    subject_id,
    user_id: by.id,
    user_name: by.name,
    user_image: by.image,
    time: toBeijingText(lastAt(hours, now) - days * DAY),
    ...more,
  })

export const POSTS = {
  s7201: post('s7201', PEOPLE.analyst, 0, 8, {
    subType: '11',
    title: '利率下行，债基还能拿多久？',
    content: paragraphs(
      '今年债市走得很稳，不少朋友问要不要止盈。',
      '我的看法是：<strong>看这笔钱什么时候用</strong>。一年以上不用的，不必为几天的波动折腾；三个月内要用的，换成短债更踏实。',
    ),
    thumbnail: 'v1post-curve/0',
  }),
  s7202: post('s7202', PEOPLE.saver, 0, 10.1, {
    subType: '4',
    content:
      '定投红利指数满两年，今天终于翻红了[la/大笑][la/涨] 跌的时候没停，才攒下这些便宜的份额。',
    image_list: [{ origin: `${PICTURE_STORE}/post-sprouts/0` }],
  }),
  s7203: post('s7203', PEOPLE.walker, 2, 8.5, {
    subType: '1',
    content:
      '年底给账户做了一次体检：股债比例从六四漂到了七三，卖掉一点涨得多的，补回债基。再平衡不是为了多赚，是为了下一次下跌时还睡得着。',
  }),
  s7204: post('s7204', PEOPLE.analyst, 10, 10, {
    subType: '13',
    title: '三季报里的基金经理们：加仓了制造业，也留足了现金',
    content: paragraphs('翻完两百份季报，有三个变化值得留意。', '第一，持仓更分散了。'),
    image: `${BUCKET}/posts/post-city`,
  }),
}

const vote = (vote_id: string, vote_status: string, counts: Record<string, number>) => ({
  vote_id,
  vote_status,
  options: Object.entries(counts).map(([description, nums]) => ({ description, nums })),
})

const VOTES = {
  t7301: vote('t7301', 'OPEN', { 先还房贷: 1286, 拿去定投: 2140 }),
  t7302: vote('t7302', 'OPEN', { 会: 0, 不会: 0 }),
  t7303: vote('t7303', 'CLOSED', { 科技: 5120, 红利: 4870 }),
}

/** The business id under which the material of a post or topic is kept. */
export const toBizId = (id: string) => `biz-${id}`

export function findOpinions(bizIds: string[], now: number) {
  const pick = <T>(table: Record<string, T>) =>
    Object.entries(table).flatMap(([id, entry]) => (bizIds.includes(toBizId(id)) ? [entry] : []))
  return {
    user_followed_subject_authors: [PEOPLE.analyst.id],
    subject_infos: pick(POSTS).map((write) => write(now)),
    topic_vote_infos: pick(VOTES),
  }
}
