// People's money on the home page, as the host sees it. With real taps and swipes:
// tools/checks/browser/assets.check.ts.
import { describe, expect, it, vi } from 'vitest'
import type { Service } from '@/host/server/service'
import * as home from '@/tools/checks/fixtures/home'
import { calls, comeBack, fail, host, never, pass } from '@/tools/checks/fixtures/home'
import { refuse, reports, sent, serve, wasDrawn } from '@/tools/checks/fixtures/home'

// The feed says nothing of the assets, and drawing it would take most of each visit.
vi.mock('@/components/placed', async (original) => {
  // The real module is loaded for its tags alone. Each tag keeps an async loader, but the
  // component it resolves to draws nothing, so looking up a tag still works.
  const tags = Object.keys((await original<{ PLACED: object }>()).PLACED)
  return { PLACED: Object.fromEntries(tags.map((tag) => [tag, async () => () => null])) }
})

/**
 * The ends of the request paths, by which the tests pick the service to replace, hold or count.
 */
const ASSETS = 'FaqvQueryAssetIndex'
const TRIAL = 'QueryTrialFundAccount'
const SAVED = '_yg.cache.useAssetStore'
const SAVED_USER = 'useUserStore'

/** Of the existing user, and of the second one. */
const TOTAL = '286,348.52'
const TRIAL_BALANCE = '8,000.00'
const OTHER_TOTAL = '105,948.95'
/**
 * Any figure with two decimals, such as +0.52; neither **** nor -- matches.
 */
const AMOUNT = /\d\.\d\d/

interface Visit extends home.Visit {
  /** In place of the sample server's answers. */
  assets?: Service
  trial?: Service
}

const withAnswers = ({ assets, trial, prepare, ...chosen }: Visit = {}) => ({
  ...chosen,
  // The caller's own `prepare` comes last, so a service that it holds or replaces wins over
  // `assets` and `trial`.
  prepare() {
    if (assets) serve(ASSETS, assets)
    if (trial) serve(TRIAL, trial)
    prepare?.()
  },
})
const visit = (chosen?: Visit) => home.visit(withAnswers(chosen))
const revisit = (chosen?: Visit) => home.revisit(withAnswers(chosen))

const chooseShow = () => host.store.set('SHOWMONEY', 'show')
/**
 * A `prepare` in `chosen` replaces `chooseShow` instead of adding to it. A test that passes one
 * must call `chooseShow` itself if the eye is to start open.
 */
const visitOpen = (chosen?: Visit) => visit({ prepare: chooseShow, ...chosen })
const answer = (fields: object) => () => ({ retcode: '0', ...fields })

/**
 * Looked up anew at each call, because a revisit or a redraw may leave an earlier view behind.
 */
const pager = () =>
  host.find((view) => view.name === 'ViewPager' && host.text(view).includes('我的资产'))
const [TRIAL_CARD, OWN_CARD] = [0, 1]
const card = (page: number) => host.text(pager().children[page]).split('\n').join(' ')
/**
 * The pages that the app itself has turned this pager to, in order. Calls for another pager add
 * nothing: with a pager of id 7, the calls [7, 0] and [9, 1] give [0].
 */
const turns = () => calls('ui.setPage').flatMap(([id, page]) => (id === pager().id ? page : []))
/**
 * Asterisks on the own card are not enough: neither card may show a figure, as one eye governs
 * both.
 */
const isMasked = () => card(OWN_CARD).includes('****') && !AMOUNT.test(host.text(pager()))

/**
 * Each card has an eye of its own, whose label depends on its state, so both labels are matched
 * and the card's index picks the eye.
 */
const tapEye = (page = OWN_CARD) =>
  host.tap(host.findAll(({ props }) => /^(显示|隐藏)金额$/.test(props.accessibilityLabel))[page])

