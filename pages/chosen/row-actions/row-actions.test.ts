/*
 * Drives a visited page as a hand would: a long press on a row opens its bubble, a tap on a label
 * runs the action, and the rows, texts and requests left behind are compared. Every test makes a
 * visit of its own, and those about failure or waiting swap or hold an answer of the service
 * before they act.
 */
import { expect, it } from 'vitest'
import {
  comeBack,
  fail,
  fire,
  FIRST_FUND,
  hold,
  host,
  isLoading,
  LIST,
  longPress,
  names,
  pass,
  refuse,
  reports,
  sent,
  serve,
  shows,
  tap,
  visit,
} from '@/tools/checks/fixtures/watchlist-page'

const offered = () => ['移至最前', '删除', '分享'].filter((text) => host.findAll({ text }).length)

it('offers what a row allows, centred above it', async () => {
  await visit()
  await longPress(0)
  expect(offered()).toEqual(['删除', '分享'])
  expect(host.find(({ props }) => props.style.zIndex === 500).props.style).toMatchObject({
    left: (375 - 2 * 64) / 2,
    top: 300 - 70,
  })
  // Moving to the front needs an index above 0, so the second row is the first to offer it.
  await longPress(1)
  expect(offered()).toEqual(['移至最前', '删除', '分享'])
  await pass(2000)
  expect(reports('c-tools-pop.shortcuts')).toHaveLength(2)

  await tap('持仓')
  await longPress(0)
  expect(offered()).toEqual(['分享'])
  await longPress(1)
  expect(offered()).toEqual(['移至最前', '分享'])
})

it('closes when the list scrolls, is tapped, is loaded anew or gives way to another', async () => {
  await visit()
  await tap('持仓')
  await pass(30_001)
  for (const act of [
    () => fire('ListView', 'scroll', { contentOffset: { x: 0, y: 5 } }),
    () => fire('ListView', 'click'),
    comeBack,
    () => tap('基金'),
  ]) {
    await longPress(1)
    // Without this check an act would also pass on a bubble that had never opened.
    expect(offered()).not.toEqual([])
    await act()
    expect(offered()).toEqual([])
  }
})

it('moves a row to the front, and says so once the loading layer has gone', async () => {
  await visit()
  const [first, second, third] = names()
  // Holding the answer keeps the change under way long enough to see the loading layer.
  const release = hold('updateFavorFund')
  await longPress(2)
  await tap('移至最前')
  expect([isLoading(), offered()]).toEqual([true, []])
  await release()
  expect([isLoading(), names().slice(0, 3)]).toEqual([false, [third, first, second]])
  await pass(300)
  expect(shows('移至最前成功')).toBe(true)
})

it.each([
  ['refused', refuse],
  ['unanswered', fail],
])('keeps a row whose delete is %s, and claims no success', async (_, service) => {
  await visit()
  serve('cancelFavorFund', service)
  await longPress(0)
  await tap('删除')
  // As long as a success toast would wait, so its absence means something.
  await pass(300)
  expect([names()[0], isLoading(), shows('删除成功')]).toEqual([FIRST_FUND, false, false])
})

it('recommends funds after the last one is deleted', async () => {
  // `sample` is read only when a request comes, by which time `serve` has returned it. One row
  // makes the delete empty the list.
  function prepare() {
    const sample = serve(LIST, (query, ...rest) => sample({ ...query, limit: 1 }, ...rest))
  }
  await visit({ prepare })
  await longPress(0)
  await tap('删除')
  await pass(300)
  expect(['删除成功', '加自选 看涨跌'].filter(shows)).toHaveLength(2)
})

it('asks anew for related indices after an index is deleted', async () => {
  await visit({ startParams: { tab: 'index' } })
  await longPress(0)
  await tap('删除')
  // The first load asks for 10, while the delete refreshes without a query and so without a limit.
  expect(sent('queryMyRelatedIndex').map(({ limit }) => limit)).toEqual([10, undefined])
})
