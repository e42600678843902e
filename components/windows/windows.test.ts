// The container as the host sees it. Real taps: tools/checks/browser/windows.check.ts.
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { h, shallowRef } from 'vue'
import { host } from '@/host/test/ios'
import { ON_SCREEN, opened, pass, reported, shown, viewOf } from '@/tools/checks/fixtures/feed'
import { sampleBundle } from '@/tools/checks/fixtures/sample-bundle'
import { startPage } from '@/ui/start-page'
import { setCache } from '@/vrn-api/common/timed-cache'
import { getMeasureTime, markWindowPopStart, setMeasureTime } from './timing'
import { setWindowPopAdvance, setWindowPopShown } from './timing'
import WindowContainer from './window-container.vue'

/**
 * Written out, not taken from `WINDOW_STAT`, so a changed report name fails here.
 */
const STAT = 'window-pop.windowpop'
/** On the product's own host, which would get the login with any other call. */
const FILE = 'https://www.kelmorawm.example.com/rain.json'
const linkTo = (page: string) => ({ is_need_jmp: '1', jump_url: `/pages/${page}/index` })
const LINK = linkTo('offer')
/**
 * Sixteen times `0|` puts the 2 at index 16 of the list, where the daily limit is read.
 */
const TWICE_A_DAY = { planExtraInfo: { planLimitValue: `${'0|'.repeat(16)}2` } }
/**
 * In ms, enough for a member window's texts to come. Right after opening they are not there yet.
 */
const REVEAL = 350

/**
 * `more` is spread last, so it can replace what stands above it, even `componentId`.
 */
const record = (componentId: unknown, contentBaseData: object, more?: object) => ({
  dpId: 7,
  opId: '55',
  qvsColumnData: { tg_md: 'tf' },
  componentId,
  contentBaseData,
  ...more,
})

const picture = (base?: object, more?: object) =>
  record(620, { img_url: 'offer.png', ...base }, more)
const animation = (base?: object, more?: object) => record(621, { json_url: FILE, ...base }, more)

const LIN = { member_type: 4, member_name: '铂金会员', nickname: '小林' }

const upgrade = (member?: object, base = {}) =>
  record(592, base, { thirdData: { vrn_apl_member_upgrade: { ...LIN, ...member } } })
/**
 * A member given here replaces `LIN` as a whole, whereas `upgrade` lays its fields over `LIN`.
 * `birthday({})` is thus a member without any name.
 */
const birthday = (member: object = LIN, base = {}, more?: object) =>
  record(609, base, { thirdData: { vrn_apl_member_prize: member }, ...more })
const common = (base?: object, profit?: object) => {
  const thirdData = { vrn_apl_member_prize: LIN, summary_twenty_fifth_profit: profit }
  return record(678, { jsonUrl: FILE, ...base }, { thirdData })
}

/**
 * The record of the page opened last. `open` puts a new ref here, and `place` writes to whichever
 * is current.
 */
let windowData = shallowRef<object>()

/**
 * The first pass lets the page take up the record, the second spends the time under test.
 */
async function place(data: object | undefined, time = REVEAL) {
  windowData.value = data
  await pass(0)
  await pass(time)
}

/** Starts the page anew; the host keeps what was stored. */
async function open(data: object, time?: number) {
  // Must come before the ref is replaced: afterwards nothing could take the window off the old
  // page.
  await place(undefined, 0)
  // `render` keeps hold of `own`, so an earlier page doesn't react to records meant for a later
  // one.
  const own = (windowData = shallowRef())
  // `undefined` unmounts the container. An empty record is truthy and mounts it without a window.
  const render = () => h('div', own.value && [h(WindowContainer, { windowData: own.value })])
  startPage({ ...sampleBundle, hasFrame: false, page: { render } })
  await host.start()
  await host.appEvent('onShow')
  await place(data, time)
}

beforeEach(() => {
  host.server.services['/rain.json'] = () => ({ w: 600, h: 1000 })
})
afterEach(async () => {
  // The switch lives in the timing module and outlasts a page. Left on, it would add durations to
  // the reports of later tests.
  setWindowPopShown(false)
  await place(undefined, 0)
})