describe('the eye', () => {
  it.each(['ios', 'android'] as const)('is one for both cards on %s', async (platform) => {
    await visit({ platform })
    expect(isMasked()).toBe(true)
    expect(wasDrawn(TOTAL)).toBe(false)
    await tapEye(OWN_CARD)
    expect(card(OWN_CARD)).toContain(TOTAL)
    expect(card(TRIAL_CARD)).toBe(`我的理财金(元) ${TRIAL_BALANCE} 体验中 昨日收益(元) +0.52`)
    expect(calls('yg.upgradeSecurityLevel')).toEqual([])
    expect(reports('active-header.asseteye')).toMatchObject([{ sub_type2: '1000000001020130' }])
    await revisit({ platform })
    expect(card(OWN_CARD)).toContain(TOTAL)

    host.choose({ hasGesturePassword: true })
    // Emptied so that the check below sees only what the closing tap calls. A password is set by
    // now, yet closing must ask for no unlock.
    host.calls.length = 0
    await tapEye(TRIAL_CARD)
    expect(card(TRIAL_CARD)).toBe('我的理财金(元) **** 昨日收益(元) ****')
    expect(isMasked()).toBe(true)
    expect(host.calls.join()).not.toMatch(/Security|Gesture|TouchId|navigateTo/)
    await revisit({ platform })
    // The first visit has drawn the total, so this holds only because `wasDrawn` starts afresh
    // with a revisit.
    expect(wasDrawn(TOTAL)).toBe(false)
  })

  it('opens only when the host has been unlocked, and says why not', async () => {
    await visit({ hasGesturePassword: true })
    await tapEye()
    expect(host.text()).toContain('验证未通过')
    expect(wasDrawn(TOTAL)).toBe(false)
    // A refused unlock must not be saved as a choice, or the next visit would start from an open
    // eye that nobody was allowed to open.
    expect(host.store.get('SHOWMONEY')).toBeUndefined()

    host.answer('ui.askToUnlock', true)
    await tapEye()
    expect(card(OWN_CARD)).toContain(TOTAL)
    await comeBack()
    expect(isMasked()).toBe(false)
    host.setLocked(true)
    await comeBack()
    expect(isMasked()).toBe(true)
    // Locking masks the amounts but leaves the person's choice alone; the two are separate
    // conditions for showing.
    expect(host.store.get('SHOWMONEY')).toBe('show')
  })

  // The first three rows each spoil one part of the answer: the level is 1, `isSuc` is false, or
  // `retcode` is -1. The last has no data at all, which must neither throw nor pass.
  it.each([
    { retcode: 0, data: { isSuc: true, curLevel: 1 } },
    { retcode: 0, data: { isSuc: false, curLevel: 2 } },
    { retcode: -1, data: { isSuc: true, curLevel: 2 } },
    { retcode: 0 },
  ])('takes %j for a refusal', async (refusal) => {
    await visit({ hasGesturePassword: true })
    host.answer('yg.upgradeSecurityLevel', refusal)
    await tapEye()
    // Shows that the host was really asked, so that the closed eye comes from its answer and not
    // from a tap that did nothing.
    expect(calls('yg.upgradeSecurityLevel')).toHaveLength(1)
    expect(wasDrawn(TOTAL)).toBe(false)
  })

  it.each<[string, () => void]>([
    ['is locked', () => host.choose({ hasGesturePassword: true })],
    ['has only a fingerprint', () => host.answer('yg.isTouchIdEnable', { retcode: 0, data: true })],
    ["doesn't tell its level", () => host.lack('yg.getSecurityStatus')],
    ['takes its time', () => host.answer('yg.isGesturePasswordDidSet', never)],
  ])('stays closed, though it was left open, when the host %s', async (_, prepare) => {
    // Leaves the choice to show in the store, so that in the revisit only the host's state can
    // keep the eye closed.
    await visitOpen()
    expect(card(OWN_CARD)).toContain(TOTAL)
    await revisit({ prepare })
    await comeBack()
    expect([TOTAL, TRIAL_BALANCE].filter(wasDrawn)).toEqual([])
  })

  it('is not closed again by a check that began before the unlock', async () => {
    await visit({ hasGesturePassword: true })
    let tellLevel = () => {}
    const low = { retcode: 0, data: { curLevel: 1 } }
    // Holds back the level check that `comeBack` starts. Its answer, level 1, is released only
    // after the tap has unlocked the eye, and being older than the unlock it must not count.
    host.answer('yg.getSecurityStatus', () => new Promise((tell) => (tellLevel = () => tell(low))))
    await comeBack()
    host.answer('ui.askToUnlock', true)
    await tapEye()
    tellLevel()
    await pass()
    expect(card(OWN_CARD)).toContain(TOTAL)
  })

  it.each(['existing', 'second'] as const)(
    'is closed at once on a show when the %s user has closed it on another page',
    async (user) => {
      await visitOpen()
      await host.appEvent('onHide')
      // By now the page's own show waits for the host and the servers' time.
      vi.setSystemTime(Date.now() + 5 * 3_600_000)
      host.choose({ user })
      host.store.set('SHOWMONEY', 'hide')
      // Neither call ever answers, so the eye cannot wait for the login or the security level
      // before it closes.
      for (const call of ['yg.getStorage', 'yg.getSecurityStatus']) host.answer(call, never)
      await host.appEvent('onShow')
      expect(isMasked()).toBe(true)
    },
  )

  describe.each(['visitor', 'second'] as const)('when the %s user is there meanwhile', (user) => {
    it("doesn't show the former's amounts after an unlock", async () => {
      await visit({ hasGesturePassword: true })
      // The comma expression changes the user first and then grants the unlock, so the permission
      // arrives when somebody else is already there. The second user may see their own total, a
      // visitor none.
      host.answer('ui.askToUnlock', () => (host.choose({ user }), true))
      await tapEye()
      await pass()
      expect(wasDrawn(TOTAL)).toBe(false)
      expect(wasDrawn(OTHER_TOTAL)).toBe(user === 'second')
    })

    it("doesn't show them when the app is unlocked before the page knows who is there", async () => {
      await visitOpen({ hasGesturePassword: true })
      expect(isMasked()).toBe(true)
      await host.appEvent('onHide')
      host.choose({ user })
      host.setLocked(false)
      // Every read of the storage takes 500 ms, so the app counts as unlocked while the page still
      // holds the former user's amounts. The value is read after the delay, as it stands by then.
      host.answer('yg.getStorage', async ({ key }: { key: string }) => {
        await new Promise((resolve) => setTimeout(resolve, 500))
        const data = host.store.get(key)
        return { retcode: data ? 0 : -1, data }
      })
      await host.appEvent('onShow')
      await pass(5000)
      expect(wasDrawn(TOTAL)).toBe(false)
      expect(wasDrawn(OTHER_TOTAL)).toBe(user === 'second')
    })

    it.each([false, true])("doesn't show them to a face; a login is lost: %s", async (isLost) => {
      await visit({
        hasGesturePassword: true,
        prepare() {
          if (!isLost) return
          host.answer('yg.login', never)
          // `serve` hands back the service it replaces. The first request puts that one back and
          // reports the login as lost, so only one answer fails. With `yg.login` pending for good,
          // the renewal is still under way when the user changes.
          const sound = serve(ASSETS, () => (serve(ASSETS, sound), { retcode: '61610099' }))
        },
      })
      expect(calls('yg.login')).toHaveLength(Number(isLost))
      host.choose({ user })
      await host.appEvent('didFinishFaceAuthorize')
      await pass()
      expect(wasDrawn(TOTAL)).toBe(false)
      expect(wasDrawn(OTHER_TOTAL)).toBe(user === 'second')
    })
  })

  it('opens to a face, unless the person has closed it', async () => {
    await visit({ hasGesturePassword: true })
    await host.appEvent('didFinishFaceAuthorize')
    await comeBack()
    expect(card(OWN_CARD)).toContain(TOTAL)
    // One subscription even after `comeBack`, which must not add another.
    expect(calls('yg.onEvent').filter(([{ event }]) => /Face/.test(event))).toHaveLength(1)
    // This tap closes the eye by the person's own choice, which the next face must not overrule.
    await tapEye()
    await host.appEvent('didFinishFaceAuthorize')
    expect(isMasked()).toBe(true)
  })

  it('hears of a face once, however often the page has begun anew', async () => {
    await visit({ hasGesturePassword: true })
    // Each change of user makes the page begin anew, and this is where a listener could be added a
    // second time.
    for (const user of ['second', 'existing'] as const) {
      host.choose({ user })
      await comeBack()
    }
    const before = calls('yg.getStorage').length
    await host.appEvent('didFinishFaceAuthorize')
    // Every listener would read the storage for itself, so exactly one more read means that a
    // single one has heard the face.
    expect(calls('yg.getStorage')).toHaveLength(before + 1)
    expect(card(OWN_CARD)).toContain(TOTAL)
  })

  it('stays closed for a visitor, whose tap starts the login', async () => {
    // This `prepare` takes the place of `chooseShow`, so the eye starts closed and the first tap
    // opens it, without a question since the host is already unlocked.
    await visitOpen({ hasGesturePassword: true, prepare: () => host.setLocked(false) })
    await tapEye()
    expect(card(OWN_CARD)).toContain(TOTAL)
    host.choose({ user: 'visitor' })
    await comeBack()
    await host.appEvent('didFinishFaceAuthorize')
    await tapEye()
    expect(calls('yg.halfScreenLogin')).toHaveLength(1)
    expect(isMasked()).toBe(true)
  })
})

