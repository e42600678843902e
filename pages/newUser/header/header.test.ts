/*
 * Mounts the header parts of the visitors' page on a simulated iOS host and checks what they draw,
 * which links they open and what they report. A test first sets the answers of the host's
 * services, then mounts one component with `showAlone` and taps or changes it. Time moves only as
 * far as the tests need it, with `pass`, which also lets pending answers arrive.
 */
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { createPlacements } from '@/host/server/services/placements'
import { host } from '@/host/test/ios'
import { EventBus } from '@/renderer'
import {
  changeFeed,
  opened,
  pass,
  reported,
  showAlone,
  shown,
  viewOf,
} from '@/tools/checks/fixtures/feed'
import { loadServerTime } from '@/vrn-api/app/server-time'
import HeaderApp from './header-app.vue'
import NewUsrHeader from './new-usr-header.vue'
import NewUsrNotice from './new-usr-notice.vue'

/**
 * Cuts off the https origin and decodes what is left: %E7%94%B2 reads 甲 again, while %26 stays,
 * because `decodeURI` leaves reserved signs escaped.
 */
const paths = () => opened().map((url) => decodeURI(url.replace(/^https:\/\/[^/]+/, '')))
const fail = () => new Response('', { status: 500 })
/**
 * Never settles, so the component has to manage without the answer; `fail` does answer, with an
 * error.
 */
const never = () => new Promise(() => {})

// Files are kept for half an hour, and a link that is tapped again at once is not followed.
let hours = 0
// `hours` grows with each test, so every test starts at least an hour after the one before, and no
// file from there still counts as fresh.
beforeEach(() => vi.setSystemTime(Date.now() + ++hours * 3600000))
afterEach(() => pass(1500))

const SEARCH = 'jjlc.index.top_search'
/**
 * The link that the bar starts with. It would change to the newer page only for somebody in the
 * gray group.
 */
const OLDER_SEARCH = '/mb/v4/fundlist/search.shtml?nav=fund_search&stat_data=FMvrnW035050002'

/** Beside one that is another app's, and one that is another bar's. */
const WORDS = [
  { sHotWord: '甲', sPlatform: ['1'], isDefaultWord: ['1'], iPriority: 9 },
  { sHotWord: '别的端', sPlatform: ['2'], isDefaultWord: ['1'] },
  { sHotWord: '别处', sPlatform: ['1'], isDefaultWord: ['3'] },
  { sHotWord: '乙', sPlatform: ['1'], isDefaultWord: ['1'], iPriority: 1 },
]

async function showSearch(table: object[], prepare = () => {}) {
  const places = [{ page: '100000000164', position: '1000000001640001' }]
  const contents = [{ componentId: 164, base: { table } }]
  Object.assign(
    host.server.services,
    createPlacements([{ name: 'words', planId: 1, contents, places }]),
  )
  // Runs after the placements are set and before the mount, so that the first request already
  // meets a service that fails or stays silent.
  prepare()
  await showAlone(HeaderApp, {})
  await pass(0)
}

// First, because the page keeps a good gray file.
test.each([
  ['the gray file fails', () => void host.serve('gray_test_config_utf8.js', fail)],
  ['the gray file is silent', () => void host.serve('gray_test_config_utf8.js', never)],
  ['no word is for it', () => {}],
  ['the placements are silent', () => void host.serve('furecom_unified_query_dp_message', never)],
  ['the placements fail', () => void host.serve('furecom_unified_query_dp_message', fail)],
])('when %s the bar has its own text', async (_, prepare) => {
  // The slice holds just the two words for another platform and another bar, so in none of these
  // cases is a hot word left.
  await showSearch(WORDS.slice(1, 3), prepare)
  await pass(1000)
  await host.tap(host.find('海量基金申购费率1折起'))
  expect(paths()).toEqual([OLDER_SEARCH])
})

test('the search bar rolls its own hot words in their order, and its button searches for the one shown', async () => {
  await showSearch(WORDS)
  // The first word comes once more at the end of the roll, and 搜索 is the button.
  expect(shown()).toEqual(['甲', '乙', '甲', '搜索'])
  await host.tap(host.find('乙'))
  // The words' window is three levels above the text. It is given a size and told that it is
  // attached before the roll is observed.
  const window = host.find('乙').parent!.parent!.parent!
  await host.layout(window, { x: 30, y: 50, width: 200, height: 30 })
  await host.fire(window, 'attachedtowindow')
  await host.tap(host.find('搜索'))
  await pass(3000)
  await pass(100)
  await host.tap(host.find('搜索'))
  // A tapped word opens the page with `defaultTxt` alone, while the button adds the word as `w`
  // too. The button takes 甲 at first, and 乙 after 3100 ms.
  expect(paths()).toEqual(
    ['乙', '甲&w=甲', '乙&w=乙'].map((text) => `${OLDER_SEARCH}&defaultTxt=${text}`),
  )
  expect(reported('click', SEARCH).map(({ txt }) => txt)).toEqual(['乙', '甲', '乙'])
})

test('a word with an ampersand is sought whole', async () => {
  // Unescaped, the & would end the parameter, and the page would be handed just "S".
  await showSearch([{ ...WORDS[0], sHotWord: 'S&P500' }])
  await host.tap(host.find('搜索'))
  // The search page decodes it once more than the host.
  expect(paths()).toEqual([`${OLDER_SEARCH}&defaultTxt=S%26P500&w=S%26P500`])
})

