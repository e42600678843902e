/*
 * Checks the live card, the column around it, the links it opens and the request for a broadcast's
 * state. The column starts with a placed broadcast; a tap on the tab, simulated by raising a
 * provided counter, replaces it with a recommended one whose state is then polled. Time moves only
 * through `pass`, so requests, polling and late answers can be ordered exactly. Services and the
 * cached switch file are renewed before each test, since many tests replace them.
 */
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { h, provide, ref, type Component } from 'vue'
import { host } from '@/host/test/ios'
import { changeFeed, opened, pass, reported, sent } from '@/tools/checks/fixtures/feed'
import { showAlone, shown, viewOf } from '@/tools/checks/fixtures/feed'
import { setSystemInfoSync } from '@/compat/uni/system-info'
import { createLive } from '@/host/server/services/live'
import { removeResponseCache } from '@/vrn-api/app/request/response-cache'
import { getPageInfo } from '@/vrn-api/base/page-info'
import { msgBus } from '@/vrn-api/common/msg-bus'
import { COMMUNITY_PICTURES } from '@/vrn-api/constants/settings'
import { PageSignal } from '@/vrn-services/model/page-signals'
import { checkLiveState } from '@/vrn-services/request/live'
import Column from './c-common-live-chosen.vue'
import Card from './c-live-card.vue'
import { getLivePageUrl } from './links'

const ROOM = {
  live_id: '7001',
  live_state: 5,
  content_id: 'c1',
  popularity: 123456,
  live_title: 'One',
  live_subtitle: 'Two',
}
/**
 * What a click must report for the placement in `showColumn`: `dpId` and `opId` under their report
 * names, the column's own `v1`, and `reportInfo` parsed from its string.
 */
const REPORTED = { tg_id: 9, sub_type2: '71', tg_md: 'tf', v1: 'own', report_info: { a: 1 } }
const STORE = `${COMMUNITY_PICTURES.pictureHost}/pf/0`
const SWITCH_FILE = '/resources/vtools/native_live_room_switch_utf8.json'

beforeEach(() => {
  Object.assign(host.server.services, createLive())
  // A cached switch would let the device rules of one test decide the link in the next.
  removeResponseCache(SWITCH_FILE, { hideLoading: false })
})

// The same link isn't followed twice in a moment.
afterEach(() => pass(2000))

const failure = () => new Response('', { status: 500 })

/** Under an ancestor that provides these. */
const under = (component: Component, provided: object): Component => ({
  // `provide` works only during setup and reaches only descendants, hence a wrapper. It declares
  // no props, so Vue passes the inputs given to it on to its root, the wrapped component.
  setup() {
    for (const [key, value] of Object.entries(provided)) provide(key, value)
    return () => h(component)
  },
})

/**
 * Shared by all tests and never reset; what counts for the column is that the value changes.
 */
const tabTaps = ref(0)

/**
 * Without a room the placement holds no broadcast at all, while an empty object gives the plain
 * `ROOM`. `inputs` come last and may replace `toufangData` as a whole.
 */
async function showColumn(room?: object, inputs?: object) {
  const toufangData = {
    dpId: 9,
    opId: '71',
    reportInfo: '{"a":1}',
    qvsColumnData: { v1: 'own' },
    contentBaseData: { live_column: { audience_targeting_id: 'aud' } },
    thirdData: { live_column: room && { ...ROOM, ...room } },
  }
  await showAlone(under(Column, { [PageSignal.TabTap]: tabTaps }), { toufangData, ...inputs })
  await pass(0)
}

const tapCard = () => host.tap(viewOf('c-common-live-chosen.liveshow'))
const miniPrograms = () => host.calls.filter(([name]) => name === 'yg.openMiniApp')

