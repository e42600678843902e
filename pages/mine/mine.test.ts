// The page as a whole: when it loads, whose data it shows, and what it does to its frame.
import { describe, expect, it, vi } from 'vitest'
import { toVruin, USER_IDS } from '@/host/circumstances'
import { amend, calls, comeBack, fail, hold, host, never } from '@/tools/checks/fixtures/mine'
import { ASSETS, FIRST, OLD_HOST, PLACEMENTS, SECOND } from '@/tools/checks/fixtures/mine'
import { pass, refuse, reports, revisit, sent, serve } from '@/tools/checks/fixtures/mine'
import { tap, visit, visitOpen, wasDrawn } from '@/tools/checks/fixtures/mine'

const CALLS = [ASSETS, FIRST, PLACEMENTS, SECOND]
const TOTAL = '286,348.52'
/** What only the existing user has. */
const OWN = ['林女士', '黄金会员', TOTAL, '3680', '+9,632.18', '1,280.46']
/**
 * One millisecond more than the page's 4000 ms throttle, so the next show is sure to load.
 */
const GAP = 4001
const TOAST = '网络不稳定，请下拉刷新或切换网络'

const counts = () => CALLS.map((method) => sent(method).length)
/**
 * Gives back the texts that are on the screen, in the order asked, so a result can be compared
 * with the list itself.
 */
const shown = (texts: string[]) => texts.filter((text) => host.findAll(text).length)
/**
 * Searches what has been drawn so far, so it also catches a text that stood for one frame and
 * went. `shown` would miss that.
 */
const everShown = (texts: string[]) => texts.filter((text) => wasDrawn(`"text":"${text}"`))
/**
 * With every call left open, whatever appears must come from defaults or from storage.
 */
const silence = () => CALLS.forEach((method) => serve(method, never))
const list = () => host.find({ name: 'ListView' })
/** The member card comes and goes with the real asset card. */
const hasCard = () => shown(['黄金会员', '会员中心']).length > 0

async function pull() {
  await host.fire(host.find({ name: 'PullHeaderView' }), 'headerreleased')
  await pass()
}

/**
 * Lets the throttle's gap run out before the show; without that wait the show might load nothing.
 */
async function reload() {
  await pass(GAP)
  await comeBack()
}

describe('a fresh install', () => {
  it.each([
    ['ios', ['14018', '14362']],
    ['android', ['15025']],
  ] as const)(
    'shows the default columns while four calls are out, on %s',
    async (platform, ids) => {
      await visit({ platform, prepare: silence })
      expect(hasCard()).toBe(false)
      const defaults = ['我的资产(元)', '我的积分', '工资理财', '我的帖子', '账户与安全']
      expect(shown(defaults)).toEqual(defaults)
      expect(counts()).toEqual([1, 1, 1, 1])
      expect(sent(FIRST)).toMatchObject([{ is_not_query_asset: true, abt_expid_list: ids }])
      // The key that the second call asks for is built from the account's id, so one account's
      // record is not asked for on behalf of another.
      const element_key = `${toVruin(USER_IDS.existing)}_service_file_202108`
      expect(sent(SECOND)).toMatchObject([{ topic_id: 10635, record_msg: [{ element_key }] }])
      expect(sent(PLACEMENTS)).toMatchObject([{ dp_page: '100000000199' }])
    },
  )

  it.each([ASSETS, FIRST])('waits with card and tiles for %s', async (method) => {
    // `hold` runs inside `prepare`, before the page makes its calls, so the variable needs a
    // harmless value until then.
    let release = async () => {}
    await visitOpen({ prepare: () => (release = hold(method)) })
    // Three of the four calls have been answered by now, and still none of the user's own texts is
    // shown: one open call holds back the whole.
    expect(shown(OWN)).toEqual([])
    await release()
    expect(shown(OWN)).toEqual(OWN)
  })

  it('gives up on assets and first screen after 10 s, and shows the card', async () => {
    await visit({ prepare: silence })
    // The two waits close in on the limit from both sides: no card yet after 9.9 s, the card after
    // 10.1 s.
    await pass(9900)
    expect(hasCard()).toBe(false)
    await pass(200)
    expect(hasCard()).toBe(true)
  })

  it('stands when every call fails, and says so though it is masked', async () => {
    await visit({ prepare: () => CALLS.forEach((method) => serve(method, fail)) })
    // Gives the failures time to settle, so the toast and the usual texts are both up when they
    // are checked.
    await pass(3000)
    const texts = ['会员中心', '专享会员权益', '还贷款', '关于Varnelo', TOAST]
    expect(shown(texts)).toEqual(texts)
    expect(host.text()).not.toMatch(/undefined|NaN/)
  })

  it('shows a visitor the welcome and no amounts', async () => {
    await visitOpen({ user: 'visitor' })
    await pass(3000)
    const texts = ['欢迎开启财富之旅', '会员中心', '****', '还贷款']
    expect(shown([...texts, ...OWN, TOAST])).toEqual(texts)
  })

  it.each([null, ''])('stands when answers have %j in place of fields', async (none) => {
    await visitOpen({
      prepare() {
        // A null entry must be skipped, and the entry of type 3 has no amounts at all, so its
        // figures must become the placeholder.
        serve(ASSETS, () => ({ retcode: 0, asset_category_info: [null, { category_type: 3 }] }))
        amend(FIRST, {
          member_privilege: { item_key: 'privilege_data' },
          asset_analysis_v2: [null, { show_text: [null] }],
        })
        amend(SECOND, {
          tool_data: [{}, null],
          score_data: [{ item_key: 'my_score', number: none, title: none }],
        })
      },
    })
    // The empty title falls back to the usual one. The number, being neither filled nor 0, becomes
    // the placeholder '--'.
    expect(host.text()).toContain('我的积分\n能当钱花，可兑好礼\n--')
    expect(host.text()).not.toMatch(/undefined|NaN|null/)
  })
})