test('a page may ask for the entry of the message centre, with a number', async () => {
  await showSearch([])
  const send = async (message: object) => {
    EventBus.$emit('AppMessage', message)
    await pass(0)
    // Drops the two texts of the search bar itself, which leaves the number at the entry.
    return shown().slice(2)
  }
  // A count of "0" draws no number, even though the entry is asked for.
  expect(await send({ isShowMessage: true, msgType: '1', unReadNum: '0' })).toEqual([])
  expect(await send({ isShowMessage: true, msgType: '1', unReadNum: '5' })).toEqual(['5'])
  await host.tap(viewOf('active-header.message_center'))
  expect(opened()).toEqual([expect.stringMatching(/^vrn:\/\/dravo\?business=message/)])
  // After this event the same entry reports another `sub_type2`, while `v1` and `v2` still carry
  // the message's type and count.
  EventBus.$emit('dravoNewUserEvent')
  await pass(500)
  await host.tap(viewOf('active-header.message_center'))
  const message = { v1: '1', v2: '5' }
  expect(reported('click', 'active-header.message_center')).toMatchObject([
    { ...message, sub_type2: '1000000001020224' },
    { ...message, sub_type2: '1000000001220136' },
  ])
  expect(await send({ isShowMessage: false, msgType: '1', unReadNum: '5' })).toEqual([])
})

/**
 * Due for the one minute from 10:30 to 10:31 on iOS, the fourth place of `platArr`. The two times
 * are written differently on purpose of the comparison: both are reduced to digits, and the Z
 * shifts no hours.
 */
const NOTICE = {
  state: 1,
  start_time: '2026-12-25T10:30:00.000Z',
  end_time: '2026-12-25 10:31:00',
  platArr: [0, 0, 0, 1, 0],
  title: '公告',
  link: '/a/b',
}

// Each row changes one condition of a valid notice. A start of 10:30:59 is still ahead, an empty
// end is never valid, and the fifth platform is Android. With `toufangNotice` neither state, time
// nor platform matters, but a title is still needed.
it.each([
  [{}, true],
  [{ state: 0 }, false],
  [{ start_time: '2026-12-25 10:30:59' }, false],
  [{ end_time: '2026-12-25 10:29:59' }, false],
  [{ end_time: '' }, false],
  [{ platArr: [0, 0, 0, 0, 1] }, false],
  [{ toufangNotice: true, state: 0, end_time: '', platArr: undefined }, true],
  [{ toufangNotice: true, title: undefined }, false],
])("shows the file's first notice with %j: %s", async (more, isShown) => {
  host.choose({ time: '2026-12-25T10:30' })
  // Comes after the time is chosen, because the notice is compared with the server's time.
  await loadServerTime(false)
  // The second record is always valid, which proves that it doesn't step in when the first is not
  // due.
  host.serve('newuser_indexnotice.json', () => [{ ...NOTICE, ...more }, NOTICE])
  await showAlone(NewUsrNotice, {})
  await pass(0)
  expect(shown()).toEqual(isShown ? ['公告'] : [])
  if (isShown) await host.tap(host.find('公告'))
  expect(paths()).toEqual(isShown ? ['/a/b'] : [])
  expect(host.requests.filter(({ url }) => url.includes('Bulletin'))).toEqual([])
})

test("a fund's scene has its own notice, and some must have a content", async () => {
  host.choose({ startParams: { fund_code: '1', spid: '2' } })
  const notice = { ...NOTICE, toufangNotice: true }
  // The file's name is made of `fund_code` and `spid`. Both scenes hold the same notice without a
  // content, which is enough for scene 2 but not for scene 3.
  host.server.services['/resources/fundinfo/fundnotice_1_2.json'] = () => ({ 2: notice, 3: notice })
  await showAlone(NewUsrNotice, { scene: 2 })
  await pass(0)
  expect(shown()).toEqual(['公告'])
  await showAlone(NewUsrNotice, { scene: 3 })
  await pass(0)
  expect(shown()).toEqual([])
})

const PLACED = { dpId: 5, reportInfo: { a: 1 } }

// The placement is named in reports only if its position is in `jump_pos_list1`; otherwise the id
// is empty and the info is {}.
it.each([
  ['counted', { jump_pos_list1: [504, 1000000001220005] }, PLACED, 5, '{"a":1}'],
  ['not counted', { jump_pos_list1: [504] }, PLACED, '', '{}'],
  ['missing', {}, undefined, '', '{}'],
])('reports once that it shows: %s', async (_, virtualPosData, data, tg_id, report_info) => {
  const toufangData = { 1000000001220005: { data } }
  await showAlone(NewUsrHeader, { isShow: false, isJiaxi: true, virtualPosData, toufangData })
  expect(shown()).toEqual([])
  // Shown twice with a break between, yet the list below allows one exposure only.
  for (const isShow of [true, false, true]) await changeFeed({ isShow })
  const placement = { tg_id, report_info }
  const exposures = reported('exposure', 'index_newuser_index.new_user_wbt.top_vrn_intro')
  expect(exposures).toMatchObject([{ v1: 2, ...placement }])
  await host.tap(host.find('理财更安心'))
  expect(reported('click', 'new_user_wbt.top_vrn_intro')).toMatchObject([{ v1: '1', ...placement }])
  expect(paths()).toEqual(['/mb/action/safeedu/index.shtml'])
})

test('a season has a picture of its own', async () => {
  const picture = 'https://a.example.com/new-year.png'
  const src = () => host.find({ name: 'Image' }).props.src
  await showAlone(NewUsrHeader, { isShow: true, skin: { isShow: false, skinImg: picture } })
  expect(src()).not.toBe(picture)
  await changeFeed({ skin: { isShow: true, skinImg: picture } })
  // The picture alone is not enough, `isShow` has to be set as well; then the header's own text is
  // gone.
  expect([src(), shown()]).toEqual([picture, []])
})
