// The page as the host sees it. Real drags, and how it looks: tools/checks/browser/message.check.ts.
import { afterEach, describe, expect, it, vi } from 'vitest'
import { TRADING_DAY, type Circumstances } from '@/host/circumstances'
import type { Service } from '@/host/server/service'
import { installTestHost } from '@/host/test'
import type { NativeView } from '@/host/tree'

/**
 * Set anew by each visit. The helpers below read it when they are called, so they speak to the
 * latest host.
 */
let host: ReturnType<typeof installTestHost>

/**
 * What belongs to Circumstances, such as user or hostVersion, goes on to the test host unchanged.
 */
interface Visit extends Partial<Circumstances> {
  platform?: 'ios' | 'android'
  /** In place of the sample server's list. */
  list?: Service
  /**
   * Text that the page finds under catListLocal when it starts.
   */
  cache?: string
  /** The account that the cache was saved for. */
  owner?: unknown
}

/** Starts the bundle anew, on a host and a sample server of its own. */
async function visit({ platform = 'ios', list, cache, owner, ...circumstances }: Visit = {}) {
  // Without the reset, importing main again would give the module already loaded, and the page
  // wouldn't start a second time.
  vi.resetModules()
  // Many cases provoke errors. The spy keeps them out of the output and lets a test ask for them.
  vi.spyOn(console, 'error').mockReturnValue()
  host = installTestHost({ platform, ...circumstances })
  // Has to be in place before host.start, or the first request would get the sample server's list.
  if (list) host.serve('GetCategoryBrief', list)
  await import('./main')
  // Imported after the reset, so that it is the same instance that the page uses.
  const { localStorageAlias } = await import('@/vrn-api/common/local-storage')
  if (cache) localStorageAlias.setItem('catListLocal', cache)
  if (owner) host.store.set('catListLocalVruin', owner)
  await host.start()
  // Only the sample list is sure to have this row. With a list of its own, or for a visitor, the
  // test does the waiting.
  if (!list && circumstances.user !== 'visitor') await see('平台通知')
  // Reads when called, so a test gets what the page has stored by then.
  return { readCache: (): string => localStorageAlias.getItem('catListLocal') }
}

// Runs after a failed test too, so a clock that was still faked doesn't reach the next one.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * No usable answer at all, while refuse below answers properly with a retcode that isn't 0.
 */
const fail: Service = () => new Response('', { status: 500 })
const refuse = () => ({ retcode: '123' })
/**
 * Keeps a load open, for what has to show without an answer.
 */
const never: Service = () => new Promise(() => {})
/**
 * Accepts null among the entries, for lists that are broken.
 */
const listOf =
  (...category_brief_info: (object | null)[]): Service =>
  () => ({ retcode: '0', category_brief_info })

/**
 * The method only has to occur in the address. Bodies come parsed, in the order of sending.
 */
const sent = (method: string) =>
  host.requests.filter(({ url }) => url.includes(method)).map(({ body }) => JSON.parse(body))
/**
 * The name is cut off, so calls('yg.navigateTo')[0][0] is the first argument of the first call.
 */
const calls = (name: string) =>
  host.calls.filter(([call]) => call === name).map(([, ...args]) => args)
/**
 * Compares the end of the text, so tests can leave out what comes before the name.
 */
const reports = (name: string) =>
  host.reports.filter(([text]) => text.endsWith(name)).map(([, fields]) => fields)

/**
 * Tries again until the text is there, and so also waits for requests and drawing.
 */
const see = (text: string) => vi.waitFor(() => expect(host.text()).toContain(text))
const tap = (text: string) => host.tap(host.find(text))
async function comeBack() {
  await host.appEvent('onHide')
  await host.appEvent('onShow')
}
const tapClear = () => host.tap(host.find({ accessibilityLabel: '清除未读' }))

/**
 * A row is known by its switched-off scrolling together with a text inside it.
 */
const rowOf = (name: string) =>
  host.find((view) => view.props.scrollEnabled === false && host.text(view).includes(name))

/**
 * Climbs from parent to parent until it meets the row or runs out of parents.
 */
const isIn = (view: NativeView | undefined, row: NativeView): boolean =>
  view !== undefined && (view === row || isIn(view.parent, row))

/**
 * Rows share the texts of their buttons, so the text alone could find the button of another row.
 */
const press = (name: string, text: string) =>
  host.tap(host.find((view) => view.props.text === text && isIn(view, rowOf(name))))

/**
 * Gives only the offsets where a drag starts and ends; where the row comes to rest is up to the
 * page.
 */
async function slide(name: string, from: number, to: number) {
  await host.fire(rowOf(name), 'scrollbegindrag', { contentOffset: { x: from, y: 0 } })
  await host.fire(rowOf(name), 'scrollenddrag', { contentOffset: { x: to, y: 0 } })
}

