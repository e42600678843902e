// The columns under the asset card, as the host sees them.
import { describe, expect, it } from 'vitest'
import type { NativeView } from '@/host/tree'
import { amend, calls, comeBack, hold, host, opened, pass } from '@/tools/checks/fixtures/mine'
import { FIRST, never, OLD_HOST, revisit, SECOND, serve } from '@/tools/checks/fixtures/mine'
import { tap, visit, visitOpen, type Visit } from '@/tools/checks/fixtures/mine'

/**
 * Without a query or the /h5/v6 in front; the cases below add these where they expect them.
 */
const PROFIT = '/pages/basic-product/person/profit_analysis/index'

/** The nearest view around a text that is one button. */
function entry(view: string | NativeView): NativeView {
  // Climbs one parent at a time until a view has the role of a button. A text outside any button
  // fails at the top of the tree.
  const found = typeof view === 'string' ? host.find(view) : view
  return found.props.accessibilityRole === 'button' ? found : entry(found.parent!)
}
/**
 * The whole button on one line, title first, such as "工具0 0 个".
 */
const read = (title: string) => host.text(entry(title)).replaceAll('\n', ' ')
/**
 * Keeps the order on the screen and any repeats, and takes only lines that equal a given text. So
 * it checks order, absence and number at once.
 */
const among = (texts: string[]) =>
  host
    .text()
    .split('\n')
    .filter((text) => texts.includes(text))
/**
 * The fields of each matching click report, so the length of the list is the number of reports.
 */
const clicks = (name: string) =>
  host.reports
    .filter(([text]) => text.startsWith('click') && text.endsWith(name))
    .map(([, fields]) => fields)

function hasDot(title: string) {
  // A dot has no text to search for, so it is found by its colour, either of two reds, and then
  // assigned by the text of its direct parent.
  const dots = host.findAll(({ props }) =>
    [0xffed5454, 0xffff0000].includes(props.style.backgroundColor),
  )
  return dots.some((dot) => host.text(dot.parent).includes(title))
}

// A new user lacks the analysis. The old host has no points or community but shows the title of
// the privileges twice, which the repeat in the expected text stands for.
it.each<[Visit, string]>([
  [{}, '资产分析 能当钱花，可兑好礼 工具服务 我的社区 更多信息'],
  [{ user: 'new' }, '能当钱花，可兑好礼 工具服务 我的社区 更多信息'],
  [{ hostVersion: OLD_HOST }, '资产分析 工具服务 我的权益 我的权益 更多信息'],
])('the columns of %j', async (chosen, expected) => {
  await visit(chosen)
  const titles = ['资产分析', '能当钱花，可兑好礼', '工具服务', '我的社区', '我的权益', '更多信息']
  expect(among(titles).join(' ')).toBe(expected)
  // Unlike a dot, [^] also matches line breaks, so the first text may stand any number of lines
  // above the tools.
  expect(host.text()).toMatch(/已连涨5天[^]*工具服务/)
})

it('the eye covers points, profit and savings, but not the report', async () => {
  await visit()
  // A function, because the same four entries are read before and after the tap on the eye.
  const lines = () => ['收益分析', '理财报告', '省钱账单', '我的积分'].map(read)
  expect(lines()).toEqual([
    '收益分析 ****',
    '理财报告 11月报告已出',
    '省钱账单 ****',
    '我的积分 能当钱花，可兑好礼 ****',
  ])
  await tap({ accessibilityLabel: '显示金额' })
  await pass()
  expect(lines().join()).toMatch(/今年 \+9,632.18.*11月报告已出.*已省 1,280.46.*3680/)
})