describe('the card', () => {
  const live_state_and_title = [{ live_state: 'replay', live_state_title: '回看' }]

  // 99999 is still written out, and 100000 is the first to be shortened. The operators' replay
  // text is used for state 13 but not for 8. Without `can_shift`, state 13 is over. A reserved
  // broadcast without a time has no tag.
  it.each<[object, string[]]>([
    [{ live_state: '51' }, ['直播中', '0热度']],
    [{ live_state: 6, popularity: 99999 }, ['直播中', '99,999热度']],
    [{ live_state: 12, popularity: '100000' }, ['直播解读', '10万热度']],
    [{ live_state: 13, can_shift: true, live_state_and_title }, ['回看', '0热度']],
    [{ live_state: 8, can_shift: true, live_state_and_title }, ['直播解读', '0热度']],
    [{ live_state: 13, live_state_and_title }, ['直播结束', '0热度']],
    [{ live_state: 19, js_advance_time: '明天' }, ['直播预告', '明天']],
    [{ live_state: 10 }, []],
    [{ live_state: -111, live_first_title: 'Alone', guest_name: 'Guest' }, []],
    [
      { live_first_title: 'A', live_second_title: 'B', user_name: '1234567890123' },
      ['A', 'B', '123456789012...'],
    ],
    [
      { live_first_title: 'A', live_second_title: '\\x41', user_name: 'U', guest_desc: '\\u0041' },
      ['A', '\\x41', '\\u0041'],
    ],
  ])('shows %j as %j', async (liveData, texts) => {
    // A first title alone shows nothing. Of thirteen letters in a name twelve remain, `guest_desc`
    // takes the place of the user's name, and texts that look like escapes must appear unchanged.
    await showAlone(Card, { liveData })
    expect(shown()).toEqual(texts)
  })

  // The two sources of options are not merged. An empty own object leaves the provided one in
  // force, but a single own option discards it, so `showInfo` is back at its default of true.
  it.each([
    [{}, ['直播中']],
    [{ rounded: false }, ['直播中', '0热度']],
  ])('with the options %j takes all or none of those provided', async (liveCardOption, texts) => {
    const card = under(Card, { liveCardOption: { showInfo: false } })
    await showAlone(card, { liveData: { live_state: 5 }, liveCardOption })
    expect(shown()).toEqual(texts)
  })

  it('lets hearts rise one after the other when it is asked to, until it goes', async () => {
    const asked = ref(false)
    const updateAnimationValue = (value: boolean) => (asked.value = value)
    const card = under(Card, { updateAnimation: asked, updateAnimationValue })
    // One heart counts as four animation starts.
    const hearts = () => host.calls.filter(([name]) => name === 'animation.start').length / 4
    await showAlone(card, { liveData: { live_state: 5 } })
    await pass(5000)
    asked.value = true
    await pass(999)
    // No heart has started in the five seconds before the request, nor 999 ms after it, yet the
    // card has already set the request back to false through `updateAnimationValue`. By 1333 ms
    // two have started.
    expect([hearts(), asked.value]).toEqual([0, false])
    await pass(334)
    expect(hearts()).toBe(2)
    // Removing the card must also stop hearts that were still to come.
    await changeFeed(undefined)
    await pass(1000)
    expect(hearts()).toBe(2)
  })
})