describe('saved amounts', () => {
  it('show before any answer, but for nobody else', async () => {
    await visitOpen()
    // With no answer ever coming, the figures can only be the saved ones. Today's profit stands
    // alone because the first visit has already rolled to it.
    await revisit({ assets: never })
    expect(card(OWN_CARD)).toBe(`我的资产(元) ${TOTAL} 今日收益(元) +152.08`)

    const saved = host.store.get(SAVED)
    await revisit({ user: 'visitor' })
    expect(wasDrawn(TOTAL)).toBe(false)
    // A visitor neither sees the saved amounts nor wipes them: the account finds them again at its
    // next login.
    expect(host.store.get(SAVED)).toEqual(saved)

    await revisit({ user: 'second', assets: never })
    expect(card(OWN_CARD)).toBe('我的资产(元) -- 昨日收益(元) --')
    expect(wasDrawn(TOTAL)).toBe(false)
    // The total is saved in fen, so 286,348.52 is looked for as 28634852. The second user's visit
    // has to remove it from the store and not just from the screen.
    expect(JSON.stringify(host.store.get(SAVED))).not.toContain('28634852')
  })

  it('keep what another page has saved since, for this account only', async () => {
    const readAssets = () => JSON.parse((host.store.get(SAVED) as { value: string }).value)
    const readUser = () => JSON.parse(host.store.get(SAVED_USER) as string).userInfo
    await visitOpen()
    // The account's id goes into both forged saves below, so that they count as written by another
    // page for the same account.
    const { vruin } = readAssets()
    const assetSteadyInfo = { totalMoney: 777 }
    const value = JSON.stringify({ ...readAssets(), assetSteadyInfo })
    host.store.set(SAVED, { value, time: Date.now() })
    host.store.set(SAVED_USER, JSON.stringify({ userInfo: { name: '林晚' }, vruin }))

    serve(ASSETS, answer({ total_money: 100 }))
    await comeBack()
    await tapEye()
    // The new total is merged into what the store holds now. Writing back the state that this page
    // read at its start would lose `assetSteadyInfo`.
    expect(readAssets()).toMatchObject({ accountAllInfo: { totalMoney: 100 }, assetSteadyInfo })
    expect(readUser().name).toBe('林晚')

    await revisit({ user: 'second' })
    expect(readAssets().assetSteadyInfo.totalMoney).toBe('--')
    expect(readUser().name).toBe('')
  })

  it("are not this morning's when the phone has slept over their answer", async () => {
    await visitOpen()
    await home.sleepOver(ASSETS)
    expect(card(OWN_CARD)).toBe(`我的资产(元) ${TOTAL} 昨日收益(元) --`)
  })

  it('count as none when they are spoilt', async () => {
    // Valid JSON of the wrong shape: it parses, but reading a total from null would throw.
    const value = JSON.stringify({ accountAllInfo: null })
    await visit({
      prepare: () => (chooseShow(), host.store.set(SAVED, { value, time: Date.now() })),
    })
    expect(card(OWN_CARD)).toContain(TOTAL)
  })

  it('are taken when they name no account, and are bound to this one', async () => {
    // No `vruin` here, so nothing says whose amounts these are. The current account takes them,
    // and from then on the second user must not see them.
    const value = JSON.stringify({ accountAllInfo: { totalMoney: 12345678 } })
    await visit({
      assets: never,
      prepare: () => (chooseShow(), host.store.set(SAVED, { value, time: Date.now() })),
    })
    expect(card(OWN_CARD)).toBe('我的资产(元) 123,456.78 昨日收益(元) --')
    await revisit({ user: 'second', assets: never })
    expect(wasDrawn('123,456.78')).toBe(false)
  })

  it('go when the living page finds another login, and late answers with them', async () => {
    await visitOpen()
    // Collects the open requests in the order they were sent: index 0 belongs to the first user,
    // index 1 to the second.
    const respond: ((body: object) => void)[] = []
    serve(ASSETS, () => new Promise((resolve) => respond.push(resolve)))
    serve(TRIAL, never)
    await comeBack()
    host.choose({ user: 'second' })
    await comeBack()
    expect(card(OWN_CARD)).toBe('我的资产(元) -- 昨日收益(元) --')
    expect(card(TRIAL_CARD)).toBe('我的体验金(元) -- 昨日收益(元) --')

    // The newer request is answered first, with 100 fen, shown as 1.00. The older answer then
    // comes last and must change neither the card nor the store.
    respond[1]({ retcode: '0', total_money: '100' })
    await pass()
    respond[0]({ retcode: '0', total_money: '28634852' })
    await pass()
    // As long as a late toast takes to appear, so the dropped answer is seen to cause none.
    await pass(3000)
    expect(card(OWN_CARD)).toBe('我的资产(元) 1.00 昨日收益(元) --')
    expect(wasDrawn('网络不稳定')).toBe(false)
    expect(JSON.stringify(host.store.get(SAVED))).not.toContain('28634852')
  })

  it("give way to the other account's when an expired login is renewed as that one", async () => {
    await visitOpen()
    const { services } = host.server
    const usual = services[Object.keys(services).find((path) => path.endsWith(ASSETS))!]
    // The first request changes the user, restores the usual service and only then reports the
    // expired login. The repeated request is thus answered for the second account.
    serve(ASSETS, () => {
      host.choose({ user: 'second' })
      serve(ASSETS, usual)
      return { retcode: '61610099' }
    })
    await comeBack()
    await pass()
    expect(card(OWN_CARD)).toContain(OTHER_TOTAL)
    expect(host.text()).not.toContain(TOTAL)
  })
})

