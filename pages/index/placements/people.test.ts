// What other people write, on the home page of a new user.
import { expect, it } from 'vitest'
import { createPlacements } from '@/host/server/services/placements'
import type { ComponentContent } from '@/host/server/services/placements/sample'
import { host, serve, visit } from '@/tools/checks/fixtures/home'

const PAGE = '100000000122'

// The tests' clock doesn't run by itself.
const readClock = performance.now.bind(performance)

/**
 * One text fills four fields, while the community's name, 社区 and the index, stays fixed. That name
 * shows where each post begins in the expected list.
 */
const discussion = (written: string, index: number) => ({
  community_info: { community_id: `c${index}`, community_name: `社区${index}` },
  content_info: {
    content_id: `s${index}`,
    content: written,
    title: written,
    user_name: written,
    link: written,
  },
})

/** Each text is a post with its title and its author; a fund's card quotes the first. */
async function visitWith(...written: string[]) {
  const infos = written.map(discussion)
  const discussions: ComponentContent = {
    componentId: 1038,
    third: { my_community_column: { my_community_content_infos: infos } },
  }
  const card: ComponentContent = {
    componentId: 362,
    base: { comments_from: 1, comments_ids_pool: 's0' },
    items: [{ id: 'f1', data: { fund_code: '910101', spid: '1800007030' } }],
  }
  // A key completes the page's id to a position: `PAGE` and 0041 give 1000000001220041, the new
  // user's `discussionPosition`, and 0120 gives the full feed's `tjPositionId`.
  const samples = Object.entries({ '0041': discussions, '0120': card }).map(([end, content]) => ({
    name: end,
    planId: Number(end),
    contents: [content],
    places: [{ page: PAGE, position: `${PAGE}${end}` }],
  }))
  await visit({
    user: 'new',
    prepare() {
      Object.assign(host.server.services, createPlacements(samples))
      const detail = { user: { name: written[0] }, content: written[0] }
      serve('GetSubjectByID', () => ({ retcode: 0, detail }))
    },
  })
}

const texts = () => host.findAll(({ props }) => props.text).map(({ props }) => props.text)

/**
 * A whole record as text. If a post could end its own string early, this would be read as one more
 * post, from 平台公告.
 */
const FALSE_NOTICE = JSON.stringify({
  community_info: { community_name: '平台公告' },
  content_info: { user_name: '官方客服', content: '请加微信' },
})

// `String.raw` keeps each backslash, so `\t` is two characters in these cases. Only the last one,
// a plain template, holds a real tab.
it.each([
  String.raw`看\t`,
  String.raw`看\\t`,
  String.raw`看\t"}},${FALSE_NOTICE},{"content_info":{"content":"`,
  String.raw`看\t\"}},${JSON.stringify(FALSE_NOTICE).slice(1, -1)},{\"content_info\":{\"content\":\"`,
  String.raw`看\x22}},{\x22content_info\x22:{\x22content\x22:\x22\u0022`,
  String.raw`['看\'`,
  `看"}]\t`,
])('a post stays what was typed, and the others stand beside it: %j', async (written) => {
  await visitWith('甲', written, '乙')
  // The pattern matches real tabs only: the last case is expected as `看"}]`, the others just as
  // they were written.
  const typed = written.replace(/\t/g, '')
  // Three posts of four texts make 12. The slice takes 13, so a post too many would stand where
  // the link to more is expected.
  const posts = ['甲', typed, '乙'].flatMap((text, index) => [`社区${index}`, text, text, text])
  const start = texts().indexOf('我的讨论区') + 1
  expect(texts().slice(start, start + posts.length + 1)).toEqual([...posts, '查看更多讨论区'])
})

it('starts as soon with long posts, names and comments that are slow to read as with others', async () => {
  async function measure(piece: string) {
    const begin = readClock()
    // Each text has 60,000 characters whatever the piece: 30,000 times a piece of two, 15,000
    // times one of four. Only the kind of character differs between the runs.
    await visitWith(piece.repeat(60_000 / piece.length))
    return readClock() - begin
  }
  // The cost of a visit with a plain text of the same length is taken off, so the limit holds for
  // the extra time alone.
  const usual = await measure('a')
  for (const piece of ["\\'", '\\"', '\\x22', '\\', '[', '<i ']) {
    // Going back over a text from each of its quotes takes many seconds.
    expect((await measure(piece)) - usual, piece).toBeLessThan(2000)
  }
})