describe('the column', () => {
  // A popularity of 0 gives way to that of the chat room. "soon" can't be read as a time, so the
  // tag disappears while the titles and the author stay.
  it.each<[object, string[]]>([
    [{}, ['直播中', '12.3万热度']],
    [{ live_state: 7, popularity: 0, chat_room: { popularity: 12 } }, ['直播解读', '12热度']],
    [{ live_state: 10, reserve_time: '2026-05-01 09:30:00' }, ['直播预告', '05月01日 09:30']],
    [{ live_state: 10, reserve_time: 'soon' }, []],
  ])('shows a broadcast with %j', async (room, tag) => {
    await showColumn(room)
    expect(shown()).toEqual(['精选直播', '查看更多', 'One', 'Two', 'Varnelo用户', ...tag])
  })

  // The head goes too, not just the card.
  it.each([{ live_state: 8 }, { live_id: '' }, undefined])('is not there for %j', async (room) => {
    await showColumn(room)
    expect(shown()).toEqual([])
  })

  // The answer 12 would turn the tag into a replay, yet the card stays live. Neither a new show
  // nor 30 seconds bring a second request: only broadcasts that came after a tap on the tab are
  // followed.
  it('asks once about the placed broadcast, and keeps its card whatever it hears', async () => {
    host.serve('CheckLiveState', () => ({ retcode: 0, state: 12 }))
    await showColumn({})
    await host.appEvent('onShow')
    await pass(30000)
    expect(sent('CheckLiveState')).toMatchObject([
      { live_id: '7001', hideCgiLoading: true, customBoxErr: true, ignoreSpecialErr: true },
    ])
    expect(shown()).toContain('直播中')
  })

  // Both addresses are moved to https, but only a picture in the community's store has its final 0
  // replaced by a size. An empty origin falls back to the cover.
  it.each([
    [`http://${STORE}/a/0`, `https://${STORE}/a/300`],
    ['http://a.example.com/0', 'https://a.example.com/0'],
    ['', 'https://a.example.com/cover'],
  ])("shows the author's picture %j as %s", async (origin, src) => {
    const subject_info = { image_list: [{ origin }] }
    await showColumn({ subject_info, cover_url: 'https://a.example.com/cover' })
    expect(JSON.stringify(host.findAll({ name: 'Image' })[0].props)).toContain(`"${src}"`)
  })

  // With no placed broadcast, the id alone is enough to load one. Its heat of 86,420 is below
  // 100,000 and so is written in full.
  it('loads a broadcast by its id, and can do without its frame', async () => {
    await showColumn(undefined, { liveId: '7003', hideColumnLayout: true })
    expect(shown()).toEqual([
      '定投三年',
      '我们学到了什么',
      'Varnelo投教课堂',
      '直播解读',
      '86,420热度',
    ])
  })

  it('opens the live room, and reports the tap', async () => {
    await showColumn({})
    await tapCard()
    // `liveId` comes last of the page's own fields because `getLivePageUrl` appends it to the rest
    // of the query; `jump=h5` is added by `useLiveLink`.
    expect(opened()).toEqual([
      expect.stringMatching(
        /\/h5\/v6\/pages\/live\/player\/index\?fch_fm=jxzb&feedsScene=1&offset=1&content_id=c1&liveId=7001&jump=h5.*&liveRoom=1/,
      ),
    ])
    // One tap is reported under two names, with the same fields.
    for (const part of ['live', 'liveshow']) {
      expect(reported('click', `c-common-live-chosen.${part}`)).toMatchObject([
        { ...REPORTED, live_id: '7001', live_state: 5 },
      ])
    }
  })

  it('takes the fresher of two placed broadcasts, and links to the list of all', async () => {
    // Both keys are filled to show that the realtime one wins, which the reported id 7003 proves.
    const thirdData = { live_column: ROOM, live_column_realtime: { ...ROOM, live_id: '7003' } }
    await showColumn(undefined, { toufangData: { thirdData } })
    await host.tap(host.find('查看更多'))
    expect(opened()).toEqual([expect.stringContaining('/pages/hangqing/news/news?tab=live')])
    expect(reported('click', 'c-common-live-chosen.more')).toMatchObject([{ live_id: '7003' }])
  })

  // A known `url` beats everything, and `liveId` beats `subjectId`. With none of them the address
  // is empty rather than a page without a broadcast.
  it.each([
    [{}, ''],
    [{ subjectId: 's1', liveState: 10, offset: 1 }, '/myreserve/index?offset=1&subjectId=s1'],
    [{ subjectId: 's1', liveId: '1' }, '/player/index?liveId=1'],
    [{ liveId: '1', url: '/a' }, '/a'],
  ])('has for %j the address %j', (page, address) => {
    expect(getLivePageUrl(page).replace('/pages/live', '')).toBe(address)
  })

  // The reserve page doesn't start with `LIVE_PLAYER`, so it goes to the mini program even on a
  // device that has the live room.
  it('opens a reserved broadcast in the mini program', async () => {
    await showColumn({ live_state: 16 })
    await tapCard()
    expect(opened()).toEqual([])
    expect(JSON.stringify(miniPrograms())).toMatch(/pages\/live\/myreserve\/index.*liveId=7001/)
  })

  // The inner settings are a JSON string inside the file's JSON, which is why the reader parses
  // twice.
  const file = (given: object) => ({
    native_live_room_switch: [{ app_native_live: JSON.stringify(given) }],
  })
  // The inner text doesn't parse to an object, so the built-in switch applies.
  const BROKEN = { native_live_room_switch: [{ app_native_live: 'broken' }] }

  // A missing or broken file means the built-in switch, whose iOS minimum is 2.4.0. A readable one
  // replaces it whole: with only a black list given, the minimum is 2.4.3 and 2.4.0 is refused.
  // The black list alone falls back to the built-in one when absent. Versions compare by number,
  // so 3.6.0 is below 3.10.0. An Android phone is refused for a kernel value of 0, not for an
  // unknown one.
  it.each<[object, unknown, boolean]>([
    [{ version: '2.4.0' }, new Response('', { status: 404 }), true],
    [{ version: '2.4.0' }, BROKEN, true],
    [{ version: '2.3.9' }, 'busy', false],
    [{ version: '2.4.0' }, file({ modelBlackList: [] }), false],
    [{}, file({ minimumVersion: { ios: '3.10.0' } }), false],
    [{ version: undefined }, file({}), false],
    [{ model: 'Redmi Note 4X' }, file({}), false],
    [{ model: 'Redmi Note 4X' }, file({ modelBlackList: ['X'] }), true],
    [{ model: 'X' }, file({ modelBlackList: ['X'] }), false],
    [{ platform: 'Android', isMoltrin: '0' }, file({}), false],
    [{ platform: 'Android', isMoltrin: '1' }, file({}), true],
    [{ platform: 'Android' }, file({}), true],
  ])('on a device %j with the switch %j has the live room: %s', async (device, given, has) => {
    let answer!: (file: unknown) => void
    // The answer is held back because the device is read only after the switch has arrived; this
    // way the values set below are the ones that count.
    host.server.services[SWITCH_FILE] = () => new Promise((resolve) => (answer = resolve))
    await showColumn({})
    setSystemInfoSync({ systemInfo: { version: '3.6.0', ...device } })
    answer(given)
    await pass(0)
    await tapCard()
    // Counting both ways out shows that a tap never opens the two at once.
    expect([opened().length, miniPrograms().length]).toEqual(has ? [1, 0] : [0, 1])
  })
})