/** Where the page has last sent a row. */
const slideOf = (name: string) =>
  calls('ui.scrollToWithOptions')
    .filter(([id]) => id === rowOf(name).id)
    .at(-1)?.[1][0].x

describe('loading', () => {
  // An empty cache, JSON that breaks off, and a list with nothing but null: no row may come of
  // them, and the start must go on.
  it.each(['', '[{', '[null]'])(
    'shows nothing before the answer with the cache "%s"',
    async (cache) => {
      // Replaced when the request arrives, so the test chooses the moment of the answer.
      let respond = (_body: object) => {}
      await visit({ cache, list: () => new Promise((resolve) => (respond = resolve)) })
      // The exact text rules out both early rows and an early notice of failure.
      expect(host.text()).toBe('消息\n慢慢变富')
      expect(host.findAll({ accessibilityLabel: '清除未读' })).toEqual([])
      // The content has a real backslash before x41. It has to reach the screen as it is, not
      // turned into the letter A.
      respond({ retcode: '0', category_brief_info: [{ category: 1, content: 'as typed: \\x41' }] })
      await see('as typed: \\x41')
      expect(sent('GetCategoryBrief')).toHaveLength(1)
    },
  )

  it('shows the rows of the last visit before the answer', async () => {
    // A first visit writes the cache, so the test needn't know its format.
    const cache = (await visit()).readCache()
    await visit({ cache, list: never })
    await see('平台通知')
  })

  // All three cases get rows saved for the existing user, and the list fails, so whatever shows
  // comes from the cache.
  it.each([
    ['existing', true],
    ['second', false],
    ['visitor', false],
  ] as const)("shows the existing user's stored rows to the %s one: %s", async (user, isShown) => {
    const cache = (await visit()).readCache()
    const owner = host.store.get('catListLocalVruin')
    await visit({ user, cache, owner, list: fail })
    await see(isShown ? '平台通知' : '页面加载失败')
    // Looks through the flushes rather than the final text, to find a row that was drawn only for
    // a moment.
    expect(JSON.stringify(host.flushes).includes('平台通知')).toBe(isShown)
  })

  it('binds rows that name no account to the first who sees them', async () => {
    const cache = (await visit()).readCache()
    const owner = host.store.get('catListLocalVruin')
    // The cache comes without its owner here; the page has to store one, equal to that of the
    // first visit.
    await visit({ cache, list: never })
    await see('平台通知')
    expect(host.store.get('catListLocalVruin')).toBe(owner)
  })

  it('drops its rows when it takes over another login', async () => {
    await visit()
    // The login changes while the first request is under way, and the next request fails. Rows of
    // the former login would otherwise stay on screen for the second person.
    host.serve('GetCategoryBrief', () => {
      host.choose({ user: 'second' })
      host.serve('GetCategoryBrief', fail)
      return { retcode: '61610099' }
    })
    await comeBack()
    await see('页面加载失败')
  })

  // The last case holds the first half of a surrogate pair, which is no complete character and
  // can't be encoded as valid UTF-8.
  it.each([
    ['no answer', fail],
    ['a refusal', refuse],
    ['a null entry', listOf(null)],
    ['half an emoji in a name', listOf({ category: 1, category_name: '\ud83d' })],
  ])('offers to try again after %s', async (_, list) => {
    await visit({ list })
    await see('页面加载失败')
    host.serve('GetCategoryBrief', listOf({ category: 1, content: 'Hello' }))
    await tap('点击重试')
    await see('Hello')
  })

  it('tells the time of an update only when there was one', async () => {
    await visit()
    vi.useFakeTimers()
    const pullDown = async () => {
      await host.appEvent('onPullDownRefresh')
      await vi.advanceTimersByTimeAsync(900)
      return host.text().includes('数据更新至')
    }
    host.serve('GetCategoryBrief', fail)
    const afterFailure = await pullDown()
    // An empty list is an answer all the same, so it counts as an update.
    host.serve('GetCategoryBrief', listOf())
    expect([afterFailure, await pullDown()]).toEqual([false, true])
    vi.useRealTimers()
  })

  it('gives up after 20 s, and takes the notice away for a retry', async () => {
    vi.useFakeTimers()
    await visit({ list: never })
    // 19 s lie within the limit and the 20.5 s reached below lie past it.
    await vi.advanceTimersByTimeAsync(19_000)
    expect(host.text()).not.toContain('失败')
    await vi.advanceTimersByTimeAsync(1500)
    vi.useRealTimers()
    await see('页面加载失败')
    await tap('点击重试')
    // The retry is still waiting, since its list doesn't come either, so the notice must be gone
    // by the tap alone.
    expect(host.text()).not.toContain('失败')
  })

  it('does not call an empty list a failure', async () => {
    await visit({ list: listOf() })
    await see('暂无消息')
    expect(host.text()).not.toContain('点击重试')
  })

  it('loads anew with each show, and has the host count the unread messages', async () => {
    await visit()
    for (const content of ['News', 'More news']) {
      host.serve('GetCategoryBrief', listOf({ category: 1, content }))
      await comeBack()
      await see(content)
    }
    // Two events for three loads: one for each return to the page, none for the first show.
    expect(calls('yg.onEvent')).toEqual(Array(2).fill([{ event: 'messageNumShouldUpdate' }]))
  })

  it('keeps its rows when a load fails, of which the app hears', async () => {
    await visit()
    host.serve('GetCategoryBrief', fail)
    await comeBack()
    // Waiting for the error first makes sure that the load has failed before the rows are checked.
    await vi.waitFor(() => expect(console.error).toHaveBeenCalledWith(expect.any(Error)))
    expect(host.text()).toContain('平台通知')
  })
})