describe('the analysis', () => {
  // The second user lacks the saving bill on iOS only, since just that platform ties it to an
  // experiment.
  it.each<[Visit, string, string]>([
    [{}, '省钱账单', `${PROFIT}?index=2`],
    [{ user: 'second' }, '', `${PROFIT}?index=2`],
    [{ user: 'second', platform: 'android' }, '省钱账单', `${PROFIT}?index=2`],
    [{ hostVersion: OLD_HOST }, '财智分', `${PROFIT}?index=2`],
    [{ hostVersion: OLD_HOST, platform: 'android' }, '财智分', PROFIT],
  ])('of %j has the third entry "%s"', async (chosen, third, link) => {
    await visit(chosen)
    expect(among(['省钱账单', '财智分']).join()).toBe(third)
    // With only two entries the text stands beside its icon, so the view two levels above the
    // title is a row. An empty third title therefore expects true.
    const isBesideIcon = host.find('理财报告').parent!.parent!.props.style.flexDirection === 'row'
    expect(isBesideIcon).toBe(!third)
    await tap('收益分析')
    // Cuts the address at the first parameter that isn't index: "?index=2&a=1" becomes "?index=2",
    // and "?a=1" disappears altogether.
    expect(opened().map((url) => url.replace(/[?&](?!index).*/, ''))).toEqual([`/h5/v6${link}`])
    expect(clicks('p-mine-asset-analysis.shouyifenxi')).toHaveLength(1)
  })

  it("leaves the form of the profit's page to the app in Android's experiment", async () => {
    // Puts the user into the group for which the Android platform picks the other path. The link
    // expected below lacks the /h5/v6 that the cases above open with.
    const gray_results = [{ exp_id: '15025', version_type: '1' }]
    const asset_analysis = [{ item_key: 'profit_analysis', title: '收益分析' }]
    const answer = { retcode: '0', gray_results, core_data: { asset_analysis } }
    await visit({ platform: 'android', prepare: () => serve(FIRST, () => answer) })
    const { useMinePageStore } = await import('../store')
    expect(useMinePageStore().assetAnalysisList).toMatchObject([{ link: `${PROFIT}?index=2` }])
  })

  it('keeps the saving bill on iOS for somebody who has left its experiment', async () => {
    await visit()
    // This second answer names no experiment groups, yet its saving bill has to show. The new
    // title proves that the entry comes from this answer and not from the first visit.
    const asset_analysis_v2 = [{ item_key: 'saving_bill', title: '新账单' }]
    const answer = { retcode: '0', core_data: { asset_analysis_v2 } }
    await revisit({ prepare: () => serve(FIRST, () => answer) })
    expect(among(['省钱账单', '新账单'])).toEqual(['新账单'])
  })

  it('sets gains, losses and figures apart from words', async () => {
    // Alpha comes first in these numbers: 0xa6 is 166 of 255, about 65 percent black. Gains are
    // red and losses green, as is usual in China.
    const [RED, GREEN, BLACK, GRAY] = [0xffed5454, 0xff43a047, 0xff000000, 0xa6000000]
    // For each text the expected colour and whether it is set in the font of figures. "--" counts
    // as a figure because of its minus signs, "85分" because of its ending, while "0.00" does not.
    const looks = {
      profit_analysis: {
        '+1.5': [RED, true],
        '-8.5': [GREEN, true],
        '0.00': [BLACK, false],
        '--': [GRAY, true],
        '85分': [GRAY, true],
        良好: [GRAY, false],
      },
      saving_bill: { '1,280.00': [BLACK, true], 已省: [GRAY, false] },
    }
    // The table also makes the answer: its keys become the texts that the server sends.
    const asset_analysis_v2 = Object.entries(looks).map(([item_key, texts]) => ({
      item_key,
      show_text: Object.keys(texts),
    }))
    // Both entries are among those the eye covers, so their texts can be found only while amounts
    // are visible.
    await visitOpen({ prepare: () => amend(FIRST, { asset_analysis_v2 }) })
    // flatMap also passes an index, which Object.entries ignores. The text given to expect below
    // names the failing piece.
    for (const [text, look] of Object.values(looks).flatMap(Object.entries)) {
      const { color, fontFamily } = host.find(text).props.style
      expect([color, fontFamily === 'ZEDUDIR'], text).toEqual(look)
    }
  })

  it('loses the red dot of an entry that is tapped', async () => {
    await visit()
    // Having a dot before the tap is part of the check; otherwise its absence afterwards would
    // prove nothing.
    expect(['收益分析', '理财报告'].map(hasDot)).toEqual([false, true])
    await tap('理财报告')
    expect([hasDot('理财报告'), opened().length]).toEqual([false, 1])
  })
})

