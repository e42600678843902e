// Greeting, member bubble and member card, as the host sees them.
import { describe, expect, it } from 'vitest'
import { calls, comeBack, host, never, pass, reports } from '@/tools/checks/fixtures/mine'
import { revisit, sent, serve, visit, type Visit } from '@/tools/checks/fixtures/mine'

const FIRST_SCREEN = 'queryMineTabCoreData'
const BUBBLE_REPORT = 'reportBubbleClick'
const OLD_HOST = { hostVersion: '3.2.5' }
const WELCOME = '欢迎开启财富之旅'
/**
 * `answerWith` puts it into each answer, but a `user_info` in the core data replaces it whole;
 * cases that change one field therefore spread USER again.
 */
const USER = { is_user_exist: '1', name: '林*安', sex: '1' }

const answerWith = (core_data: object) =>
  serve(FIRST_SCREEN, () => ({ retcode: '0', core_data: { user_info: USER, ...core_data } }))
/**
 * `prepare` comes last, so it replaces one given in `chosen`.
 */
const visitWith = (screen: object, chosen?: Visit) =>
  visit({ ...chosen, prepare: () => answerWith(screen) })

/**
 * Climbs from the link's text by a fixed number of parents; another wrapper in the header's tree
 * would have to be counted here.
 */
const header = () => host.find('个人主页').parent!.parent!.parent!
/**
 * The header's last line is the link to the personal page and is dropped. The rest is joined by
 * spaces, so a name and a bubble read '林先生 黑金会员'.
 */
const greeting = () => host.text(header()).split('\n').slice(0, -1).join(' ')
const opened = () => calls('yg.navigateTo').map(([{ url }]) => url)
const scrollTo = (offsetY: number) =>
  host.fire(host.find({ name: 'ListView' }), 'scroll', { contentOffset: { x: 0, y: offsetY } })

describe('the greeting', () => {
  // An explicit undefined takes away USER's value in the spread. '欧阳*' checks that a surname of
  // two characters stays whole, and the number 1 that `sex` need not be a string.
  it.each([
    [{ name: '欧阳*', sex: '2' }, '欧阳女士'],
    [{ sex: 1 }, '林先生'],
    [{ sex: undefined }, '林先生/女士'],
    [{ name: undefined }, WELCOME],
    [{ is_user_exist: '0' }, WELCOME],
  ])('of %j is %s', async (fields, expected) => {
    await visitWith({ user_info: { ...USER, ...fields } })
    expect(greeting()).toBe(expected)
  })

  it.each([
    ['existing', 'old_users'],
    ['new', 'new_users'],
  ] as const)("leads to the %s user's personal page", async (user, v1) => {
    await visit({ user })
    await host.tap(host.find('个人主页'))
    expect(opened()).toEqual([
      expect.stringContaining('mycomment/index?app_navigationBarStyle=auto'),
    ])
    expect(reports('mine-header.gerenzhuye')).toMatchObject([{ v1 }])
  })

  it('opens the personal page from the name, too', async () => {
    await visitWith({})
    await host.tap(host.find('林先生'))
    expect(opened()).toEqual([expect.stringContaining('mycomment/index')])
    expect(reports('mine-header.name')).toHaveLength(1)
  })

  // Offsets 11 and 10 lie on either side of the switch. The way back is matched only at its start,
  // because on the older host a bubble can follow the name.
  it.each([
    ['3.2.5', '我的'],
    ['3.2.6', '林先生'],
  ])('on host %s reads %s once the page is scrolled', async (hostVersion, scrolled) => {
    await visitWith({}, { hostVersion })
    await scrollTo(11)
    expect(greeting()).toBe(scrolled)
    await scrollTo(10)
    expect(greeting()).toMatch(/^林先生/)
  })

  it.each([
    ['ios', '3.2.5', 44],
    ['android', '3.2.5', 0],
    ['android', '3.2.6', 24],
  ] as const)('keeps clear of the status bar on %s %s', async (platform, hostVersion, inset) => {
    await visit({ platform, hostVersion })
    expect(header().parent!.props.style.paddingTop).toBe(inset)
  })
})

