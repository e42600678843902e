// The wrapper with the news behind it, as the host and the servers see them.
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { h } from 'vue'
import { createPlacements } from '@/host/server/services/placements'
import type { Sample } from '@/host/server/services/placements/sample'
import { host } from '@/host/test/ios'
import { actions, changeFeed, ON_SCREEN, pass, reported } from '@/tools/checks/fixtures/feed'
import { PLACEMENT_SERVICE, showAlone, SUBMIT } from '@/tools/checks/fixtures/feed'
import { WhatsNewCenter } from '@/vrn-models/whats-new'
import { BADGES } from './badges'
import CRedDotWrapper from './c-red-dot-wrapper.vue'

/**
 * Type 3 is news that has no badge: it is delivered and reported, but the entry shows nothing.
 */
const [DOT, NEW, UNMARKED, HOT] = [1, 2, 3, 4]
/**
 * The position is the page id followed by 1, which is how `deliver` builds it; another pairing
 * would miss the delivered news.
 */
const PLACE = { pageId: '7', positionId: '71' }
const clickNews = vi.fn()

interface Entry {
  key?: string
  code: string
  [input: string]: unknown
}

/**
 * Draws one wrapper per entry. The entry's own fields are spread last, so a test can blank
 * `positionId`, or give a second `key` to have two wrappers of one code side by side.
 */
const Entries = ({ entries }: { entries: Entry[] }) =>
  h(
    'div',
    entries.map((entry) => {
      const inputs = { key: entry.code, ...PLACE, stat: `nav.${entry.code}`, ...entry }
      return h(CRedDotWrapper, { ...inputs, onClickNews: clickNews }, () => h('p', entry.code))
    }),
  )

const show = (...entries: Entry[]) => showAlone(Entries, { entries })

/** The plans are numbered from 1. */
async function deliver(kinds: Record<string, number>, { componentId = 601, page = '7' } = {}) {
  // The order of the keys matters: it sets the order of the news and the plan ids. `{ x: HOT, a:
  // DOT }` makes x plan 1 and a plan 2, which reports then carry as `tg_id` 1 and `red_id` P1 for
  // x.
  const samples = Object.entries(kinds).map(([code, redDotType], index): Sample => ({
    name: code,
    planId: index + 1,
    contents: [{ componentId, base: { code, redDotType } }],
    places: [{ page, position: `${page}1` }],
  }))
  // Overwrites the placement services, so a code left out of this delivery is no longer served.
  // That is how tests take news away.
  Object.assign(host.server.services, createPlacements(samples))
  await WhatsNewCenter.fetchNews({ pageId: page })
  await pass(0)
}

const badgesOf = (code: string) => host.findAll({ 'data-stat': `nav.${code}` })

const marksOf = (code: string) =>
  badgesOf(code).map(({ children: [image] }) => {
    // A badge is recognised by its picture turning up in the serialised props of its first child.
    // The plain dot has no picture to match, so a badge without a known one counts as DOT.
    const shows = (picture?: string) => picture && JSON.stringify(image?.props)?.includes(picture)
    return [...BADGES].find(([, { picture }]) => shows(picture))?.[0] ?? DOT
  })

/**
 * What a report says of an entry with news: the plan's number stands in `tg_id` and, after a P, in
 * `red_id`.
 */
const redData = (type: number, planId: number) => ({
  tg_id: planId,
  sub_type2: '71',
  red_data: { is_red: 1, red_type: type, red_id: `P${planId}` },
})

/**
 * Evens out the forms a report may take, so that tests compare values: `red_data` is parsed when
 * it is a text, and a `tg_id` that is missing, empty or zero becomes undefined.
 */
const reportsOf = (kind: 'click' | 'exposure', code: string) =>
  reported(kind, `nav.${code}`).map(({ red_data, tg_id, ...fields }) => ({
    ...fields,
    tg_id: Number(tg_id) || undefined,
    red_data: red_data && typeof red_data === 'string' ? JSON.parse(red_data) : red_data,
  }))

beforeEach(() => {
  vi.spyOn(console, 'log').mockReturnValue()
  clickNews.mockClear()
  // The news centre is shared by the tests, so page 7 is handed an empty set before each;
  // otherwise marks of the test before could show up in the next.
  WhatsNewCenter.addNews({}, '7')
})

