/*
 * Feeds the tree renderer with what servers may send, sound or not, and checks that a column draws
 * what it can and costs its neighbours nothing. `showTree` draws nodes within one column;
 * `showFeed` and `changeFeed` work on whole records where several columns matter. The tests read
 * the texts on screen, the reports, the requests and the opened pages. Several log in first,
 * because what a tree may learn or send depends on a session being there.
 */
import { expect, it, onTestFinished } from 'vitest'
import { host } from '@/host/test/ios'
import {
  changeFeed,
  opened,
  pass,
  REPORT_INFO,
  reported,
  showFeed,
} from '@/tools/checks/fixtures/feed'
import { shown, showTree, template, text } from '@/tools/checks/fixtures/feed'
import { useNightMode } from '@/ui/theme'
import { proxyLogin } from '@/vrn-api/app/login'
import { getCookie } from '@/vrn-api/common/login-info'

/**
 * A text node whose content is whatever the named function returns. If the call gives no result,
 * the node has no content and draws no text.
 */
const asking = (name: string, args?: unknown) => ({
  type: 't',
  fun: { name, args, key: 'content' },
})
const errors = () => host.reports.filter(([name]) => name.startsWith('Wardel error'))

it('leaves out what it does not know or cannot work out, and draws the rest', async () => {
  host.server.services['/broken'] = () => new Response('', { status: 500 })
  // The types and names taken from objects, such as 'constructor', find nothing because both
  // tables are Maps. `IS_APP` is in the registry but is no function, 'x' makes `accMul` end in
  // NaN, and requests answer with a promise, so none of them yields content.
  await showTree(
    text('first'),
    ...['textFormat', 'iframe', 'constructor', '__proto__'].map((type) => ({
      ...text(type),
      type,
    })),
    ...['unknown', 'constructor', 'toString', 'IS_APP', 'traceMod'].map((name) => asking(name)),
    asking('getFundUrl', null),
    asking('accMul', 'x'),
    asking('showDay7Profit', '--'),
    asking('request', '/broken'),
    asking('fetchServerTime'),
    null,
    'words',
    { type: 'div', props: 'none', children: 'none' },
    { type: 'div', class: ['w-__proto__-1', 'w-text-constructor'], children: [text('in a box')] },
    {
      type: 'layout',
      props: { header: null },
      children: [{ type: 'proxy', props: { obj: text('last') } }],
    },
  )
  // Lets the broken request settle, so that a rejection nobody handles would show up in the
  // reports.
  await pass(0)
  expect(shown()).toEqual(['first', 'in a box', 'last'])
  expect(errors()).toEqual([])
})

/**
 * Neither field can be called, so turning this object into a number throws a TypeError. `readsAs`
 * has to look at the type before it converts.
 */
const NO_NUMBER = { toString: 1, valueOf: 1 }

/**
 * Wraps a text 1000 times, far beyond the 50 levels that the tree draws, so 'deep' must not appear
 * on screen.
 */
const nested = (wrap: (inner: object) => object) =>
  template(Array.from({ length: 1000 }).reduce<object>(wrap, text('deep')))

const withStops = (colorStopList: unknown) =>
  template({
    type: 'layout',
    props: { header: { styleObject: { linearGradient: { colorStopList } } } },
  })

it.each([
  ['endless boxes', nested((inner) => ({ type: 'div', class: ['w-flex'], children: [inner] }))],
  ['endless frames', nested((inner) => ({ type: 'layout', children: [inner] }))],
  ['endless proxies', nested((obj) => ({ type: 'proxy', props: { obj } }))],
  ['stops that are no list', withStops(5)],
  ['a stop that is null', withStops([null])],
  [
    'ids that are no numbers',
    { component_id: NO_NUMBER, componentKey: NO_NUMBER, data: { column_dsl: NO_NUMBER } },
  ],
])('a column with %s costs no other, by night either', async (_, record) => {
  // Mounts an empty feed first, so that the odd record arrives as a change while night mode is
  // already on.
  await showFeed([])
  useNightMode().updateNightMode(true)
  // The mode is shared between tests; this sets it back even when the test fails.
  onTestFinished(() => useNightMode().updateNightMode(false))
  await changeFeed({ componentsList: [template(text('before')), record, template(text('after'))] })
  expect(shown()).toEqual(['before', 'after'])
  expect(errors()).toEqual([])
})