describe('the own card', () => {
  const total_money = '12345678'

  // Amounts are in fen, so 12345678 reads 123,456.78. A total that isn't a plain number, such as
  // '1,234', gives the default card and hides even a readable profit. With `profit_show_type` 0
  // today's 7 is ignored; with 6 it follows yesterday's as a second line.
  it.each([
    [{ total_money, yday_profit: 0 }, '123,456.78 昨日收益(元) +0.00'],
    [{ total_money: 0, yday_profit: '-123456' }, '0.00 昨日收益(元) -1,234.56'],
    [{ total_money }, '123,456.78 昨日收益(元) --'],
    [
      { total_money, yday_profit: 'n/a', today_profit: 'n/a', profit_show_type: 1 },
      '123,456.78 昨日收益(元) --',
    ],
    [{ total_money: '1,234', yday_profit: 5 }, '-- 昨日收益(元) --'],
    [{ total_money, yday_profit: 5, is_profit_degraded: true }, '123,456.78 昨日收益(元) 计算中'],
    [
      { total_money, yday_profit: 5, today_profit: 7, profit_show_type: 0 },
      '123,456.78 昨日收益(元) +0.05',
    ],
    [
      { total_money, yday_profit: 5, today_profit: 0, profit_show_type: 6 },
      '123,456.78 昨日收益(元) +0.05 今日收益更新中(元) +0.00',
    ],
  ])('reads %j as "%s"', async (fields, text) => {
    await visitOpen({ assets: answer(fields) })
    expect(card(OWN_CARD)).toBe(`我的资产(元) ${text}`)
  })

  // The rows stand at the limits of the sizes. A total of 9,999,999 with a profit of 100,000 is
  // set smaller, but with a loss of 100,000 it is not, as only gains count. In the last row
  // 12,345,678.90 and -123,456.78 have 13 and 11 characters, together 24 and so over the 22
  // allowed.
  it.each([
    [9_999_999, -100_000, 32],
    [9_999_999, 100_000, 27],
    [10_000_000, 0, 27],
    [1_234_567_890, -12_345_678, 22],
  ])('sets a total of %i with a profit of %i at %i px', async (total_money, yday_profit, size) => {
    await visitOpen({ assets: answer({ total_money, yday_profit }) })
    const figures = card(OWN_CARD)
      .split(' ')
      .filter((text) => AMOUNT.test(text))
      .map(host.find)
    expect(figures.map(({ props }) => props.style.fontSize)).toEqual([size, size])
  })

  it('keeps saved profits while they are degraded, but none that an answer lacks', async () => {
    await visitOpen()
    // Degraded profits mean that the servers can't tell them now, so the saved line stays beside
    // the new total. The next answer isn't degraded and has none, so there the saved line has to
    // go.
    await revisit({ assets: answer({ total_money, is_profit_degraded: true }) })
    expect(card(OWN_CARD)).toBe('我的资产(元) 123,456.78 今日收益(元) +152.08')
    await revisit({ assets: answer({ total_money }) })
    expect(card(OWN_CARD)).toBe('我的资产(元) 123,456.78 昨日收益(元) --')
  })

  it("rolls to today's profit once a day, which stays readable", async () => {
    const both = `我的资产(元) ${TOTAL} 昨日收益(元) +190.87 今日收益(元) +152.08`
    const lineOf = (text: string) => host.find(text).parent!
    await visitOpen()
    await pass(100)
    expect(card(OWN_CARD)).toBe(both)
    // Both lines must hang on animations that were really started; a line whose opacity waits for
    // one that never starts might stay unseen.
    const started = calls('animation.start').map(([{ id }]) => id)
    for (const text of ['+190.87', '+152.08']) {
      expect(started).toContain(lineOf(text).props.style.opacity.animationId)
    }

    await comeBack()
    expect(card(OWN_CARD)).toBe(`我的资产(元) ${TOTAL} 今日收益(元) +152.08`)
    // After the roll of the day the line carries no opacity at all, so it is readable without any
    // animation.
    expect(lineOf('+152.08').props.style).not.toHaveProperty('opacity')

    const time = '2026-12-28T10:30'
    vi.setSystemTime(new Date(time))
    await revisit({ time, assets: never })
    expect(card(OWN_CARD)).toBe(`我的资产(元) ${TOTAL} 昨日收益(元) --`)
    await revisit({ time })
    expect(card(OWN_CARD)).toMatch(/昨日收益\(元\) \S+ 今日收益/)
  })

  it("names no profit as today's to who looks on over midnight, and doesn't ask again", async () => {
    await visitOpen({ time: '2026-12-25T23:59:50' })
    expect(card(OWN_CARD)).toContain('今日收益(元) -170.88')
    const asked = host.requests.length
    // Ten seconds from 23:59:50 reach midnight exactly. Both cards drop the profit by the change
    // of day alone, while the totals stay.
    await pass(10_000)
    expect(card(OWN_CARD)).toBe(`我的资产(元) ${TOTAL} 昨日收益(元) --`)
    expect(card(TRIAL_CARD)).toBe(`我的理财金(元) ${TRIAL_BALANCE} 体验中 昨日收益(元) --`)
    expect(host.requests.slice(asked).filter(({ url }) => /Asset|Trial/.test(url))).toEqual([])
  })

  it("names no profit of the day before while the next morning's show waits for the time", async () => {
    await visitOpen()
    home.hold('time.shtml')
    await host.appEvent('onHide')
    vi.setSystemTime(Date.now() + 24 * 3_600_000)
    await host.appEvent('onShow')
    expect(card(OWN_CARD)).toBe(`我的资产(元) ${TOTAL} 昨日收益(元) --`)
  })

  it('asks again when midnight comes before the answer', async () => {
    // Hides the `answer` helper within this test. It is set while the visit is prepared, which the
    // compiler can't see, hence the `!` below.
    let answer: () => unknown
    await visitOpen({
      time: '2026-12-25T23:59:58',
      prepare() {
        chooseShow()
        answer = home.hold(ASSETS)
      },
    })
    // Runs from 23:59:58 to 00:00:01, so the held answer belongs to a day that is over and a
    // second request has to follow.
    await pass(3000)
    await answer!()
    expect(sent(ASSETS)).toHaveLength(2)
  })

  it("keeps its profits when the servers' time comes last and the phone's day was wrong", async () => {
    vi.setSystemTime('2026-12-22T10:30+08:00')
    let tellTime: () => unknown
    await visitOpen({
      prepare() {
        // Holds the servers' time until both cards are drawn by the phone's clock. When it then
        // corrects the day, the profits must not be taken for those of a former one.
        chooseShow()
        tellTime = home.hold('time.shtml')
      },
    })
    const before = [card(OWN_CARD), card(TRIAL_CARD)]
    expect(before.join()).toMatch(/收益\(元\) \+152.08.*昨日收益\(元\) \+0.52/)
    await tellTime!()
    await pass(1000)
    expect([card(OWN_CARD), card(TRIAL_CARD)]).toEqual(before)
  })

  it('opens the holdings, but not by its caption', async () => {
    await visitOpen()
    await host.tap(host.find('我的资产(元)'))
    await host.tap(host.find(TOTAL))
    // Two taps but one navigation: the tap on the caption leads nowhere, the one on the figure
    // opens the page.
    expect(calls('yg.navigateTo')).toEqual([
      [{ url: expect.stringContaining('/h5/v6/pages/hold/list/total/index?qvsUinEnd=200300') }],
    ])
    expect(reports('active-header.asset')).toMatchObject([{ sub_type2: '1000000001020130' }])
  })
})