describe('after a tap on the tab', () => {
  // 7101 is the broadcast that the first tap on the tab brings; each later tap brings the next id.
  const checks = (id = '7101') => sent('CheckLiveState').filter(({ live_id }) => live_id === id)

  function tapTab() {
    tabTaps.value++
    // The second empty pass lets the work settle that the first has set off, such as drawing the
    // answer.
    return pass(0).then(() => pass(0))
  }

  async function showRecommended() {
    await showColumn({})
    await tapTab()
  }

  it('another broadcast is followed every 10 s until it ends', async () => {
    await showRecommended()
    // The audience comes from the placement's `contentBaseData` and narrows the recommendation.
    expect(sent('FetchFeeds')).toMatchObject([{ scene: 1, size: 1, adt_pkg_id: 'aud', offset: 0 }])
    expect(shown()).toEqual(expect.arrayContaining(['短债怎么选', '直播中']))
    await pass(9999)
    expect(checks()).toHaveLength(0)
    // Single steps of 10 s let each answer arrive before the next check is due. Six rounds bring
    // just four checks, because the fourth answer ends the broadcast.
    for (let round = 0; round < 6; round++) await pass(10000)
    expect(checks()).toHaveLength(4)
    expect(shown()).toContain('直播解读')
    await tapCard()
    // The address carries the audience and no `content_id`, as `withLiveState` builds it.
    expect(opened()[0]).toContain('offset=1&audience_targeting_id=aud&liveId=7101')
  })

  // The number is how many checks run before the stop: none for a hide or a jump, which come
  // before the first 10 s are over, and one where its own answer is the cause. The state 8 of a
  // failed check must not be taken over, so the title stays.
  it.each<[string, () => unknown, number]>([
    ['a hide', () => host.appEvent('onHide'), 0],
    ['a jump', tapCard, 0],
    ['a failed check', () => host.serve('CheckLiveState', () => ({ retcode: 7, state: 8 })), 1],
    ['state 16', () => host.serve('CheckLiveState', () => ({ retcode: 0, state: 16 })), 1],
    ['no state', () => host.serve('CheckLiveState', () => ({ retcode: 0 })), 1],
  ])('%s stops the checks until the next show', async (_name, act, count) => {
    await showRecommended()
    await act()
    for (let round = 0; round < 3; round++) await pass(10000)
    expect(checks()).toHaveLength(count)
    expect(shown()).toContain('短债怎么选')
    await host.appEvent('onShow')
    await pass(10000)
    expect(checks()).toHaveLength(count + 1)
  })

  // Covers two ways to leave a timer behind: the tap's answer arrives while the page is hidden,
  // and the column is removed just after the page shows again.
  it('nothing is checked for a page that was hidden meanwhile, or a column that has gone', async () => {
    await showColumn({})
    await host.appEvent('onHide')
    await tapTab()
    await pass(10000)
    await host.appEvent('onShow')
    await changeFeed(undefined)
    await pass(10000)
    expect(checks()).toEqual([])
  })

  it('a late answer leaves the broadcast of a newer tap', async () => {
    await showColumn({})
    const answers: ((answer: object) => void)[] = []
    host.serve('FetchFeeds', () => new Promise((resolve) => answers.push(resolve)))
    await tapTab()
    await tapTab()
    // The second request is answered first; the first answer then arrives late and must not
    // replace it.
    for (const [tap, title] of [
      [1, 'Newer'],
      [0, 'Older'],
    ] as const) {
      const live_info = { ...ROOM, live_id: title, live_title: title }
      answers[tap]({ retcode: 0, feeds_item_list: [{ live_info }] })
      await pass(0)
    }
    expect(shown()).toContain('Newer')
  })

  it('a state belongs to its broadcast', async () => {
    await showRecommended()
    host.serve('CheckLiveState', () => ({ retcode: 0, state: 12 }))
    await pass(10000)
    // The next broadcast starts with its own state and not with the 12 just heard for the previous
    // one.
    await tapTab()
    expect(shown()).toContain('直播中')
    await pass(10000)
    expect(shown()).toContain('直播解读')

    await tapTab()
    let answer!: (late: object) => void
    // The check of the third broadcast is left open until the fourth is on show. Its late state 8
    // must neither change the new card nor stop its checks.
    host.serve('CheckLiveState', () => new Promise((resolve) => (answer = resolve)))
    await pass(10000)
    await tapTab()
    answer({ retcode: 0, state: 8 })
    await pass(0)
    expect(shown()).toContain('直播中')
    await pass(10000)
    expect(checks('7104')).toHaveLength(1)
  })

  // An error or an empty list keeps what is shown. An item without live data counts as an answer,
  // though, and brings back the placed broadcast.
  it.each([
    [{ retcode: 7, feeds_item_list: [{}] }, '短债怎么选'],
    [{ retcode: 0, feeds_item_list: [] }, '短债怎么选'],
    [{ retcode: 0, feeds_item_list: [{}] }, 'One'],
  ])('the answer %j leaves %s', async (answer, title) => {
    await showRecommended()
    host.serve('FetchFeeds', () => answer)
    await tapTab()
    expect(shown()).toContain(title)
  })
})

