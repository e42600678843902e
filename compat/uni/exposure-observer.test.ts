import { afterEach, expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { startPage } from '@/tools/checks/fixtures/framed-page'

afterEach(() => void vi.useRealTimers())

/** A page of cards on a screen that is 812 high, each with its name and its top in the window. */
async function watchCards(cards: [name: string, top: number][]) {
  const isShown = ref(true)
  const page = await startPage({
    render(this: any) {
      const onLayout = this.proxyBrowHandler
      return h(
        'div',
        isShown.value ? cards.map(([name]) => h('div', { 'data-stat': name, onLayout })) : [],
      )
    },
  })
  const views = page.host.findAll(({ props }) => 'data-stat' in props)
  for (const [index, [, y]] of cards.entries()) {
    await page.host.layout(views[index], { x: 0, y, width: 375, height: 100 })
  }
  vi.useFakeTimers()
  const seen: string[] = []
  const observer = page.uni.browObserver
  observer.watch((_, { statData }) => seen.push(statData))
  return { ...page, isShown, observer, seen }
}

it('reports what comes into view, once each time the page is shown', async () => {
  const { observer, scrollTo, seen } = await watchCards([
    ['near', 700],
    ['far', 1500],
    ['far', 1600],
    ['end', 4000],
  ])
  const onBrow = vi.fn()
  observer.onBrow(onBrow)
  await observer.run()
  await vi.advanceTimersByTimeAsync(1000)
  await scrollTo(500)
  expect(seen).toEqual(['near'])
  await scrollTo(800)
  await scrollTo(810)
  expect(seen).toEqual(['near', 'far'])

  observer.reset()
  expect(onBrow.mock.calls).toEqual([[['near', 'far'], ['end']]])
  await scrollTo(820)
  expect(seen).toHaveLength(2)
  observer.resume()
  await scrollTo(830)
  expect(seen).toEqual(['near', 'far', 'far'])

  observer.disconnect()
  await scrollTo(3500)
  expect(seen).toHaveLength(3)
  expect(vi.getTimerCount()).toBe(0)
})

it('knows where a card is that was measured in a scrolled page', async () => {
  const { observer, scrollTo, seen } = await watchCards([['late', 1000]])
  await scrollTo(2000)
  await observer.run()
  await scrollTo(500)
  expect(seen).toEqual([])
  await scrollTo(2300)
  expect(seen).toEqual(['late'])
})

it('tells what had left the page, and tries it again only in the first runs', async () => {
  const { isShown, observer } = await watchCards([['gone', 0]])
  const { Native } = await import('@/renderer')
  const measure = vi.spyOn(Native, 'measureInWindow')
  const onFail = vi.fn()
  observer.onFailBrow(onFail)
  isShown.value = false
  await vi.advanceTimersByTimeAsync(0)
  await observer.run()
  for (let tries = 5; tries; tries--) await observer.reRun()
  observer.reset()
  expect(measure).toHaveBeenCalledTimes(3)
  expect(onFail).toHaveBeenCalledWith(['gone'])
})

it('goes on when the host leaves a measurement unanswered', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const { observer, seen } = await watchCards([
    ['silent', 0],
    ['next', 100],
  ])
  const { Native } = await import('@/renderer')
  vi.spyOn(Native, 'measureInWindow').mockReturnValueOnce(new Promise(() => {}))
  observer.run()
  await vi.advanceTimersByTimeAsync(3000)
  expect(log).toHaveBeenCalledWith(new Error('操作超时 2000ms'))
  expect(seen).toEqual(['next'])
})

it('hands queued reports out eight at a time', async () => {
  const { observer } = await watchCards(Array.from({ length: 10 }, (_, top) => [`card${top}`, top]))
  const consume = vi.fn()
  observer.watch((enqueue, stat) => enqueue(stat))
  await observer.run()
  await vi.advanceTimersByTimeAsync(1000)
  observer.cost(consume)
  await vi.advanceTimersByTimeAsync(500)
  expect(consume).toHaveBeenCalledTimes(8)
  await vi.advanceTimersByTimeAsync(500)
  expect(consume).toHaveBeenCalledTimes(10)
})