const isOpen = () => host.findAll({ name: 'Modal' }).length > 0
const player = () => host.find({ name: 'LottieView' })
const pictures = () => host.findAll({ name: 'Image' }).map(({ props }) => props.src)
/**
 * The close button is recognised by its picture, the one whose source is a data URL.
 */
const tapClose = () => host.tap(host.find(({ props }) => props.src?.startsWith('data:')))

/**
 * Covers both places that animations come from here: the test's own file and the resource domain.
 */
const fileRequests = () => host.requests.filter(({ url }) => /rain\.json|res\.cdn/.test(url))
/**
 * One request can carry several actions, so their lists are joined into one.
 */
const actions = () =>
  host.requests
    .filter(({ url }) => url.includes('furecom_sumbit_check_value'))
    .flatMap(({ body }) => JSON.parse(body).report_items)
const logged = (code: string) =>
  host.reports.filter(([text]) => text.includes(code)).map(([, fields]) => fields)
/**
 * Clicks and closes. Exposures report under the same name and are told apart by `brow`.
 */
const taps = () =>
  host.reports
    .filter(([text, { evt }]) => text.endsWith(STAT) && evt !== 'brow')
    .map(([, fields]) => fields)

describe('the container', () => {
  // Each row holds the reported component name, the record, a part of the address that a tap
  // opens, and the fields this window adds to its report.
  const WINDOWS: [string, object, string, object][] = [
    [
      'p-window-pop-normal',
      picture({ ...LINK, actInfo: '1-305-x' }),
      '/pages/offer/index',
      { act_id: '305' },
    ],
    [
      'p-window-pop-normal',
      picture(linkTo('notice'), { componentId: 1005 }),
      '/pages/notice/index',
      {},
    ],
    ['p-window-pop-dynamic', animation(linkTo('rain')), '/pages/rain/index', {}],
    [
      'p-vip-upgrade-window-column',
      upgrade(),
      'kelmorawm.example.com/h5/v6/pages/vip/index/index',
      { v1: 4, v2: '铂金会员' },
    ],
    [
      'p-vip-birthday-window-column',
      birthday({ ...LIN, prize_id: 9 }),
      '/h5/v6/pages/vip/birthday/index?prize_id=9',
      { v1: 4, v3: '去拆礼物' },
    ],
    [
      'p-vip-common-window-column',
      common({ jumpUrl: '/pages/day/index' }),
      '/pages/day/index',
      { v1: 4 },
    ],
  ]

  it.each(WINDOWS)(
    'opens %s; a tap reports, leads on and closes',
    async (comp_name, data, target, fields) => {
      await open(data)
      await host.tap(viewOf(STAT))
      expect(taps()).toMatchObject([
        {
          evt: 'click',
          tg_id: 7,
          sub_type2: '55',
          tg_md: 'tf',
          comp_name,
          comp_fname: 'window-container',
          ...fields,
        },
      ])
      expect(opened()).toEqual([expect.stringContaining(target)])
      expect(isOpen()).toBe(false)
      // A picture window reads no file, and an animated one asks for its file exactly once.
      expect(fileRequests()).toHaveLength(comp_name.endsWith('normal') ? 0 : 1)
      expect(JSON.stringify(fileRequests())).not.toMatch(/cookie|g_tk/i)
    },
  )

  it.each(WINDOWS)('closes %s without leading on', async (_name, data, _target, fields) => {
    await open(data)
    await tapClose()
    expect(taps()).toMatchObject([{ evt: 'close', tg_id: 7, sub_type2: '55', ...fields }])
    expect([isOpen(), opened(), actions()]).toEqual([false, [], []])
  })

  // `componentId` counts as a number and `componentKey` as a string. The key also wins over the
  // id: 678 with the key '620' opens the picture. The key '1005' opens nothing, though 1005 as an
  // id does.
  it.each([
    [{ componentId: 622 }, false],
    [{ componentId: '620' }, false],
    [{ componentId: 0, componentKey: '1005' }, false],
    [{ componentId: 0, componentKey: '620' }, true],
    [{ componentId: 678, componentKey: '620' }, true],
  ])('for %o opens the picture: %s', async (ids, opens) => {
    await open(picture({}, ids))
    expect([isOpen(), pictures().includes('offer.png')]).toEqual([opens, opens])
  })

  // The last column tells whether the window stays open. The tap is reported in each case, even
  // where it has no effect.
  it.each([
    ['without the switch only closes', picture({ jump_url: LINK.jump_url }), false],
    ['with the switch off only closes', animation({ ...LINK, is_need_jmp: '0' }), false],
    ['without a gift only closes', birthday(), false],
    ['without a link only closes', common(), false],
    [
      'that has only a mini program does nothing',
      picture({ is_need_jmp: 1, is_jump_miniprogram: true }),
      true,
    ],
  ])('a tap on a window %s', async (_, data, staysOpen) => {
    await open(data)
    await host.tap(viewOf(STAT))
    expect([taps().length, isOpen(), opened()]).toEqual([1, staysOpen, []])
  })

  it('keeps to its first record', async () => {
    await open(picture())
    // There is no `undefined` in between, so the container stays mounted and merely gets new
    // props.
    await place(picture({ img_url: 'next.png' }))
    expect(pictures()).toContain('offer.png')
  })

  it('reports a window as seen that comes long after the page', async () => {
    // The empty record mounts the container, which then waits five seconds for a window.
    await open({}, 5000)
    await place(picture())
    // The simulated host lays nothing out by itself, so the test tells it where the view is.
    await host.layout(viewOf(STAT), ON_SCREEN)
    await pass(2000)
    expect(reported('exposure', STAT)).toMatchObject([{ tg_id: 7, evt_p: 'onvision' }])
  })

  // Names are compared in order. The flag adds the `(advance)` entry only together with the full
  // display time, so the second row has the flag but no such name.
  it.each([
    [picture(), 0, ['挂载前时间', '展示时间', '完整展示时间']],
    [animation(), 1, ['挂载前时间', 'lottie-json加载耗时', '展示时间']],
    [
      birthday(),
      1,
      [
        '挂载前时间',
        'lottie-json加载耗时',
        '非内置窗帘lottie资源加载耗时',
        '非内置窗帘lottie加载完整耗时',
        '完整展示时间',
        '完整展示时间(advance)',
        '展示时间',
      ],
    ],
  ] as const)(
    'tells how long window %# took, once it is switched on',
    async (data, advance, names) => {
      // With the switch off this window adds no duration. It has to be a picture, because the
      // loading time of an animation file is reported whatever the switch says.
      await open(picture())
      await place(undefined)
      markWindowPopStart()
      // The query began a little earlier.
      setMeasureTime('windowPopStartTime', getMeasureTime('windowPopStartTime') - 30)
      // Together with the 30 ms above this makes the 120 ms expected between the page's start and
      // the container's mounting.
      await pass(90)
      setWindowPopAdvance(advance)
      setWindowPopShown(true)
      await place(data)
      const durations = logged('reportDuration')
      expect(durations.map(({ name }) => name)).toEqual(names.map((name) => `[窗帘]${name}`))
      expect(durations[0].duration).toBe(120)
    },
  )
})