describe('rows', () => {
  it('report their buttons once as they open', async () => {
    await visit()
    await slide('平台通知', 0, 30)
    await slide('平台通知', 164, 170)
    // 164 is also where the second drag begins: the row was open by then, so the two reports below
    // come from the first drag alone.
    expect(slideOf('平台通知')).toBe(88 + 76)
    expect(reports('p-msg-class.item_button')).toMatchObject([
      { evt: 'brow', v6: '平台通知', v8: 1, v9: 0 },
      { evt: 'brow', v6: '平台通知', v8: 1, v9: 1 },
    ])
  })

  // Each case starts with an open row, and the last offset sent to it has to be 0, which is
  // closed.
  it.each([
    ['the page hides', () => host.appEvent('onHide')],
    ['it is pulled down', () => host.appEvent('onPullDownRefresh')],
    ['all is to be cleared', tapClear],
    ['another one is tapped', () => tap('互动消息')],
  ])('close when %s', async (_, happen) => {
    await visit()
    await slide('平台通知', 0, 30)
    await happen()
    expect(slideOf('平台通知')).toBe(0)
  })

  it('keep their mark until the server has taken it away', async () => {
    await visit()
    host.serve('SetMsgRead', refuse)
    await press('互动消息', '标记已读')
    await see('标记失败')
    expect(host.text()).toContain('99+')

    host.serve('SetMsgRead', () => ({ retcode: 0 }))
    await press('互动消息', '标记已读')
    await vi.waitFor(() => expect(host.text()).not.toContain('99+'))
    // Index 0 is the refused attempt.
    expect(sent('SetMsgRead')[1]).toMatchObject({
      category: 3,
      category_detail_id: '3001',
      seq: 103,
    })
    // Both presses are reported, the refused one too.
    expect(reports('p-msg-class.item_button')).toMatchObject(Array(2).fill({ evt: 'click', v9: 0 }))
  })

  it('that are all read leave nothing to clear', async () => {
    // The only row with unread messages, so marking it leaves none on the whole page.
    await visit({ list: listOf({ category: 1, unread_num: 2, unread_type: 1 }) })
    await see('标记已读')
    await tap('标记已读')
    await vi.waitFor(() => expect(host.text()).not.toContain('标记已读'))
    await tapClear()
    await see('暂无未读消息')
  })

  it('lead to the list of their messages, or to a mini program', async () => {
    await visit()
    await tap('互动消息')
    expect(reports('message_index_index.sort_list.person')).toMatchObject([{ v3: 1, v4: '99+' }])
    // Leaves the domain open, and asks only that category comes first among the parameters.
    expect(calls('yg.navigateTo')[0][0].url).toMatch(
      /^https:\/\/[^/]+\/h5\/v6\/pages\/basic-product\/message\/list\/index\?category=3&/,
    )
    await tap('我的客服')
    await vi.waitFor(() => expect(calls('yg.openMiniApp')).toHaveLength(1))
  })
})

/** Answers a held load with the list that the server had when it was asked. */
function holdList() {
  // One resolver for each held load, in the order of asking.
  const answers: (() => void)[] = []
  // serve hands back the service it replaces, which is what the new one calls for the real answer.
  const service: Service = host.serve('GetCategoryBrief', async (...args) => {
    const answer = await service(...args)
    // The answer is taken before the wait, so it still has rows that are deleted in the meantime.
    await new Promise<void>((resolve) => answers.push(resolve))
    return answer
  })
  return answers
}