describe('an entry', () => {
  it('shows the one mark that the last fetch of its page brought', async () => {
    const codes = [...'abcd']
    await show(...codes.map((code) => ({ code })))
    await deliver({ a: DOT, b: NEW, c: HOT, d: UNMARKED })
    expect(codes.map(marksOf)).toEqual([[DOT], [NEW], [HOT], []])

    // A fetch replaces the page's news as a whole: a is not in it and loses its mark, just as c
    // does by turning into a type without a badge.
    await deliver({ b: HOT, c: UNMARKED, d: DOT })
    expect(codes.map(marksOf)).toEqual([[], [HOT], [], [DOT]])

    // Neither news of another page nor a failed fetch of this one may touch the marks. The failed
    // fetch itself resolves to an empty map, so its result alone does not tell what is on show.
    await deliver({}, { page: '1' })
    host.server.services[`${PLACEMENT_SERVICE}furecom_unified_query_dp_message`] = () => ({
      result: '5',
    })
    expect((await WhatsNewCenter.fetchNews({ pageId: '7' })).size).toBe(0)
    await pass(0)
    expect(codes.map(marksOf)).toEqual([[], [HOT], [], [DOT]])

    // News of component 602 are not for the entries. The fetch succeeded, though, so it still
    // clears what page 7 had.
    await deliver({ b: HOT }, { componentId: 602 })
    expect(codes.flatMap(marksOf)).toEqual([])
  })

  it('loses its mark also when the server names the page by a number', async () => {
    await show({ code: 'a' })
    const content = { componentId: 601, contentBaseData: '{"code":"a","redDotType":1}' }
    // The null has to be skipped without losing the content after it, whose data is JSON with a
    // further JSON text inside.
    const content_list = [null, { content_id: '1', content_data: JSON.stringify(content) }]
    host.server.services[`${PLACEMENT_SERVICE}furecom_unified_query_dp_message`] = () => ({
      retcode: 0,
      result: 0,
      dp_page: 7,
      position_list: [{ dp_position: 71, content_list }],
    })
    await WhatsNewCenter.fetchNews({ pageId: '7' })
    await pass(0)
    expect(marksOf('a')).toEqual([DOT])
    // Were the news filed under the number 7 and cleared under the text '7', the dot would survive
    // this empty delivery.
    await deliver({})
    expect(marksOf('a')).toEqual([])
  })

  it('is cleared, reported and handed on by a tap, though the server is silent', async () => {
    await show({ code: 'a', statConf: { v1: 'x' } })
    await deliver({ a: NEW })
    // Submitting hangs until `answer` is called at the end, so what is checked before that cannot
    // depend on the server's reply.
    let answer!: (answer: object) => void
    const silence = new Promise((resolve) => (answer = resolve))
    host.server.services[PLACEMENT_SERVICE + SUBMIT] = () => silence

    await host.tap(host.find('a'))
    expect(marksOf('a')).toEqual([])
    await host.tap(host.find('a'))
    // Two taps, one action: the second finds no news left to submit. It is still reported and
    // handed on, with an empty object in place of the news.
    expect(actions()).toEqual([{ dp_id: 1, dp_position: '71', dp_channel: 8, action: 2 }])
    expect(clickNews.mock.calls).toEqual([
      [expect.objectContaining({ isNew: false, newData: { code: 'a', redDotType: NEW } })],
      [{}],
    ])
    expect(reportsOf('click', 'a')).toMatchObject([
      { ...redData(NEW, 1), v1: 'x' },
      { tg_id: undefined, v1: 'x' },
    ])
    answer({})
  })

  it('stays cleared when an answer comes that was under way at the tap', async () => {
    await show({ code: 'a' })
    await deliver({ a: DOT })
    const path = `${PLACEMENT_SERVICE}furecom_unified_query_dp_message`
    const service = host.server.services[path]
    host.server.services[path] = async (...args) => {
      // The answer is made first and held back afterwards, so it still contains the dot that the
      // tap removes in the meantime.
      const answer = await service(...args)
      await new Promise((resolve) => setTimeout(resolve, 1000))
      return answer
    }
    const fetching = WhatsNewCenter.fetchNews({ pageId: '7' })
    // The tap falls at 500 ms, in the middle of the 1000 ms that the answer is held; the next wait
    // lets it arrive.
    await pass(500)
    await host.tap(host.find('a'))
    await pass(2000)
    await fetching
    expect(marksOf('a')).toEqual([])
  })

  it('is reported as seen once: by its badge, or else after a second', async () => {
    // The three ways to be seen: a has a badge that comes on screen, b has news without a badge,
    // and c has no news. The `sub_type2` of a's own `statConf` wins over the position that reports
    // otherwise give.
    const entries = [{ code: 'a', statConf: { sub_type2: 'own' } }, { code: 'b' }, { code: 'c' }]
    await show(...entries, { code: 'gone' })
    await deliver({ a: DOT, b: UNMARKED })
    await host.layout(badgesOf('a')[0], ON_SCREEN)
    // Takes `gone` away before its second has passed, so its pending report must be dropped.
    await changeFeed({ entries })
    await pass(5000)
    expect(['a', 'b', 'c', 'gone'].map((code) => reportsOf('exposure', code))).toMatchObject([
      [{ ...redData(DOT, 1), sub_type2: 'own' }],
      [redData(UNMARKED, 2)],
      [{ tg_id: undefined }],
      [],
    ])
  })

  it('goes on hearing when an earlier wrapper of the same code goes', async () => {
    // Both wrappers listen at the same place for the same code. When the first one goes it may
    // cancel its own listening only, not that of the whole place.
    const later = { key: 'later', code: 'a' }
    await show({ code: 'a' }, later)
    await changeFeed({ entries: [later] })
    await deliver({ a: DOT })
    expect(marksOf('a')).toEqual([DOT])
  })

  it('finds news that came before it knew its place', async () => {
    // Without a position the wrapper cannot tell which news are its own. Once the position is set
    // it has to look up what is already there, as no further fetch follows.
    await show({ code: 'a', positionId: '' })
    await deliver({ a: HOT })
    expect(marksOf('a')).toEqual([])
    await changeFeed({ entries: [{ code: 'a' }] })
    expect(marksOf('a')).toEqual([HOT])
  })
})