describe('a daily count of 2', () => {
  it.each([picture({}, TWICE_A_DAY), animation({}, TWICE_A_DAY), birthday(LIN, {}, TWICE_A_DAY)])(
    'lets window $componentId open twice a day, over restarts',
    async (data) => {
      // Ten minutes before midnight. The last step of 11 minutes leads to 00:01 of the next day,
      // where the count starts anew.
      vi.setSystemTime(new Date(2026, 2, 3, 23, 50))
      const openings = []
      for (const minutes of [0, 0, 0, 11]) {
        vi.setSystemTime(Date.now() + minutes * 60000)
        await open(data)
        openings.push(isOpen())
      }
      expect(openings).toEqual([true, true, false, true])
      // Three openings make three actions. The refused one leaves a single `dp_limit` entry
      // instead.
      expect(actions()).toEqual(
        Array(3).fill({ dp_id: 7, dp_position: '55', action: 7, dp_channel: 8 }),
      )
      expect(logged('window-pop-submit')).toMatchObject(Array(3).fill({ tg_id: 7, v1: 7 }))
      expect(logged('dp_limit')).toHaveLength(1)
    },
  )

  it('neither counts nor denies for an operator', async () => {
    const openings = []
    // Five openings with just two actions show that three of them did not count. The two that did
    // use up the limit, so the last one is refused.
    for (const isExpDps of ['1', '0', '', 0, '1', 0]) {
      host.choose({ startParams: { isExpDps } })
      await open(picture({}, TWICE_A_DAY))
      openings.push(isOpen())
    }
    expect(openings).toEqual([true, true, true, true, true, false])
    expect(actions()).toHaveLength(2)
  })

  // Stored values of the wrong shape, the last under 55, the `opId` of the records here. Each must
  // act like an empty store: two openings, then a refusal.
  it.each([null, 'x', { 55: [null] }])(
    'counts afresh after the stored %o',
    async (limitRecords) => {
      setCache('dpLimitStore', JSON.stringify({ limitRecords }), 0, 'local')
      const openings = []
      while (openings.length < 3) {
        await open(picture({}, TWICE_A_DAY))
        openings.push(isOpen())
      }
      expect(openings).toEqual([true, true, false])
    },
  )

  it.each([
    ['closed', tapClose],
    ['taken away', () => place(undefined, 0)],
  ])('does not count a member window that is %s before its texts have come', async (_, end) => {
    // A wait of 0 stops between the window's mounting and the coming of its texts.
    await open(birthday(LIN, {}, TWICE_A_DAY), 0)
    expect(shown()).toEqual([])
    await end()
    // Long enough for a start that was not called off to show the window and count it.
    await pass(REVEAL)
    expect([isOpen(), actions()]).toEqual([false, []])
  })
})