it('draws every type without any props, and never says "undefined"', async () => {
  const types =
    'cDiv t img barChat button tag divider layout countdownText textDivider score proxy richText table'
  // The chart is drawn twice, once without data and once with an empty list, since both must end
  // up without bars.
  await showTree(...types.split(' ').map((type) => ({ type })), {
    type: 'barChat',
    props: { chatData: [] },
  })
  expect(host.text()).not.toMatch(/undefined|NaN|null/)
  expect(errors()).toEqual([])
})

it('reports a picture that fails, and keeps the column', async () => {
  await showTree({ type: 'img', props: { src: '//example.com/a.png' } }, text('rest'))
  await host.fire(host.find({ name: 'Image' }), 'error')
  // The column's own report fields make up the message, so a failed picture can be traced to its
  // column.
  expect(host.reports).toContainEqual([
    'Wardel reportEvent: column-imgerror comp_name:template_9,tg_id: 7,src://example.com/a.png',
    expect.objectContaining({ logtype: 'business' }),
  ])
  expect(shown()).toEqual(['rest'])
})

// With a `key` the result becomes that one prop; without it, the fields of the result are spread.
// In both cases the node's own props win: 'own' replaces '+1.5', and green replaces the parsed
// red.
it('completes props by a function, under those that the node has', async () => {
  const fields = { name: 'parseJSON', args: '{"content":"parsed","color":"red"}' }
  await showTree(
    asking('translateRateNumber', '1.5'),
    { ...asking('translateRateNumber', '1.5'), props: { content: 'own' } },
    { type: 'text', fun: fields, props: { color: 'green' } },
  )
  expect(shown()).toEqual(['+1.5', 'own', 'parsed'])
  expect(host.find('parsed').props.style.color).toBe(0xff43a047)
})

// Each visit to a tab draws its node again, and so does the changed `noBorder`. The results are
// remembered by node object, so there is one request for each of the two nodes. The login comes
// first, or there would be nothing that could be sent along.
it('calls a function once for its node, and sends a foreign host no login', async () => {
  const tabs = [{ text: 'A' }, { text: 'B' }]
  const children = [
    asking('request', 'https://foreign.example.org/a.cgi'),
    asking('fetchVtools', '//foreign.example.org/b'),
  ]
  await proxyLogin()
  await showFeed([template({ type: 'layout', props: { header: { title: 'T', tabs } }, children })])
  for (const tab of 'BAB') await host.tap(host.find(tab))
  await changeFeed({ noBorder: true })
  await pass(0)
  const sent = host.requests.filter(({ url }) => url.includes('//foreign.'))
  expect(sent).toHaveLength(2)
  expect(JSON.stringify(sent)).not.toMatch(/cookie|g_tk|vrskey/i)
})

it('tells a tree who the user is, but not the key of the session', async () => {
  await proxyLogin()
  // Makes sure that the key exists; otherwise its absence below would prove nothing.
  expect(getCookie('vrskey')).not.toBe('')
  // The list holds 'vrskey' too: `includes` compares strictly, so a name within an array doesn't
  // match either.
  const names = ['vrskey', ['vrskey'], 'c_route', 'vruin', 'user_id']
  await showTree(...names.map((name) => asking('getCookie', name)))
  expect(shown()).toEqual([getCookie('vruin'), getCookie('user_id')])
})