describe("the older layout's bubble", () => {
  // Level 9 has no name, so no bubble is expected, while a missing level gives the general label.
  // A `bubble_desc` that is a number gives way to the level's name. Ten characters are shown
  // whole; of eleven, the first ten stay, followed by dots.
  it.each([
    [{ member_level: 6 }, '林先生 黑金会员'],
    [{ bubble_type: 4 }, '林先生 会员中心'],
    [{ member_level: 9 }, '林先生'],
    [{ member_level: 4, bubble_desc: 1 }, '林先生 铂金会员'],
    [{ bubble_desc: '恭喜你升级为黄金会员' }, '林先生 恭喜你升级为黄金会员'],
    [{ bubble_desc: '恭喜你已升级为黄金会员' }, '林先生 恭喜你已升级为黄金会...'],
  ])('makes of %j "%s"', async (member_bubble, expected) => {
    await visitWith({ member_bubble }, OLD_HOST)
    expect(greeting()).toBe(expected)
  })

  it('stands in the blue header in place of the member card, but not for a new user', async () => {
    await visit(OLD_HOST)
    expect(header().parent!.props.style.backgroundColor).toBe(0xff2470eb)
    expect(host.find('黄金会员').props.style.color).toBe(0xff845837)
    expect(host.text()).not.toContain('项权益可享')
    await visit({ ...OLD_HOST, user: 'new' })
    expect(greeting()).toBe(WELCOME)
  })

  it.each([
    ['ios', [{ bubble_type: 4 }]],
    ['android', []],
  ] as const)('opens the member page on %s, though a report hangs', async (platform, bodies) => {
    // The report never gets its answer, so only the timeout can let the page open where a report
    // is sent.
    await visit({ ...OLD_HOST, platform, prepare: () => serve(BUBBLE_REPORT, never) })
    await host.tap(host.find('黄金会员'))
    // On iOS one body is expected, so no page may be open yet; on Android there is none to wait
    // for and the page is already open. The 200 ms that pass next match REPORT_TIMEOUT in the
    // bubble's code.
    expect(opened()).toHaveLength(1 - bodies.length)
    await pass(200)
    expect(opened()).toEqual([expect.stringMatching(/kelmorawm.*pages.vip.index.index/)])
    expect(sent(BUBBLE_REPORT)).toMatchObject(bodies)
    expect(reports('mine-header.membericon')).toMatchObject([{ v1: '2', v2: 'new_vip' }])
  })
})

describe('the member card', () => {
  const strip = () => host.find(({ props }) => /权益/.test(props.text)).parent!
  // Found by its place in the tree, relative to the strip, so moving either element breaks this
  // lookup.
  const band = () => strip().parent!.parent!.children[1].children[0]
  // Takes a plain colour or the first stop of a gradient and drops what is absent. An expected
  // list of one colour thus also rules out that both are set.
  const groundOf = ({ props: { style } }: any) =>
    [style.backgroundColor, style.linearGradient?.colorStopList[0].color].filter(Boolean)

  // The levels change within one visit, so each look has to replace the one before. The last case
  // gives the level as a string and expects the plain blue again, not the colours left from level
  // 6.
  it('takes the colours of each new level, and the band goes on in them', async () => {
    await visit()
    for (const [member_level, ground, title] of [
      [2, 0xff2470eb, 0xffffffff],
      [5, 0xff13418f, 0xffafbcff],
      [6, 0xff120e0b, 0xffdda067],
      ['5', 0xff2470eb, 0xffffffff],
    ]) {
      answerWith({ member_bubble: { member_level } })
      await pass(5000)
      await comeBack()
      expect([strip(), band()].map(groundOf)).toEqual([[ground], [ground]])
      expect(host.find('会员中心').props.style.color).toBe(title)
    }
  })

  it('takes the plain look for a saved one that this version lacks', async () => {
    const KEY = '_yg.cache.useMinePageStore'
    await visit()
    await pass(3000)
    // The backslash is part of the saved text, where the store is JSON inside a JSON string.
    // `replace` changes nothing if it finds no match, so this relies on the first visit having
    // saved style 3.
    host.stored[KEY] = host.stored[KEY].replace('styleKey\\":3', 'styleKey\\":7')
    // With the first screen never answered, the look can come only from what was saved.
    await revisit({ prepare: () => serve(FIRST_SCREEN, never) })
    expect([strip(), band()].map(groundOf)).toEqual([[0xff2470eb], [0xff2470eb]])
  })

  it('reports its tap, and opens the privileges where it has a link', async () => {
    await visit()
    await host.tap(host.find('黄金会员'))
    expect(opened()).toEqual([expect.stringContaining('/pages/vip/index/index')])
    expect(reports('p-mine-vip.vip')).toMatchObject([{ v1: '8' }])

    // This privilege has no link: the tap is still reported but opens nothing. The counts of 0 and
    // 1 rely on a new visit starting them afresh.
    await visitWith({ member_privilege: { item_key: 'privilege_data', title: '权益' } })
    await host.tap(strip())
    expect([opened().length, reports('p-mine-vip.vip').length]).toEqual([0, 1])
  })

  it('is swept by a light while the guide is open, and a tap on it ends the guide', async () => {
    // Masks are recognised by their colour alone, black at 80% opacity (0xcc of 0xff).
    const masks = () => host.findAll(({ props }) => props.style.backgroundColor === 0xcc000000)
    const lights = () => strip().children.filter(({ props }) => props.useAnimation)
    await visit({ memberLevel: 5 })
    await pass(100)
    expect(lights()).toHaveLength(1)
    expect(calls('animation.start')).not.toEqual([])
    // The header is dimmed with the page, and the card lies above its own mask.
    expect(masks().map(({ parent }) => parent)).toEqual(
      expect.arrayContaining([header().parent, strip().parent]),
    )
    expect(strip().props.style.zIndex).toBe(39)
    await host.tap(strip())
    // One tap does two things: masks and light are gone, and the card's page has opened as well.
    expect([masks(), lights()]).toEqual([[], []])
    expect(opened()).toHaveLength(1)
  })
})