describe('an animation', () => {
  it('has the size of its file, and plays by itself', async () => {
    // The empty inner `json_url` must give way to the outer one, which `animation` sets to `FILE`.
    await open(animation({ anim_data_obj: { json_url: '' }, loop: true }))
    // The file is 600 by 1000 and the window 375 wide. Designs are 750 wide, so the scale is 0.5
    // and the size 300 by 500.
    expect(player().props).toMatchObject({
      src: FILE,
      width: 300,
      height: 500,
      loop: true,
      autoPlay: 1,
    })
  })

  it('gives way to its picture', async () => {
    await open(animation({ default_img_url: 'still.png' }))
    expect(pictures()).toContain('still.png')
    expect(fileRequests()).toEqual([])
  })

  // Neither content passes as an animation with a size, the second because of its height of 0. The
  // usual box of 750 by 790 rpx is 375 by 395 here.
  it.each([
    [animation(), 'no JSON'],
    [common(), { w: 750, h: 0 }],
  ])('whose file tells no size gets the usual box, %#', async (data, file) => {
    host.server.services['/rain.json'] = () => file
    await open(data)
    expect(player().props).toMatchObject({ src: FILE, width: 375, height: 395 })
  })

  it.each([
    [animation({ json_url: '' }), 'windowPop', { info: 'initError', desc: '无效的lottie文件' }],
    [animation({ json_url: `${FILE}x` }), 'windowPop', { info: 'initError' }],
    [common({ jsonUrl: `${FILE}x` }), 'vipError', { desc: '会员通用窗帘初始化失败' }],
    [birthday(), 'vipError', { desc: '会员生日窗帘初始化失败', errmsg: 'Error: 无效的lottie文件' }],
  ])('that cannot be read closes its window, %#', async (data, code, report) => {
    // The request succeeds, but its content has no size. The birthday window doesn't set
    // `mayLackSize`, so it fails where the common one would play.
    host.server.services['/17515277815267612.json'] = () => '<html>'
    // The limit is there so that a counted opening would show up in `actions()`: a window that
    // fails must not use up one of the day's two.
    await open({ ...data, ...TWICE_A_DAY })
    expect([isOpen(), actions()]).toEqual([false, []])
    expect(logged(code)).toMatchObject([report])
  })

  it('that stays away leaves the page dark for no more than 5 s', async () => {
    // A promise that never settles leaves the request's own timeout of 5000 ms as the only way
    // out. The test looks at 4900 and at 5100 ms.
    host.server.services['/rain.json'] = () => new Promise(() => {})
    await open(animation(), 4900)
    expect(isOpen()).toBe(true)
    await pass(200)
    expect(isOpen()).toBe(false)
  })

  it('of a member window plays when it has loaded, and when the texts come', async () => {
    const plays = () => host.calls.filter(([name]) => name === 'ui.play').length
    // The content comes with the record, so no file is requested. Its height of 900 is halved to
    // 450.
    const anim_data_obj = { json_url: FILE, json_data: { w: 750, h: 900 } }
    await open(common({ anim_data_obj, loop: '1' }), 0)
    // `autoPlay` is 0, so the window has to start the animation through `ui.play`: once on
    // loading, and again when the texts appear.
    expect(player().props).toMatchObject({ src: FILE, height: 450, loop: true, autoPlay: 0 })
    await host.fire(player(), 'load')
    expect(plays()).toBe(1)
    await pass(REVEAL)
    expect([plays(), fileRequests()]).toEqual([2, []])
  })
})