it('news are told by position, or all of them by their map ids', async () => {
  const [ofPlace, all, alone] = [vi.fn(), vi.fn(), vi.fn()]
  const cancels = [
    WhatsNewCenter.listenNews(PLACE, ofPlace),
    WhatsNewCenter.listenNews({ pageId: '7' }, all),
    WhatsNewCenter.listenNews(alone),
  ]
  await deliver({ x: HOT }, { page: '1' })
  await deliver({ a: DOT })
  cancels.forEach((cancel) => cancel())
  const entry = (code: string) =>
    expect.objectContaining({ newData: { code, redDotType: expect.any(Number) } })
  expect(ofPlace).toHaveBeenLastCalledWith([entry('a')])
  // The ids are page, position and code joined by dots, and news of both pages stay side by side.
  const pairs = [
    ['1.11.x', entry('x')],
    ['7.71.a', entry('a')],
  ]
  // `lastCall` is the list of arguments, hence the extra brackets around the pairs.
  expect([all, alone].map(({ mock }) => mock.lastCall)).toEqual([[pairs], [pairs]])
})

it('who hears of an entry can be cancelled by its place', async () => {
  const hear = vi.fn()
  WhatsNewCenter.listenNew({ ...PLACE, code: 'a' }, hear)
  await deliver({ a: DOT })
  // No callback is passed here: the place and code alone end the listening, so the second delivery
  // goes unheard.
  WhatsNewCenter.cancelListenNew({ ...PLACE, code: 'a' })
  await deliver({ a: HOT })
  expect(hear).toHaveBeenCalledOnce()
})

describe('"more"', () => {
  const more = { code: 'more', codeList: ['a'] }

  // The first news decides: it must be of a code outside the list and of a type with a badge, and
  // "more" then shows the plain dot, even for HOT. In the second row a comes first and is an entry
  // itself, so x behind it does not count. An empty list of entries gives no mark.
  it.each<[Record<string, number>, string[], number[]]>([
    [{ x: HOT, a: DOT }, ['a'], [DOT]],
    [{ a: DOT, x: DOT }, ['a'], []],
    [{ x: UNMARKED }, ['a'], []],
    [{ x: DOT }, [], []],
  ])('with %j beside the entries %j shows %j', async (kinds, codeList, marks) => {
    await show({ ...more, codeList })
    await deliver(kinds)
    expect(marksOf('more')).toEqual(marks)
    await pass(1000)
    // Without a mark it is reported after a second. A marked one waits for its badge to come on
    // screen, which does not happen here, so 1 - 1 = 0 reports.
    expect(reportsOf('exposure', 'more')).toHaveLength(1 - marks.length)
    await deliver({})
    expect(marksOf('more')).toEqual([])
  })

  it('stays unmarked until it knows its place', async () => {
    await deliver({ x: DOT })
    await show({ ...more, positionId: '' })
    expect(marksOf('more')).toEqual([])
    await changeFeed({ entries: [more] })
    expect(marksOf('more')).toEqual([DOT])
  })

  it('loses its dot with the fetch after a tap, until other news come first', async () => {
    await show(more)
    await deliver({ x: DOT })
    await host.tap(host.find('more'))
    await host.tap(host.find('more'))
    // Unlike an entry, "more" keeps its dot on a tap and submits no action. The news go into the
    // report of the first tap; the second has empty `red_data`.
    expect(marksOf('more')).toEqual([DOT])
    expect(actions()).toEqual([])
    const clicks = reportsOf('click', 'more')
    expect(clicks.map(({ red_data }) => red_data)).toEqual([redData(DOT, 1).red_data, {}])
    expect(clickNews.mock.lastCall![0].newData.code).toBe('x')

    await deliver({ x: DOT })
    expect(marksOf('more')).toEqual([])
    // A new key creates the wrapper anew, so that the news were seen must be remembered outside
    // the component.
    await changeFeed({ entries: [{ ...more, key: 'anew' }] })
    expect(marksOf('more')).toEqual([])
    await deliver({ y: DOT })
    expect(marksOf('more')).toEqual([DOT])
  })
})