describe('the tiles', () => {
  it('are six of ten tools; only the first line has texts in place of figures', async () => {
    // Tools 2, 5 and 8 get a text. Tool 2 is in the first line of three and shows it, tool 5 is in
    // the second and shows "5 个", and tool 8 is beyond the six.
    const tool_data = Array.from({ length: 10 }, (_, number) => ({
      title: `工具${number}`,
      number,
      unit: '个',
      backup_text: number % 3 === 2 ? '去看看' : '',
    }))
    await visit({ prepare: () => amend(SECOND, { tool_data }) })
    expect(among(tool_data.map(({ title }) => title)).map(read)).toEqual([
      '工具0 0 个',
      '工具1 1 个',
      '工具2 去看看',
      '工具3 3 个',
      '工具4 4 个',
      '工具5 5 个',
    ])
  })

  it('of the older layout are its own tools, and three privileges', async () => {
    const privilege_data = ['甲', '乙', '丙', '丁'].map((title) => ({ title }))
    await visit({ hostVersion: OLD_HOST, prepare: () => amend(SECOND, { privilege_data }) })
    // The third privilege is still there and the fourth is cut.
    expect(among(['我的卡券', '梦想计划', '丙', '丁'])).toEqual(['梦想计划', '丙'])
  })

  it.each([
    ['ios', ''],
    ['android', '?param_id=invest_list'],
  ] as const)('lead somewhere before any answer, on %s', async (platform, query) => {
    // The second screen never arrives, so the link can only be the platform's own, which has a
    // query on Android alone.
    await visit({ platform, prepare: () => serve(SECOND, never) })
    await tap('我的定投')
    expect(opened()).toEqual([`/h5/v6/pages/invest/list/index${query}`])
  })

  it.each([
    ['我的自选', 'p-mine-tool-info.zx', '43', 2, 'my-chosen'],
    ['还贷款', 'p-mine-tool-info.repay_loan', '1', 1, 'loan'],
    ['我的积分', 'p-mine-score.score', '3680', 2, 'points-mall'],
  ])(
    'report a tap on %s with its figure, and open it once',
    async (title, stat, v1, times, page) => {
      await visit()
      await tap(title)
      // Some entries send two click reports for one tap, both with the same figure. It may be a
      // number, hence the conversion.
      expect(clicks(stat).map((fields) => String(fields.v1))).toEqual(Array(times).fill(v1))
      // A list of exactly one: two reports must not mean two pages.
      expect(opened()).toEqual([expect.stringContaining(page)])
    },
  )

  it.each([
    ['ios', false],
    ['android', true],
  ] as const)(
    'on %s, have a dot at the points before any answer, and on any tool: %s',
    async (platform, hasAny) => {
      // prepare puts the real release here during the visit, so the test can let the answer
      // through later.
      let release = async () => {}
      function prepare() {
        amend(SECOND, { tool_data: [{ item_key: 'score', title: '积分工具' }] })
        release = hold(SECOND)
      }
      await visit({ platform, prepare })
      expect(hasDot('我的积分')).toBe(true)
      await release()
      // The tool has an item_key but no codeRed. Android looks for dots under the former and iOS
      // under the latter, so only Android finds one.
      expect([hasDot('我的积分'), hasDot('积分工具')]).toEqual([true, hasAny])
    },
  )
})

describe('the further rows', () => {
  it('have the placed download on Android only', async () => {
    await visit()
    expect(among(['下载VarneloApp'])).toEqual([])
    await visit({ platform: 'android' })
    expect(read('下载VarneloApp')).toBe('下载VarneloApp 送账户安全险')
    await tap('下载VarneloApp')
    expect(opened()).toEqual([expect.stringContaining('/lead_download_app/')])
    expect(clicks('public.public_parts.app_download')).toMatchObject([
      { tg_id: 19901, v3: 'ost19p008w00009' },
    ])
  })

  it.each(['ios', 'android'] as const)(
    'mark each newer app until its page is opened, on %s',
    async (platform) => {
      await visit({ platform, newerVersion: '9.1.0' })
      // The second visit comes before any tap: merely seeing the mark must not remove it.
      await revisit({ platform, newerVersion: '9.1.0' })
      expect(hasDot('关于Varnelo')).toBe(true)
      await tap('关于Varnelo')
      expect(hasDot('关于Varnelo')).toBe(false)
      const query = new URLSearchParams(opened()[0].split('?')[1])
      expect(Object.fromEntries(query)).toMatchObject({
        app_update: '1',
        app_latest: '0',
        version: '9.1.0',
        need_remind: '1',
      })

      await revisit({ platform, newerVersion: '9.1.0' })
      expect(hasDot('关于Varnelo')).toBe(false)
      // The tap counted for 9.1.0 only, so the next version brings the dot back.
      await revisit({ platform, newerVersion: '9.2.0' })
      expect(hasDot('关于Varnelo')).toBe(true)
    },
  )

  it('ask again a minute after a show, until there is a newer app', async () => {
    await visit()
    // Offered only after the first visit, so a later check has to find it.
    host.choose({ newerVersion: '9.1.0' })
    // The waits make 59 seconds from the first return, and the last second below completes the
    // minute. The return in between doesn't start it anew.
    for (const wait of [30000, 29000]) {
      await comeBack()
      await pass(wait)
    }
    expect(hasDot('关于Varnelo')).toBe(false)
    await pass(1000)
    expect(hasDot('关于Varnelo')).toBe(true)
    await comeBack()
    await pass(60000)
    // The return and the full minute after the find add no call, so the count stays at two.
    expect(calls('yg.checkAppVersion')).toHaveLength(2)
  })
})

it.each([
  ['ios', undefined],
  ['android', '元旦休市期间的申请顺延至下一交易日'],
] as const)("on %s the bulletin's report names its text as %s", async (platform, v2) => {
  await visit({ platform, user: 'new' })
  // Views without a text are passed over, because the pattern doesn't match undefined.
  await tap(({ props }) => /^元旦/.test(props.text))
  expect(clicks('c-notice.show').map((fields) => [fields.v1, fields.v2])).toEqual([
    ['20261201', v2],
  ])
})