describe('a member', () => {
  it.each([
    [3, '17514255352991263'],
    [4, '17514255680636089'],
    [5, 'e5d221a1cc85ab63668f4805555996d3'],
    [6, '1751425607755654'],
  ])('of level %i is told of name, level and rights', async (member_type, file) => {
    await open(upgrade({ member_type, privilege_count: 3 }))
    expect(shown()).toEqual(['小林，恭喜您升级为', '铂金会员', '立享全新升级3项会员权益'])
    expect(player().props.src).toBe(`https://res.cdn.example.com/${file}.json`)
  })

  // Names with a backslash must appear letter by letter, not be read as escapes. `$city$` has no
  // value in the member's data, so that title falls back to the greeting.
  it.each([
    [upgrade({}, { windowType: 2 }), ['小林，您已提前解锁', '铂金会员']],
    [upgrade({ nickname: '\\x41', member_name: undefined }), ['\\x41，恭喜您升级为']],
    [upgrade({ nickname: null, member_name: undefined }), ['恭喜您升级为']],
    [birthday(), ['亲爱的铂金会员小林', '收下祝福']],
    [
      birthday({ nickname: '\\u0041', member_type: 1, prize_id: 'a' }),
      ['亲爱的\\u0041', '去拆礼物'],
    ],
    [birthday({ member_name: '普通会员' }), ['亲爱的', '收下祝福']],
    [birthday({}, { userCall: '尊敬的' }), ['尊敬的用户', '收下祝福']],
    [{ componentId: 609 }, ['亲爱的用户', '收下祝福']],
    [common({ mainTitle: '$nickname$，你好' }), ['小林，你好']],
    [common({ mainTitle: '$city$，你好' }), ['亲爱的铂金会员小林']],
  ])('reads the texts of window %#', async (data, texts) => {
    await open(data)
    expect(shown()).toEqual(texts)
  })

  // In turn: a level without an animation, no member data, no address, and a review with a profit
  // of 0. None of these is a failure, so `vipError` stays empty.
  it.each([
    upgrade({ member_type: 2 }),
    { componentId: 592 },
    common({ jsonUrl: '' }),
    common({ showReviewEarning: true }, { cumulative_profit: 0 }),
  ])('gets no window, and nothing is asked or logged, %#', async (data) => {
    await open(data)
    expect([isOpen(), fileRequests(), logged('vipError')]).toEqual([false, [], []])
  })

  it.each([
    [-5, true],
    [5, false],
  ])(
    'with a profit of %i has a ground behind the title: %s',
    async (cumulative_profit, hasGround) => {
      // The unit matters: without it a profit of 5 would keep the ground as well.
      await open(common({ showReviewEarning: true }, { cumulative_profit, unit: '元' }))
      expect(shown()).toHaveLength(1)
      expect(pictures().some((src) => src.includes('7ca3189'))).toBe(hasGround)
    },
  )
})
