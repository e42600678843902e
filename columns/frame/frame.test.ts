/*
 * Checks the frame of a column: its tabs, its link and what its head says. Most cases build a
 * `layout` node with `frame` and draw it by `showTree`; the first mounts two whole records to show
 * that their tabs are independent. Taps change the active tab, and the texts left on screen tell
 * which child is drawn.
 */
import { expect, it } from 'vitest'
import { host } from '@/host/test/ios'
import { opened, REPORT_INFO, reported, showFeed, shown } from '@/tools/checks/fixtures/feed'
import { showTree, template, text } from '@/tools/checks/fixtures/feed'

const frame = (header: object, ...children: unknown[]) => ({
  type: 'layout',
  props: { header },
  children,
})

/**
 * The three differ in what they report: A with the fields of the column, B with its own `tg_id` on
 * top, C not at all.
 */
const tabs = [
  { text: 'A', dataStat: 'c-column.tab' },
  { text: 'B', dataStat: 'c-column.tab', dataStatConf: 'item=2&tg_id=own' },
  { text: 'C' },
]
const TABBED = { title: 'Title', tabs }
/**
 * Drops the title and the tab labels, so that what remains is the text of the bodies.
 */
const bodies = () => shown().filter((line) => !['Title', 'A', 'B', 'C'].includes(line))

it('shows the child of the tapped tab, and leaves a frame with the same tabs as it was', async () => {
  await showFeed([
    template(frame(TABBED, text('one'), text('two'))),
    template(frame(TABBED, text('other one'), text('other two'))),
  ])
  expect(bodies()).toEqual(['one', 'other one'])

  await host.tap(host.find('B'))
  expect(bodies()).toEqual(['two', 'other one'])
  const active = host.findAll(({ props }) => props.accessibilityState?.selected)
  expect(active.map(host.text)).toEqual(['B', 'A'])

  // There is no third child. `children[2]` is undefined, which resolves to an empty node and draws
  // nothing, and the next tap still works.
  await host.tap(host.find('C'))
  expect(bodies()).toEqual(['other one'])
  await host.tap(host.find('A'))
  expect(bodies()).toEqual(['one', 'other one'])
  expect(reported('click', 'c-column.tab')).toMatchObject([
    { ...REPORT_INFO, comp_fname: 'c-proxy', item: '2', tg_id: 'own' },
    REPORT_INFO,
  ])
})

// `activeTab` counts from 0, so 2 begins at C. A table reads its columns once; without a new key
// for changed props, going from A to B would keep the columns of A.
it('begins at `activeTab`, and gives a revisited tab its own table columns', async () => {
  const body = (key: string) => ({
    type: 'div',
    children: [
      { type: 'table', props: { columns: [{ key, title: key }], data: [{ [key]: `${key}1` }] } },
    ],
  })
  await showTree(frame({ ...TABBED, activeTab: 2 }, body('a'), body('b'), body('c')))
  expect(bodies()).toEqual(['c', 'c1'])
  for (const key of 'abab') {
    await host.tap(host.find(key.toUpperCase()))
    expect(bodies()).toEqual([key, `${key}1`])
  }
})

// Type 0 looks up index -1 and gives a plain head, 3 looks up index 2 and gives a label. The link
// must work under both.
it.each([0, 3])('reports and opens its link, with caps type %i', async (capsType) => {
  const link = {
    dataLink: `/pages/more${capsType}`,
    dataLinkDomain: 'bravik',
    dataStat: 'c-column.more',
    dataStatConf: { v1: 'x' },
  }
  await showTree(frame({ title: 'Title', capsType, link }))
  await host.tap(host.find('查看更多'))
  expect(reported('click', 'c-column.more')).toMatchObject([{ ...REPORT_INFO, v1: 'x' }])
  expect(opened()).toEqual([`https://www.bravik.example.com/h5/v6/pages/more${capsType}`])
})

const steady = { desc: 'chance', descValue: '98%', subDesc: 'grade' }
const mini = { mp: 'pages/a', appId: 'a1', text: 'go' }

// '3' is read as a number and gives the third label. 16 is past the 15 labels and 1.5 looks up
// index 0.5, so both fall back to a plain head. Under a label the description stays and `steady`
// is left out; in a plain head `steady` replaces it. An empty title drops the head with its tabs.
it.each<[object, string[]]>([
  [{ title: '', desc: 'desc', tabs }, []],
  [{ capsType: '3', desc: 'desc', steady }, ['选稳增长', 'Title', 'desc']],
  [{ capsType: '新品' }, ['新品', 'Title']],
  [{ capsType: 1, capsImg: { imgSrc: '//example.com/a.png' } }, ['Title']],
  [{ capsType: 1, link: mini }, ['选行业', 'Title']],
  [{ capsType: 16, link: mini }, ['Title', 'go']],
  [{ capsType: 1.5, desc: 'desc', steady }, ['Title', 'chance', '98%', 'grade']],
  [{ link: null, tabs: 'none', steady: {} }, ['Title']],
])('the head %j says %j', async (header, texts) => {
  await showTree(frame({ title: 'Title', ...header }, text('body')))
  expect(shown()).toEqual([...texts, 'body'])
})
