/*
 * Shows the list of icon links by itself on the simulated host and checks its layout, reports,
 * link targets and red dot. Entries are built by one helper, with overrides per case, and handed
 * to the component as navList. After a tap the tests let pending work run with pass(0) before they
 * read the host's calls.
 */
import { afterEach, expect, it, test, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { actions, opened, pass, reported, showAlone } from '@/tools/checks/fixtures/feed'
import { shown, SUBMIT } from '@/tools/checks/fixtures/feed'
import CIconTextNavList from './c-icon-text-nav-list.vue'

// A link that is tapped again at once is not followed.
afterEach(() => pass(1500))

/**
 * Overrides in base go into contentBaseData, those in more to the top level. The title also makes
 * up the opId, so entry b is reported as 7b.
 */
const entry = (main_title: string, base?: object, more?: object) => ({
  dpId: 5,
  opId: `7${main_title}`,
  el: 'e',
  contentBaseData: { main_title, main_bg2: '//a.example.com/a.png', jump_url: '/a', ...base },
  ...more,
})

const show = (...navList: object[]) => showAlone(CIconTextNavList, { navList })

// The widths fit rows of three, four or five: 3 × 111 = 333, 4 × 83 = 332 and 5 × 67 = 335. An
// empty list still draws ten cells, two rows of five.
it.each([
  [0, 10, 67],
  [3, 3, 111],
  [5, 5, 67],
  [8, 8, 83],
  [9, 9, 67],
])('%i entries fill %i cells, each %i wide', async (count, cells, width) => {
  await show(...Array.from({ length: count }, (_, index) => entry(`#${index}`)))
  // The view that wraps its children is the grid itself, so its children are the cells.
  const { children } = host.find(({ props }) => props.style?.flexWrap === 'wrap')
  expect(children.map(({ props }) => props.style.width)).toEqual(Array(cells).fill(width))
})

test("a control group's blank takes no cell, but is reported", async () => {
  const blank = { el: '', testReport: true, dataStat: 'a.b.blank', dataStatConf: { evt: 'brow' } }
  await show(entry('a'), entry('b', {}, blank))
  expect(shown()).toEqual(['a'])
  expect(reported('exposure', 'a.b.blank')).toHaveLength(1)
})

// The parameters are joined with ? or, after an existing query, with &. An appid alone still opens
// a page; only together with a path does it open the mini program.
it.each([
  [{}, 'navigateTo', /\/a\?dp_page=1&timestamp=\d+$/],
  [{ jump_url: '/a?b=1' }, 'navigateTo', /\/a\?b=1&dp_page=1&timestamp=\d+$/],
  [{ jump_url: 'vrn://a?b=1' }, 'navigateTo', /^vrn:\/\/a\?b=1&dp_page=1&timestamp=\d+$/],
  [{ miniprogram_appid: 'x1' }, 'navigateTo', /\/a\?dp_page=1/],
  [{ miniprogram_appid: 'x1', miniprogram_path: '/p' }, 'openMiniApp', /^\/p$/],
])('an entry with %j is reported and opens by %s', async (base, call, target) => {
  await show(entry('a'), entry('b', base, { reportInfo: { c: 1 } }))
  await host.tap(host.find('b'))
  await pass(0)
  const jumps = host.calls.filter(([name]) => /navigateTo|openMiniApp/.test(name))
  // A page call carries url, a mini program call pagePath; whichever is there gets compared.
  const [[name, { url, pagePath }]] = jumps
  expect([jumps.length, name, url ?? pagePath]).toEqual([
    1,
    `yg.${call}`,
    expect.stringMatching(target),
  ])
  // The entry stands second, and item counts from 1, hence 2. Both tg_id and v4 come from its dpId
  // of 5.
  expect(reported('click', 'c-icon-text-nav.entrance')).toMatchObject([
    { tg_id: 5, sub_type2: '7b', v4: 5, item: 2, v1: 'b', report_info: { c: 1 } },
  ])
})

it.each(['//a.example.com/a.png', 'https://a.example.com/a.png', 'http://a.example.com/a.png'])(
  'loads the picture %s',
  async (main_bg) => {
    await show(entry('a', { main_bg2: '', main_bg }))
    expect(host.find({ name: 'Image' }).props.src).toBe('https://a.example.com/a.png')
  },
)

// Without an answer of its own the test relies on the host's service, and the dot goes. A retcode
// of 0 isn't enough when the result inside is 5: the dot stays.
it.each([
  [undefined, 0],
  [{ retcode: 0, data: { result: 5 } }, 1],
])("an entry's own dot goes, unless the servers answer %j", async (answer, left) => {
  vi.spyOn(console, 'log').mockReturnValue()
  if (answer) host.serve(SUBMIT, () => answer)
  // The dot has no name to search for, so it is found by its colour.
  const dots = () => host.findAll(({ props }) => props.style?.backgroundColor === 0xffed5454)
  await show(entry('a', { isRedDot: 1, redDotId: '9', redDotPosition: '71' }))
  expect(dots()).toHaveLength(1)
  await host.tap(host.find('a'))
  await pass(0)
  // The link opens in both cases, whatever becomes of the dot.
  expect(opened()).toHaveLength(1)
  // The id is given as the text '9' and sent as the number 9, while the position stays text.
  expect(actions()).toEqual([{ dp_id: 9, dp_position: '71', action: 4, dp_channel: 8 }])
  expect(dots()).toHaveLength(left)
  for (const kind of ['exposure', 'click'] as const) {
    expect(reported(kind, 'c-icon-text-nav.red_dot')).toMatchObject([
      { tg_id: '9', sub_type2: '71' },
    ])
  }
})