const FAILED = 'CheckLiveState, msg: Request failed with status code 500'

// A missing `retcode` settles as -1, a numeric string as its number and other text as NaN. The
// call doesn't reject even on a failed request, and the user is told of that failure only when
// `customBoxErr` is false.
it.each<[unknown, object, number, string, string[]]>([
  [{}, {}, -1, '直播CGI返回错误码不为0', []],
  [{ retcode: '0' }, { hideCgiLoading: false }, 0, '', ['加载中...', 'hideLoading']],
  [{ retcode: 'x' }, {}, NaN, '', ['[x]系统繁忙，请稍后重试']],
  [failure(), {}, -1, FAILED, []],
  [failure(), { customBoxErr: false }, -1, FAILED, ['网络异常，请稍后重试']],
])('a call settles after %j with the options %j', async (answer, options, retcode, log, told) => {
  await showAlone(Card, {})
  // Spied on only after rendering, so events from mounting the card aren't counted.
  const emit = vi.spyOn(msgBus, 'emit')
  onTestFinished(() => emit.mockRestore())
  host.serve('CheckLiveState', () => answer)
  const call = checkLiveState({ live_id: '1' }, options)
  // The clock has to move before the call is awaited, as nothing else would drive it to its end.
  await pass(5000)
  expect(await call).toMatchObject({ retcode })
  expect(JSON.stringify([host.reports, host.calls])).toContain(log)
  const notices = emit.mock.calls.map(
    ([event, notice]) => notice?.content ?? event.slice('view.'.length),
  )
  expect(notices).toEqual(told)
})

it('a state is asked of the main site, wherever the page stands', async () => {
  await showAlone(Card, {})
  const page = getPageInfo()
  const mainHost = page.host
  // `getPageInfo` is changed in place below, so without this later tests would keep the foreign
  // host.
  onTestFinished(() => void (page.host = mainHost))
  page.host = 'www.bravik.example.com'
  await Promise.all([checkLiveState({ live_id: '7001' }), pass(0)])
  const asked = host.requests.find(({ url }) => url.includes('CheckLiveState'))!
  expect(new URL(asked.url).host).toBe(mainHost)
})