describe('what is saved', () => {
  it('shows at the next start before any answer, but not to another account', async () => {
    await visitOpen()
    await revisit({ prepare: silence })
    expect(shown(OWN)).toEqual(OWN)
    await revisit({ user: 'second', prepare: silence })
    // Checked against everything drawn: the first account's data must not flash up even briefly
    // before it is dropped.
    expect(everShown(OWN)).toEqual([])
  })

  it('stays masked until the host has cleared it, in the columns too', async () => {
    await visitOpen()
    await revisit({ hasGesturePassword: true, prepare: silence })
    // The name and the level are no amounts, so they may show; the total, the points and the
    // profit may not be drawn even once.
    expect(everShown(OWN)).toEqual(['林女士', '黄金会员'])
  })

  it('may have gaps, and come from an older version', async () => {
    // Each field spoils something else: a look without `styleKey`, a number that is null, a null
    // tile, a null list of texts, and a number where a text is usual.
    const saved = {
      mineVipInfo: { vipBgClass: 'vip-info-3', desc: '黄金会员' },
      scoreInfo: { number: null },
      toolData: { firstLineToolList: [null] },
      assetAnalysisList: [
        { item_key: 'financial_report', title: '年度报告', showText: null },
        { item_key: 'profit_analysis', title: '年度收益', showText: [7.5] },
      ],
    }
    await visitOpen()
    const key = '_yg.cache.useMinePageStore'
    // The entry is JSON whose `value` is JSON again, hence the two calls of `stringify`. Its other
    // fields are kept, so the store still accepts it as its own.
    const entry = { ...JSON.parse(host.stored[key]), value: JSON.stringify(saved) }
    host.stored[key] = JSON.stringify(entry)
    await revisit({ prepare: silence })
    const texts = ['黄金会员', '年度报告', '7.5', '还贷款']
    expect(shown(texts)).toEqual(texts)
    expect(host.text()).not.toMatch(/undefined|NaN|null/)
  })

  it("has the day of the profit's slide from an older version's key", async () => {
    await visitOpen({ prepare: () => host.store.set('SHOW_ASSET_ANIMATION_MINE', '20261225') })
    // With the day already stored, the slide counts as played: yesterday's label is gone and
    // today's stands from the start.
    expect(shown(['昨日收益', '今日收益'])).toEqual(['今日收益'])
  })

  it('goes after 14 days', async () => {
    await visitOpen()
    // One millisecond past 14 days of 86,400,000 ms each.
    vi.setSystemTime(Date.now() + 14 * 86400000 + 1)
    await revisit({ prepare: silence })
    // The name and the total go into the user and asset stores and outlast the limit. The level
    // goes into the page store and does not.
    expect(shown(OWN)).toEqual(['林女士', TOTAL])
  })

  it('gives way to another login under the living page, and so does a late answer', async () => {
    await visitOpen()
    // Keeps the first account's reload hanging at its first screen, so the login changes while
    // that load is half done.
    const releaseFirst = hold(FIRST)
    await reload()
    // The points of the first account have come, and wait for their turn.
    const releaseSecond = hold(SECOND)
    host.choose({ user: 'second', memberLevel: 4 })
    await comeBack()
    await releaseFirst()
    // The list has the texts of both accounts, so anything left over from the first one would fail
    // the comparison.
    expect(shown([...OWN, '周先生', '铂金会员'])).toEqual(['周先生', '铂金会员'])
    expect(sent(SECOND).at(-1).record_msg[0].element_key).toContain(USER_IDS.second)
    await releaseSecond()
    host.find('1362')
  })
})

