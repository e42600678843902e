/*
 * Runs the home page against served answers and checks its header: the hot words in the search bar
 * and the notice below. Each test replaces services before or after the visit, then reads the
 * drawn text, the opened addresses or the sent reports. The last one follows both parts from a
 * failed start to their recovery.
 */
import { expect, test } from 'vitest'
import { calls, comeBack, fail, host, never, pass, refuse } from '@/tools/checks/fixtures/home'
import { reports, sent, serve, visit } from '@/tools/checks/fixtures/home'

const BULLETIN = 'QueryWebpageBulletin'
const DEFAULT_TEXT = '海量基金申购费率1折起'

/**
 * Taps the text and returns every address opened so far, without its origin and decoded, so that
 * expectations can hold readable Chinese.
 */
async function follow(text: string) {
  await host.tap(host.find(text))
  await pass()
  return calls('yg.navigateTo').map(([{ url }]) => decodeURI(url.replace(/^https:\/\/[^/]+/, '')))
}

test("the home page's hot words stand by priority, and each opens the search with itself", async () => {
  await visit()
  const words = host.findAll({ 'data-stat': 'search-entry.search' }).map(({ props }) => props.text)
  // Four words give five entries, because the first one is repeated at the end.
  expect(words).toEqual(['黄金ETF联接', '红利低波', '短债基金', '人工智能', '黄金ETF联接'])
  expect(await follow('人工智能')).toEqual([
    '/h5/v6/pages/entry/search/index?nav=fund_search&sceneType=9&app_navigationBarStyle=fullscreen&backgroundColor=ffededed&stat_data=FMvrnW035050002&defaultTxt=人工智能',
  ])
  expect(reports('search-entry.search')).toMatchObject([
    { txt: '人工智能', sub_type2: '1000000001020094', type: '2' },
  ])
})

test('without them the bar has its own text, which opens the plain search', async () => {
  await visit({ prepare: () => serve('furecom_unified_query_dp_message', fail) })
  const [url] = await follow(DEFAULT_TEXT)
  expect(url).toContain('/search/index?nav=fund_search&stat_data=FMvrnW035050002&sceneType=9')
  expect(url).not.toContain('defaultTxt')
})

/**
 * Only the last entry may show. The others fail on one point each: another page's path, is_valid
 * '0', no title. The last also has its path and flag as strings, which must work like the array
 * and the number.
 */
const DEFAULT_NOTICES = [
  { path: [2], is_valid: 1, notice_title: '公告：别处' },
  { path: [1], is_valid: '0', notice_title: '公告：已停' },
  { path: [1], is_valid: 1 },
  { path: '3,1', is_valid: '1', notice_title: '公告：兜底', jump_link: '/h5/v6/pages/a/index' },
]

const visitWithBulletin = (service: typeof fail) =>
  visit({
    prepare() {
      serve(BULLETIN, service)
      serve('default_notice_utf8.js', () => ({ key_page_default_notice: DEFAULT_NOTICES }))
    },
  })

// An empty but successful answer means silence. Only a refusal or a failed call brings the default
// notice.
test.each([
  ['an answer', () => ({ retcode: '0', title: '公告：休市' }), ['公告：休市']],
  ['an answer with a numeric code', () => ({ retcode: 0, title: '公告：休市' }), ['公告：休市']],
  ['an answer that has nothing to say', () => ({ retcode: '0' }), []],
  ['a refusal', refuse, ['公告：兜底']],
  ['no answer', fail, ['公告：兜底']],
])('the bulletin after %s', async (_, service, shown) => {
  await visitWithBulletin(service)
  expect(host.text().match(/公告：.*/g) ?? []).toEqual(shown)
})

test('the default notice has its own link, and reports name it by its text', async () => {
  await visitWithBulletin(fail)
  expect(await follow('公告：兜底')).toEqual(['/h5/v6/pages/a/index'])
  expect(reports('c-notice.show')).toMatchObject([{ v1: 'vtools', v2: '公告：兜底' }])
})

test('a bulletin that takes the place of the default notice is reported as seen, too', async () => {
  async function see() {
    const bar = host.find({ 'data-stat': 'c-notice.show' })
    // The bar is given a place on the screen and 4 s there, so that it can count as seen.
    await host.layout(bar, { x: 0, y: 50, width: 375, height: 33 })
    await pass(4000)
  }
  await visitWithBulletin(fail)
  await see()
  serve(BULLETIN, () => ({ retcode: '0', title: '公告：休市', bulletin_id: '8' }))
  await host.appEvent('onPullDownRefresh')
  await pass()
  await see()
  expect(reports('c-notice.show').map(({ v1 }) => v1)).toEqual(['vtools', '8'])
})

test.each([
  ['refused', refuse],
  ['silent', never],
])('what %s servers owe the header comes with a later show or pull-down', async (_, service) => {
  const PLACEMENTS = 'furecom_unified_query_dp_message'
  const isAnswered = () => [host.text().includes('公告：休市'), host.text().includes('人工智能')]
  const asked = () => sent(BULLETIN).length
  // What serve returns is put back further down: it is the service that stood there before.
  let placements = service
  await visit({
    prepare() {
      serve(BULLETIN, service)
      placements = serve(PLACEMENTS, service)
    },
  })
  await pass(1000)
  expect(host.text()).toContain(DEFAULT_TEXT)

  // Only the bulletin is mended here, so the show brings it while the words are still missing.
  serve(BULLETIN, () => ({ retcode: '0', title: '公告：休市' }))
  await comeBack()
  expect(isAnswered()).toEqual([true, false])
  serve(PLACEMENTS, placements)
  await host.appEvent('onPullDownRefresh')
  await pass()
  expect(isAnswered()).toEqual([true, true])
  // Once the bulletin has been answered, another show must not ask for it again.
  const before = asked()
  await comeBack()
  expect(asked()).toBe(before)
})
