import { expect, test } from 'vitest'
import { calls, comeBack, fail, host, never, pass } from '@/tools/checks/fixtures/home'
import { reports, revisit, serve, visit, type Visit } from '@/tools/checks/fixtures/home'

const QUERY = 'QueryShortcutList'
/**
 * In the order of DEFAULT_SHORTCUTS, since the last test compares the sequence too.
 */
const DEFAULTS = 'Morvit 稳健理财 基金 股票 黄金 投顾服务 工资理财 定投 自选 更多'.split(' ')

const item = (code: string, more?: object) => ({
  name: `#${code}`,
  code,
  target_url: `/h5/v6/pages/${code}/index`,
  ...more,
})
/**
 * numbered(3) gives the codes n0, n1 and n2, with the names #n0, #n1 and #n2.
 */
const numbered = (count: number) => Array.from({ length: count }, (_, index) => item(`n${index}`))
const TOOLBOX = item('baibaoxiang')

/**
 * more is spread over the answer and can replace its retcode. The prepare of the chosen visit runs
 * last, so it can override what is served here.
 */
const visitWith = (home_shortcuts: unknown[], more?: object, chosen?: Visit) =>
  visit({
    ...chosen,
    prepare() {
      const shortcuts_dp = { plan_id: '77' }
      serve(QUERY, () => ({ retcode: '0', home_shortcuts, shortcuts_dp, ...more }))
      chosen?.prepare?.()
    },
  })

const lines = () => host.text().split('\n')
const cells = () => lines().filter((line) => /^#\w/.test(line))
const names = (items: { name: string }[]) => items.map(({ name }) => name)

// The grid has ten cells. The toolbox and nine others fit; with ten others there are eleven, so
// the toolbox goes. Version 2.3.9 lies just below the 2.4.0 that the toolbox needs. A numeric 0 is
// a success too, but the filter asks for the string '0'.
test.each([
  ['twelve give ten cells', numbered(12), {}, {}, numbered(10)],
  ['the toolbox stays among ten', [TOOLBOX, ...numbered(9)], {}, {}, [TOOLBOX, ...numbered(9)]],
  ['the toolbox gives way to an eleventh', [TOOLBOX, ...numbered(10)], {}, {}, numbered(10)],
  ['an old host has no toolbox', [TOOLBOX, item('a')], {}, { hostVersion: '2.3.9' }, [item('a')]],
  [
    'a numeric code filters nothing',
    [TOOLBOX],
    { retcode: 0 },
    { hostVersion: '2.3.9' },
    [TOOLBOX],
  ],
  ['what has no name is left out', [null, { code: 'b' }, item('a')], {}, {}, [item('a')]],
])('%s', async (_, items, more, chosen, shown) => {
  await visitWith(items, more, chosen)
  expect(cells()).toEqual(names(shown))
})

/**
 * data is JSON text here, which lets a case below break it off in the middle.
 */
const review = (data: unknown) => () => ({ retcode: 0, data })
const refusal = () => Promise.reject(new Error('no configuration'))

// The first case hides n0 and n2 of the channel "sample" but not n1 of the other one, and n10 and
// n11 move up. Broken JSON, a refusal and a promise that stays open hide nothing.
test.each([
  [review('[{"sample":"n0#n2","other":"n1"}]'), 'n1 n3 n4 n5 n6 n7 n8 n9 n10 n11'],
  [review('[{"sample"'), 'n0 n1 n2 n3 n4 n5 n6 n7 n8 n9'],
  [refusal, 'n0 n1 n2 n3 n4 n5 n6 n7 n8 n9'],
  [() => new Promise(() => {}), 'n0 n1 n2 n3 n4 n5 n6 n7 n8 n9'],
])("only a readable review hides the codes of the host's channel, %#", async (answer, codes) => {
  await visitWith(numbered(12), {}, { prepare: () => host.answer('yg.getDezmoString', answer) })
  // As long as the time limit for the hidden codes, after which the last case goes on without
  // them.
  await pass(3000)
  expect(cells().join(' ').replaceAll('#', '')).toBe(codes)
})

// The second zixuan names its own mini program, which comes before the rule for its code. baoxian
// gets its app id from the settings, but without a page its address is opened instead.
test.each([
  [item('gold'), 'navigateTo', '/h5/v6/pages/gold/index'],
  [item('zixuan'), 'navigateTo', 'gotoTab=chosen'],
  [item('wenjianlicai'), 'navigateTo', '/steady-area/steady/index'],
  [item('licai'), 'navigateTo', '/steady-area/long-term/index'],
  [item('zixuan', { miniprogram_appid: 'x1', miniprogram_path: '/a' }), 'openMiniApp', 'x1'],
  [item('baoxian', { miniprogram_path: '/a' }), 'openMiniApp', 'vrn0000000000003'],
  [item('baoxian'), 'navigateTo', '/h5/v6/pages/baoxian/index'],
])('a tap on %j sends one report and one %s', async (tapped, call, target) => {
  // The earlier one of the same name only lends its place.
  await visitWith([...numbered(5), { ...item('old'), name: tapped.name }, item('z'), tapped])
  await host.tap(host.find(tapped.name))
  await pass()
  const jumps = ['navigateTo', 'openMiniApp'].flatMap((name) =>
    calls(`yg.${name}`).map((args) => `${name} ${JSON.stringify(args)}`),
  )
  // Comparing the whole array also shows that there was just one jump.
  expect(jumps).toEqual([expect.stringMatching(`^${call} .*${target}`)])
  // The item of the same name stood at index 5, behind the five numbered ones: floor(5 / 5) + 1
  // and 5 % 5 + 1 give "2-1".
  expect(reports('click: index_index.c-icon-text-nav.entrance')).toMatchObject([
    { tg_id: '77', v1: tapped.name, v3: tapped.code, im: '2-1', fpath: '/h5/v6/pages/index/index' },
  ])
})

test.each([
  ['existing', {}, '1000000001020200'],
  ['new', {}, '1000000001220083'],
  ['new', { location: '5' }, '5'],
] as const)('reports name the place of a shortcut: %s user, %j', async (user, more, sub_type2) => {
  await visitWith([item('huangjin', more)], {}, { user })
  await host.tap(host.find('#huangjin'))
  expect(reports('click: index_index.c-icon-text-nav.entrance')).toMatchObject([{ sub_type2 }])
})

test('the defaults fill only an empty grid, and no answer empties one', async () => {
  await visit({ prepare: () => serve(QUERY, fail) })
  expect(
    lines()
      .filter((line) => DEFAULTS.includes(line))
      .slice(0, 10),
  ).toEqual(DEFAULTS)

  await visitWith([item('a')])
  // A failed call and an empty list take different ways through the code, and both have to leave
  // the grid alone.
  for (const service of [fail, () => ({ retcode: '0', home_shortcuts: [] })]) {
    serve(QUERY, service)
    await pass(4000)
    await comeBack()
    expect(cells()).toEqual(['#a'])
  }

  // The query stays open, so the cell can only come from what the earlier visit has kept.
  await revisit({ prepare: () => serve(QUERY, never) })
  expect(cells()).toEqual(['#a'])
})