describe('a reload', () => {
  it('comes once for two pull-downs 3 s apart, which both close the header', async () => {
    await visit()
    for (let round = 0; round < 2; round++) {
      await pull()
      await pass(3000)
    }
    // The mount makes one round and the first pull another. The second pull comes 3 s later,
    // within the 4 s gap, and adds none.
    expect(counts()).toEqual([2, 2, 2, 2])
    expect(calls('ui.collapsePullHeaderWithOptions')).toHaveLength(2)
  })

  it('comes with a show every 4 s, also while an older load hangs', async () => {
    await visit({ prepare: () => serve(SECOND, never) })
    // Loads although the visit has only just ended, because the mount's load does not go through
    // the throttle.
    await comeBack()
    await pass(3900)
    await comeBack()
    // One call from the mount and one from the first show; the show 3.9 s later is swallowed.
    expect(sent(FIRST)).toHaveLength(2)
    await pass(600)
    await comeBack()
    // By now 4.5 s have passed since the throttled load, so this show loads again, though the
    // second screen has never answered.
    expect(sent(FIRST)).toHaveLength(3)
  })

  it('is not undone by an older one that ends later', async () => {
    const total = (total_money: number) => () => ({ retcode: '0', asset_sum_info: { total_money } })
    await visit({ platform: 'android' })
    // Uncovers the amounts, which the last check needs to see.
    await tap({ accessibilityLabel: '显示金额' })
    serve(ASSETS, total(10000))
    // `serve` gives back the answer it replaces, which is kept here to be put back for the newer
    // load.
    const usual = serve(PLACEMENTS, refuse)
    const releases = [ASSETS, PLACEMENTS].map((method) => hold(method))
    await reload()

    // A fund is bought meanwhile.
    serve(ASSETS, total(15000))
    serve(PLACEMENTS, usual)
    await reload()
    // Only now do the older answers arrive, after the newer ones have been applied.
    for (const release of releases) await release()
    // Amounts are sent in hundredths: 15000 shows as 150.00. The older 100.00 must not replace it,
    // nor the older refusal take away the download row.
    expect(shown(['100.00', '150.00', '下载VarneloApp'])).toEqual(['150.00', '下载VarneloApp'])
  })

  it('measures the exposures 300 ms after its show', async () => {
    await visit()
    await reload()
    // Set up after the show, whose 300 ms timer is already running, so only that one run is
    // counted.
    const run = vi.spyOn(uni.browObserver, 'run')
    await pass(300)
    expect(run).toHaveBeenCalledOnce()
  })

  it('comes also after a load that has thrown', async () => {
    await visit()
    const { useUserStore } = await import('@/vrn-services/model/assets/user-store')
    // Throws only for an update that carries a name, which is what the first screen writes, so the
    // load breaks while an answer is being applied.
    const update = vi.spyOn(useUserStore(), 'updateUserInfo').mockImplementation((patch) => {
      if (patch.name) throw new Error('spoiled')
    })
    await reload()
    update.mockRestore()
    await reload()
    // The mount, the load that broke and the one after it: an error must not block later loads.
    expect(sent(FIRST)).toHaveLength(3)
  })

  it.each([
    ['tells of failed assets', 'show', true],
    ['says nothing of failed assets that are masked', 'hide', false],
  ])('keeps what it has, and %s', async (_, choice, hasToast) => {
    await visit({ prepare: () => host.store.set('SHOWMONEY', choice) })
    // Yesterday's profit has its slide, and goes.
    await reload()
    const before = host.text()
    serve(ASSETS, refuse)
    serve(FIRST, refuse)
    serve(PLACEMENTS, refuse)
    // The `retcode` is that of a success, but `result` '1' marks a failure, so the tile that comes
    // along must not be taken over.
    serve(SECOND, () => ({
      retcode: 0,
      result: '1',
      secondary_data: { tool_data: [{ title: '别的' }] },
    }))
    await reload()
    // Containing is enough, since the toast may add its text to a page that is otherwise
    // unchanged.
    expect(host.text()).toContain(before)
    expect(host.text().includes('网络不稳定')).toBe(hasToast)
  })
})

it.each([
  ['ios', 1],
  ['android', 0],
] as const)(
  'on %s a second tap on the tab asks for its experiment %i times',
  async (platform, times) => {
    await visit({ platform })
    await host.appEvent('onDoubleClickTab')
    // The first tap is only counted, on both platforms.
    expect(sent('QueryABTest')).toEqual([])
    await host.appEvent('onDoubleClickTab')
    await pass()
    expect(sent('QueryABTest')).toHaveLength(times)
  },
)