// Gives nine types the same props, many of them names that no type lists, and then taps every
// view. 'FOREIGN' marks each value that must not reach the host.
it('lets no prop through that a type does not name, and runs or opens nothing by itself', async () => {
  const props = {
    content: '<b>text</b>',
    text: 'tag',
    btnText: '一二三四五六七八',
    columns: [{ key: 'a', customRenderAttr: 'FOREIGN()' }],
    data: [{ a: 'cell' }],
    ...Object.fromEntries(
      ['onClick', 'click', 'id', 'is', 'ref', 'data-link', 'statName', 'openType', 'iconSrc'].map(
        (name) => [name, 'FOREIGN'],
      ),
    ),
  }
  await showTree(
    ...['cDiv', 't', 'tag', 'button', 'table', 'img', 'divider', 'score', 'layout'].map((type) => ({
      type,
      props,
    })),
  )
  for (const view of host.findAll({ name: 'View' })) await host.tap(view)
  // The markup stays plain text, and the button cuts its eight characters to the preset length of
  // 6.
  expect(shown()).toEqual(['<b>text</b>', 'tag', '一二三四五六', 'cell'])
  expect(JSON.stringify(host.flushes)).not.toContain('FOREIGN')
  expect([...opened(), ...errors()]).toEqual([])
})

it('gives a box its classes, reports and link; a row of a table keeps its taps', async () => {
  const table = { type: 'table', props: { columns: [{ key: 'a' }], data: [{ a: 'cell' }] } }
  await showTree({
    type: 'cDiv',
    class: ['w-bg-[#123456]'],
    className: ['w-h-10r'],
    props: { dataStat: 'c-column.fund', dataStatConf: { v1: 'x' }, link: '/pages/fund' },
    children: [text('name'), table],
  })
  const { style } = host.find({ 'data-stat': 'c-column.fund' }).props
  // `class` takes precedence over `className` and is not merged with it, so the background is set
  // and the height is not.
  expect([style.backgroundColor, style.height]).toEqual([0xff123456, undefined])
  // A tap on a cell stays with the table and doesn't reach the link of the box around it.
  await host.tap(host.find('cell'))
  expect(opened()).toEqual([])
  await host.tap(host.find('name'))
  expect(reported('click', 'c-column.fund')).toMatchObject([{ ...REPORT_INFO, v1: 'x' }])
  expect(opened()).toEqual([expect.stringContaining('/pages/fund')])
})

// Three links are nested, and the innermost one under the finger decides the page. The report of
// the card doesn't depend on which one that is.
it.each([
  ['inner', '/pages/inner'],
  ['查看更多', '/pages/more'],
  ['outer', '/pages/outer'],
])(
  'a tap on "%s" in a linked card opens one page, and the card reports it',
  async (tapped, page) => {
    const inner = { type: 'cDiv', props: { link: '/pages/inner' }, children: [text('inner')] }
    const header = { title: 'Title', link: { dataLink: '/pages/more' } }
    await showTree({
      type: 'cDiv',
      props: { dataStat: 'card', link: '/pages/outer' },
      children: [{ type: 'layout', props: { header }, children: [inner, text('outer')] }],
    })
    await host.tap(host.find(tapped))
    // Gives a second page time to open, so that the check below would catch it.
    await pass(2000)
    expect(opened()).toEqual([expect.stringContaining(page)])
    expect(reported('click', 'card')).toHaveLength(1)
  },
)

it("opens a fund's page by an address that it works out itself", async () => {
  // The function's result is stored as `dataLink`, which a box reads before `link`, so the node
  // needs no address of its own.
  const fun = { name: 'getFundUrl', args: { fund_code: '1', spid: '1800007030' }, key: 'dataLink' }
  await showTree({ type: 'cDiv', fun, children: [text('fund')] })
  await host.tap(host.find('fund'))
  await pass(0)
  expect(opened()).toEqual([
    expect.stringMatching(/bravik.*\/pages\/product\/detail\/index\?fund_code=1&/),
  ])
})