describe('a failed load', () => {
  const MONITOR = 'public.core_path_fallback.monitor'

  // A refusal is told at once. A load that fails without an answer is told only after 3000 ms: at
  // 2999 the toast is still absent.
  it.each([
    ['errcode', refuse, 0, '网络不稳定，请稍后再试'],
    ['timeout', fail, 3000, '网络不稳定，请下拉刷新或切换网络'],
  ])('keeps the amounts, and tells of %s', async (reason, assets, delay, toast) => {
    await visitOpen()
    serve(ASSETS, assets)
    await comeBack()
    if (delay) {
      await pass(delay - 1)
      expect(host.text()).not.toContain(toast)
      await pass(1)
    }
    expect(host.text()).toContain(toast)
    expect(card(OWN_CARD)).toContain(TOTAL)
    expect(reports(MONITOR)).toMatchObject([
      { v1: 'no_cache', v2: 'normal', v3: 'index_index' },
      { v1: 'cache', v2: 'abnormal', v4: reason },
    ])
  })

  it.each([
    ['a later load succeeds', comeBack],
    ['the eye closes', () => tapEye()],
  ])('keeps its late toast back when %s', async (_, act) => {
    // The failed load has its toast still pending when `act` runs, so the 3000 ms below would
    // bring it up if nothing took it back.
    await visitOpen({ assets: fail })
    serve(ASSETS, answer({ total_money: 100 }))
    await act()
    await pass(3000)
    expect(wasDrawn('网络不稳定')).toBe(false)
  })

  it.each([refuse, fail])(
    'says nothing behind the closed eye, whose tap asks again',
    async (assets) => {
      await visit({ assets })
      await pass(3000)
      expect(wasDrawn('网络不稳定')).toBe(false)
      serve(ASSETS, answer({ total_money: 100 }))
      await tapEye()
      await pass()
      expect(card(OWN_CARD)).toContain('1.00')
      await pass(4000)
      await tapEye()
      await tapEye()
      // One request from the visit and one from the first tap, which follows a failure. Closing
      // and opening once more adds none, as the last load succeeded.
      expect(sent(ASSETS)).toHaveLength(2)
    },
  )
})