describe('the frame', () => {
  const statusBar = () =>
    calls('yg.updatePageConfiguration').map(([sent]) => sent.app_statusBarTextColor)
  // `above` is the last colour of the gradient behind the list, `slogan` the text colour in the
  // pull-down header.
  const frame = () => ({
    above: list().parent!.props.style.linearGradient.colorStopList.at(-1).color,
    slogan: host.find({ name: 'PullHeaderView' }).children[1].props.style.color,
  })
  // Colours are ARGB: 0xa6 at the front makes the slogan black at 65 % opacity.
  const LIGHT = { above: 0xfff7f7f7, slogan: 0xa6000000 }
  const DIAMOND = { above: 0xff051025, slogan: 0xffffffff }

  it('darkens for a diamond member, until another level comes', async () => {
    await visit({ memberLevel: 5 })
    expect([statusBar().at(-1), frame()]).toEqual(['light', DIAMOND])
    host.choose({ memberLevel: 3 })
    await reload()
    expect([statusBar().at(-1), frame()]).toEqual(['dark', LIGHT])
  })

  // Without member data an existing user keeps the saved look, while a new user loses it. The text
  // '5' does count as member data, but matches no look of its own and gives the default.
  it.each([
    ['an existing user without member data', { member_bubble: {} }, DIAMOND],
    ['a new user', { member_bubble: {}, user_info: { is_user_exist: '0' } }, LIGHT],
    ['a level that is a text', { member_bubble: { member_level: '5' } }, LIGHT],
  ])('after a diamond level, for %s', async (_, fields, expected) => {
    await visit({ memberLevel: 5 })
    amend(FIRST, fields)
    await reload()
    expect(frame()).toEqual(expected)
  })

  it('keeps the status bar readable at night', async () => {
    await visit()
    await host.appEvent('onNightModeChanged', { NightMode: 1 })
    // The whole list is compared: one update for the light page, then one for the night, and none
    // between.
    expect(statusBar()).toEqual(['dark', 'light'])
  })

  it('is blue on an older host, whatever the level, which hears of no status bar', async () => {
    await visit({ memberLevel: 5, hostVersion: OLD_HOST })
    expect([statusBar(), frame()]).toEqual([[], { above: 0xff2470eb, slogan: 0xffffffff }])
    expect(shown(['我知道了'])).toEqual([])
  })
})

describe('the guide', () => {
  const isOpen = () => host.findAll('我知道了').length > 0
  // Flattens the reports' items, so it does not matter whether they go out singly or bundled.
  const actions = () =>
    sent('furecom_sumbit_check_value').flatMap(({ report_items }) => report_items)

  it('reports itself and holds the page at its top, until it is closed for good', async () => {
    await visit({ memberLevel: 5 })
    expect(calls('ui.scrollToContentOffset')).toHaveLength(1)
    await reload()
    expect([isOpen(), list().props.scrollEnabled]).toEqual([true, false])
    // Still a single action after the reload: the guide that stays open is not reported as seen
    // again.
    expect(actions()).toMatchObject([{ dp_id: 19902, dp_position: '1000000001990018', action: 2 }])

    await tap('我知道了')
    expect(reports('p-mine-guide-mask.vip-guide-popup')).toMatchObject([{ tg_id: 19902 }])
    await reload()
    expect([isOpen(), list().props.scrollEnabled]).toEqual([false, true])
    // A new start finds the guide marked as shown in storage, so it stays closed.
    await revisit({ memberLevel: 5 })
    expect(isOpen()).toBe(false)
  })

  it('and the assistant stay away for a control group', async () => {
    // The content is JSON within JSON, and its id 428 is a blank one: a placement that is
    // delivered but must not be displayed.
    const blank = (dp_position: string) => ({
      dp_position,
      content_list: [
        {
          plan_extra_info: '{"plan_id":7}',
          content_data: JSON.stringify({ componentId: 428, contentBaseData: '{"text":"你好"}' }),
        },
      ],
    })
    const position_list = ['1000000001990018', '1000000001990053'].map(blank)
    await visit({
      prepare: () => serve(PLACEMENTS, () => ({ result: '0', retcode: '0', position_list })),
    })
    expect([isOpen(), shown(['你好'])]).toEqual([false, []])
    // Both positions are blank, but only the assistant's handler reports one; the guide's just
    // returns. With no title, `v1` takes the text, and `tg_id` is the plan's id.
    expect(reports('fprom.blank.data')).toMatchObject([{ tg_id: 7, v1: '你好' }])
  })
})
