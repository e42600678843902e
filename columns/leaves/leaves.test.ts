/*
 * Draws the leaves of a column one by one and reads the native views that result: text, table,
 * score and countdown. The first three depend on their props alone. The countdown also depends on
 * two clocks, so its tests set the device's time, load the server's and only then draw.
 */
import { describe, expect, it, vi } from 'vitest'
import { host } from '@/host/test/ios'
import { changeFeed, pass, shown, showTree, text } from '@/tools/checks/fixtures/feed'
import { loadServerTime } from '@/vrn-api/app/server-time'
import { STARS } from '../pictures'

// The pieces `{}` and null have no content and draw nothing, while a content of 0 is shown as '0'.
// `isBold: false` does not undo the bold of the whole: that piece keeps the weight 500.
it('draws a text in pieces that take from the whole what they leave unset', async () => {
  const pieces = ['plain', {}, null, { content: 0, color: 'red', isNumber: true, isBold: false }]
  await showTree(
    text(pieces, { color: 'green', isBold: true, lineClamp: 2, size: 24, maxWidth: '200' }),
    text([{}]),
    text(['alone'], { size: 30 }),
    text('figures', { isNumber: true }),
  )
  // The views come in drawing order. `text([{}])` leaves no view at all, and a list of one piece
  // becomes a single view, which is why 'alone' follows the number directly.
  const [whole, plain, number, alone, figures, ...rest] = host
    .findAll({ name: 'Text' })
    .map(({ props }) => props)
  // Sizes are halved on the way to the view: 24 becomes 12, and the text '200' becomes 100.
  expect(whole).toMatchObject({
    numberOfLines: 2,
    style: { fontSize: 12, lineHeight: 18, maxWidth: 100 },
  })
  expect(plain).toMatchObject({ text: 'plain', style: { color: 0xff43a047, fontWeight: '500' } })
  expect(number).toMatchObject({
    text: '0',
    style: { color: 0xffed5454, fontWeight: '500', fontFamily: 'ZEDUDIR' },
  })
  expect(figures.style).toMatchObject({ fontSize: 14, paddingTop: 2 })
  expect([alone.text, alone.style.lineHeight, figures.style.lineHeight]).toEqual([
    'alone',
    undefined,
    undefined,
  ])
  expect(rest).toEqual([])
})

it('leaves out the cells of a table that span nothing, and empties those without a value', async () => {
  // A `colSpan` of 0 here removes the head cell only; the first row still draws 'b1'. To drop a
  // cell of a row, its `$attr` has to set a span of 0, as the second row does.
  const columns = [
    { key: 'a', title: 'A', tag: 'new', colSpan: 2 },
    { key: 'b', title: 'B', colSpan: 0 },
    { key: 'c', title: 'C' },
  ]
  const data = [
    { a: 'a1', b: 'b1', c: 0 },
    { a: 'a2', b: 'b2', c: 'c2', $attr: { a: { colspan: 2 }, b: { rowspan: 0 } } },
    { a: 'a3' },
  ]
  await showTree({ type: 'table', props: { columns, data } })
  const [table] = host.findAll(({ props }) => props.style.overflow === 'hidden')
  // Missing values keep their cell, so that the others stay in their columns. The number 0 in `c`
  // comes out empty as well.
  expect(table.children.map((row) => row.children.map(host.text))).toEqual([
    ['A\nnew', 'C'],
    ['a1', 'b1', ''],
    ['a2', 'c2'],
    ['a3', '', ''],
  ])
  expect(table.children[1].children.map(({ props }) => props.style.flex)).toEqual([2, 1, 1])
})

// Stars are lit for whole points, so 3.5 lights 3 and leaves 2 unlit, and a score between two
// words says none.
it.each([
  [3, '中立', 3],
  [3.5, '', 3],
  [0, '', 0],
])('a score of %d says "%s" and lights %i stars', async (score, word, lit) => {
  await showTree({ type: 'score', props: { score } })
  expect(host.text()).toBe(word)
  expect(host.findAll({ src: STARS.lit })).toHaveLength(lit)
  expect(host.findAll({ src: STARS.unlit })).toHaveLength(5 - lit)
})

describe('the countdown', () => {
  const said = () => shown().join(' ')

  /** The server's clock shows 10:30 on 25 December; the device's is an hour ahead. */
  async function showCountdown(props: object) {
    // The clock must be set before the server's time is loaded. If the device's hour were used,
    // the first case below would say 04 hours instead of 05.
    vi.setSystemTime(Date.parse('2026-12-25T11:30+08:00'))
    host.server.services['/static/inc/time.shtml'] = () => '20261225103000'
    await loadServerTime(false)
    await showTree({ type: 'countdownText', props: { start: '2026-12-01 09:00:00', ...props } })
  }

  // From exactly 24 hours on, the text counts days, hours and minutes; one second less switches to
  // hours, minutes and seconds. Three days ahead it still counts down, but at over five days it
  // names the closing time. An end in the past wins over a start to come, and without an end
  // nothing is said.
  it.each<[object, string]>([
    [{ end: '2026-12-27 15:37:00' }, '02 天 05 时 07 分 结束认购'],
    [{ end: '2026-12-28 10:30:00', onSaleWord: '后截止' }, '03 天 00 时 00 分 后截止'],
    [{ end: '2026-12-26 10:30:00' }, '01 天 00 时 00 分 结束认购'],
    [{ end: '2026-12-26 10:29:59' }, '23 时 59 分 59 秒 结束认购'],
    [{ end: '2026-12-30 15:00:00' }, '认购中 12月30日 15:00 截止'],
    [{ start: '2026-12-28 09:30:00', end: '2027-01-08 15:00:00' }, '即将开售 12月28日 09:30'],
    [{ start: '2026-12-28 09:30:00', end: '2026-12-20 15:00:00' }, '认购已结束'],
    [{ end: '' }, ''],
  ])('for %j says "%s"', async (props, words) => {
    await showCountdown(props)
    expect(said()).toBe(words)
  })

  it('counts through the close', async () => {
    await showCountdown({ end: '2026-12-25 10:32:00' })
    // The close is 120 s away, so 118 s leave 2, and 3 more go past it.
    await pass(118000)
    expect(said()).toBe('00 时 00 分 02 秒 结束认购')
    await pass(3000)
    expect(said()).toBe('认购已结束')
  })

  it('ends its timer when it goes', async () => {
    await showCountdown({ end: '2026-12-25 12:00:00' })
    await pass(5000)
    const timers = vi.getTimerCount()
    await changeFeed(undefined)
    await pass(1000)
    expect(vi.getTimerCount()).toBe(timers - 1)
  })
})