describe('the trial card', () => {
  const running = { balance_status: 1, total_balance: 100000, recent_profit: -3 }
  const waiting = answer({ balance_status: 2, total_usable_prize_amt: 312 })
  /** Nothing rolls. */
  const assets = answer({ total_money: 100, yday_profit: 1 })

  // A running account shows its balance, and `profit_show_type` picks the label of the profit.
  // Waiting profit puts a button in its place: 312 fen read +3.12. Both kinds of failure leave the
  // default amounts, and in every state the card still leads to the trial page.
  it.each([
    [
      answer({ ...running, profit_show_type: 2 }),
      '我的理财金(元) 1,000.00 体验中 今日收益更新中(元) -0.03',
    ],
    [
      answer({ ...running, profit_show_type: 3 }),
      '我的理财金(元) 1,000.00 体验中 今日收益更新完成(元) -0.03',
    ],
    [waiting, '理财金待领取收益(元) +3.12 待领取 立即领取收益'],
    [answer({ balance_status: 0 }), '我的理财金(元) 0.00 昨日收益(元) +0.00'],
    [refuse, '我的体验金(元) -- 昨日收益(元) --'],
    [fail, '我的体验金(元) -- 昨日收益(元) --'],
  ])('opens the trial page, and reads its state (%#)', async (trial, text) => {
    await visitOpen({ trial })
    expect(card(TRIAL_CARD)).toBe(text)
    await host.tap(pager().children[TRIAL_CARD].children[0])
    expect(calls('yg.navigateTo')[0][0].url).toContain('/pages/action/tyj/index/index')
  })

  it('comes forward for a new user, with the offer', async () => {
    await visitOpen({ user: 'new' })
    // One millisecond short of the second after which the card turns, so an earlier turn would be
    // caught.
    await pass(999)
    expect(turns()).toEqual([])
    await pass(1)
    expect(turns()).toEqual([TRIAL_CARD])
    expect(card(TRIAL_CARD)).toBe('新人理财金(元) 8,888.00 领取赚收益')
    await host.tap(host.find('领取赚收益'))
    expect(calls('yg.navigateTo')[0][0].url).toContain('/pages/action/tyj/receive/index')
    expect(reports('c-assets-header.tyj_asset')).toMatchObject([
      { tg_id: 112001, sub_type2: '1000000001220123' },
    ])
  })

  it('reminds of waiting profit: for good at first, then for a second after 8 days', async () => {
    const seen = []
    await visit({ assets })
    // The turn on the 1st starts the count. The 8th is seven days later and brings nothing; the
    // 9th is eight days later, and the card comes forward and goes back a second after. The 10th
    // is again too soon.
    for (const day of ['01', '08', '09', '10']) {
      await revisit({ assets, trial: waiting, time: `2026-12-${day}T10:30` })
      await pass(1000)
      await pass(1000)
      seen.push(turns())
    }
    expect(seen).toEqual([[TRIAL_CARD], [], [TRIAL_CARD, OWN_CARD], []])
  })

  // Each row lacks one condition of the reminder: in the first the profit waits but the own card
  // rolls, in the second nothing rolls but the trial account has no profit waiting.
  it.each<[string, Visit]>([
    ['the profit rolls', { trial: waiting }],
    ['nothing waits', { assets }],
  ])('stays behind while %s', async (_, chosen) => {
    await visit(chosen)
    await pass(2000)
    expect(turns()).toEqual([])
  })

  it('is reached by its dot, and left by a swipe', async () => {
    await visit()
    // Reports a settled page as the pager does after a swipe. The app must take it as its new
    // position without turning the pager itself, so `turns` is still empty after the first one.
    const settleOn = (position: number) => host.fire(pager(), 'pageselected', { position })
    const tapDot = () => host.tap(host.find({ accessibilityLabel: '我的理财金(元)' }))
    await settleOn(TRIAL_CARD)
    expect(turns()).toEqual([])
    await tapDot()
    await settleOn(OWN_CARD)
    await tapDot()
    expect(turns()).toEqual([TRIAL_CARD, OWN_CARD, TRIAL_CARD])
  })
})