it('never brings back what was deleted', async () => {
  await visit()
  const answers = holdList()
  await comeBack()
  await vi.waitFor(() => expect(answers).toHaveLength(1))
  await press('互动消息', '删除')
  await tap('确认')
  await see('删除成功')
  const isGone = () => expect(host.text()).not.toContain('互动消息')
  isGone()

  // Asked again, since nobody knows which of the two the server took first.
  answers[0]()
  // The second request shows that the answer from before the deletion was not taken as the last
  // word.
  await vi.waitFor(() => expect(answers).toHaveLength(2))
  isGone()
  // Later loads fail, but the second one has its answer already and is only held back.
  host.serve('GetCategoryBrief', fail)
  await comeBack()
  answers[1]()
  await see('平台通知')
  isGone()

  const { stored } = host
  // The host keeps the value as JSON, so one parse gives the text that visit expects as its cache.
  await visit({ list: never, cache: JSON.parse(stored.catListLocal) })
  await see('平台通知')
  isGone()
})

it('deletes a row whose deletion the phone has slept over, and claims no failure', async () => {
  await visit()
  // Only Date is faked. Timers run on as usual while the clock jumps ahead by 3,600,000 ms, an
  // hour, in the middle of the request.
  vi.useFakeTimers({ toFake: ['Date'] })
  host.serve('DeleteMsg', () => {
    vi.setSystemTime(Date.now() + 3_600_000)
    return { retcode: '0' }
  })
  await press('互动消息', '删除')
  await tap('确认')
  await see('删除成功')
})

it('keeps all marks when they could not be cleared', async () => {
  await visit()
  host.serve('SetMsgRead', fail)
  await tapClear()
  await tap('确认')
  await see('清除失败')
  expect(host.text()).toContain('99+')
  // The report belongs to success alone.
  expect(reports('toast.clear_unread_finish')).toEqual([])
})

// On iOS the title shows in brackets and a tap sends no read mark; on Android the title is left
// out and the tap marks the category as read.
it.each([
  ['ios', '13505', true, []],
  ['android', '14829', false, [{ category: 8 }]],
] as const)('%s has its own experiments and assistants', async (platform, exp, hasTitle, read) => {
  await visit({ platform, list: listOf({ category: 8, title: { value: 'Tip' } }) })
  await see('岚舟')
  expect(sent('GetCategoryBrief')).toMatchObject([
    { abt_expid_list: [exp, '13518', '13910'], source_key: 'APP' },
  ])
  expect(host.text().includes('[Tip]')).toBe(hasTitle)
  await tap('岚舟')
  expect(sent('SetMsgRead')).toMatchObject(read)
})

it('has a way back, unless it is a tab', async () => {
  await visit()
  await host.tap(host.find({ accessibilityLabel: '返回' }))
  expect(calls('yg.navigateBack')).toEqual([[{}]])
  await visit({ isFromTab: true })
  expect(host.findAll({ accessibilityLabel: '返回' })).toEqual([])
})

it('says nothing of what a former person has begun', async () => {
  await visit()
  let respond = () => {}
  // Holds the refusal back until the second person is already looking at the page.
  host.serve('SetMsgRead', () => new Promise((resolve) => (respond = () => resolve(refuse()))))
  await press('互动消息', '标记已读')
  host.choose({ user: 'second' })
  await comeBack()
  await see('已确认 370.00 元')
  respond()
  // Gives the page a turn to handle the late answer; checked at once, a wrong toast could be
  // missed.
  await host.appEvent('none')
  expect(host.text()).not.toContain('标记失败')
})

it('stores nothing of a former person, whose row still closes', async () => {
  await visit()
  await slide('互动消息', 0, 30)
  await press('互动消息', '标记已读')
  host.choose({ user: 'second' })
  await comeBack()
  await see('已确认 370.00 元')
  // Leaves real time for a late write, which an immediate check would not see.
  await new Promise((resolve) => setTimeout(resolve, 200))
  expect(JSON.stringify(host.stored)).toContain('已确认 370.00 元')
  expect(JSON.stringify(host.stored)).not.toContain('已确认 1,000.00 元')
})

it('shows each user their own messages, on an old host too', async () => {
  await visit({ user: 'second', hostVersion: '3.1.9', time: TRADING_DAY, isFromTab: true })
  expect(calls('register.regist')).toEqual([['Demo']])
  expect(host.text()).toContain('已确认 370.00 元')
})

it('asks nothing for a visitor, and calls that no error', async () => {
  await visit({ user: 'visitor' })
  await see('页面加载失败')
  await comeBack()
  await tap('点击重试')
  expect(sent('GetCategoryBrief')).toEqual([])
  // Having no login is an ordinary state here, so nothing may be logged as an error or reported.
  expect(host.calls.filter(([name]) => /^Wardel\.(error|report)/.test(name))).toEqual([])

  // No new start is needed: the next show loads the list once somebody is logged in.
  host.choose({ user: 'existing' })
  await comeBack()
  await see('平台通知')
})
