/*
 * Drives the exposure observer through a page whose cards are placed by hand, on a fake clock.
 * `watchCards` mounts the page, starts the watch and collects in `seen` what is reported, while
 * `show` replaces the cards and their places. The tests mix `run`, scrolling and passing time.
 * Time matters as much as place: the observer looks once a second, and waits a second after the
 * last layout before it measures.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { h, nextTick, ref } from 'vue'
import { startPage } from '@/tools/checks/fixtures/framed-page'

afterEach(() => void vi.useRealTimers())

interface Card {
  name: string
  conf?: string
  /** In the window. */
  top: number
  left?: number
  /** A hidden view has none. */
  height?: number
}

/** A page of cards on a screen that is 812 high and 375 wide. */
async function watchCards(...cards: Card[]) {
  const shown = ref(cards)
  const page = await startPage({
    render(this: any) {
      const onLayout = this.proxyBrowHandler
      return h(
        'div',
        shown.value.map(({ conf, name }, key) =>
          h('div', { key, 'data-stat': name, 'data-stat_conf': conf, onLayout }),
        ),
      )
    },
  })

  /** Places the cards, as the host does after each change of the page. */
  async function show(...cards: Card[]) {
    // The keys are positions, so a card that takes another's position keeps its element and
    // changes only the attributes. A shorter list takes the last elements off the page.
    shown.value = cards
    // Views reach the host a tick after they are rendered.
    await nextTick().then(() => nextTick())
    const views = page.host.findAll(({ props }) => 'data-stat' in props)
    for (const [index, { top: y, left: x = 0, height = 100 }] of cards.entries()) {
      await page.host.layout(views[index], { x, y, width: height && 300, height })
    }
  }

  await show(...cards)
  // Before `watch`, so that its interval of 1000 ms runs on the fake clock.
  vi.useFakeTimers()
  const seen: string[] = []
  const observer = page.uni.browObserver
  observer.watch((_, { statData, statConfData }) => seen.push(statData + statConfData))
  return { ...page, observer, seen, show }
}

/**
 * The async form lets the promises of a measurement settle between timers.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

it('reports what comes into view, once each time the page is shown', async () => {
  const { observer, scrollTo, seen, show } = await watchCards(
    { name: 'near', top: 700 },
    { name: 'far', top: 1500 },
    { name: 'far', top: 1600 },
    { name: 'end', top: 4000 },
  )
  const onBrow = vi.fn()
  observer.onBrow(onBrow)
  await observer.run()
  await pass(1000)
  await scrollTo(500)
  expect(seen).toEqual(['near'])
  // Both far cards are in view now, at 1500 - 800 = 700 and 1600 - 800 = 800 on a screen of 812.
  // With equal names and fields they count once.
  await scrollTo(800)
  await scrollTo(810)
  expect(seen).toEqual(['near', 'far'])

  observer.reset()
  expect(onBrow.mock.calls).toEqual([[['near', 'far'], ['end']]])
  await pass(5000)
  await show({ name: 'near', top: -110 }, { name: 'far', top: 690 }, { name: 'new', top: 790 })
  await pass(5000)
  expect(seen).toHaveLength(2)

  observer.resume()
  await pass(1000)
  expect(seen.slice(2)).toEqual(['far', 'new'])
  // The bottom of `near` lay at -110 + 100 = -10. Scrolling back from 810 to 700 moves it down by
  // 110, to 100.
  await scrollTo(700)
  expect(seen.slice(4)).toEqual(['near'])

  observer.disconnect()
  await scrollTo(3500)
  expect(seen).toHaveLength(5)
  expect(vi.getTimerCount()).toBe(0)
})

it('goes on after a pause where it was', async () => {
  const { observer, seen, show } = await watchCards({ name: 'first', top: 0 })
  await observer.run()
  await pass(1000)
  observer.pause()
  await show({ name: 'first', top: 0 }, { name: 'late', top: 100 })
  await pass(5000)
  expect(seen).toEqual(['first'])
  observer.resume()
  await pass(1000)
  expect(seen).toEqual(['first', 'late'])
})

it('sees to what comes after the page has measured', async () => {
  const first = { name: 'first', top: 0 }
  const { observer, seen, show } = await watchCards(first)
  await pass(5000)
  expect(seen).toEqual([])
  await observer.run()
  await pass(1000)
  await show(first, { name: 'late', top: 100 }, { name: 'hidden', top: 200, height: 0 })
  await pass(2000)
  expect(seen).toEqual(['first', 'late'])

  await show(
    first,
    { name: 'late', top: 100 },
    { name: 'hidden', top: 200 },
    { name: 'brief', top: 300 },
  )
  // Half the settle time: `brief` is gone before the page measures.
  await pass(500)
  await show(first, { name: 'late', top: 100 }, { name: 'hidden', top: 200 })
  await pass(2000)
  expect(seen).toEqual(['first', 'late', 'hidden'])
})

it('counts an element once, by the first name that it gets', async () => {
  const { observer, seen, show } = await watchCards({ name: '', top: 0 })
  const { Native } = await import('@/renderer')
  const measure = vi.spyOn(Native, 'measureInWindow')
  await observer.run()
  await pass(5000)
  expect([seen, measure.mock.calls]).toEqual([[], []])
  // The first value is reported; after that the element is done for this show, so changed fields
  // bring no new report.
  for (const conf of ['v1=1', 'v1=2', 'v1=3']) {
    await show({ name: 'amount', conf, top: 0 })
    await pass(2000)
  }
  expect(seen).toEqual(['amountv1=1'])
})

it('sees a tab that is moved sideways into view', async () => {
  const { observer, seen, show } = await watchCards({ name: 'tab', top: 0, left: 400 })
  await observer.run()
  await pass(5000)
  expect(seen).toEqual([])
  // No page scroll tells of a move from 400 to 300, across the width of 375. Until then the card
  // stays unsure and is measured at each look.
  await show({ name: 'tab', top: 0, left: 300 })
  await pass(2000)
  expect(seen).toEqual(['tab'])
})

it('knows where a card is when the page has scrolled, or has grown above it', async () => {
  const { observer, scrollTo, seen, show } = await watchCards({ name: 'late', top: 1000 })
  await scrollTo(2000)
  await observer.run()
  // Measured at 1000 with the page at 2000, the card is at 2500 now. Reckoned from an offset of 0
  // it would be at 500, and wrongly in view.
  await scrollTo(500)
  expect(seen).toEqual([])
  await show({ name: 'late', top: 2600 })
  await pass(2000)
  await scrollTo(700)
  expect(seen).toEqual([])
  await scrollTo(2300)
  expect(seen).toEqual(['late'])
})

it('doubts what it has measured while the page was moving', async () => {
  const { host, observer, scrollTo, seen } = await watchCards({ name: 'below', top: 1500 })
  const [card] = host.findAll(({ props }) => props['data-stat'] === 'below')
  // The page has moved by 1000, and tells it only after the measurement.
  await host.layout(card, { x: 0, y: 900, width: 300, height: 100 })
  await observer.run()
  // Less than the 200 ms between the page's messages, so the offset noted with the measurement is
  // doubted and the card is measured again.
  await pass(100)
  await scrollTo(1000)
  expect(seen).toEqual([])
  await pass(2000)
  await scrollTo(1050)
  expect(seen).toEqual([])
  // Measured again at 900 with the offset at 1000: at 1050 the card is at 850, still below the
  // screen, and at 1100 it is at 800, on it.
  await scrollTo(1100)
  expect(seen).toEqual(['below'])
})

it('tells what had left the page, and tries it again only in the first runs', async () => {
  const { observer, show } = await watchCards({ name: 'gone', top: 0 })
  const { Native } = await import('@/renderer')
  const measure = vi.spyOn(Native, 'measureInWindow')
  const onFail = vi.fn()
  observer.onFailBrow(onFail)
  await show()
  await observer.run()
  // `run` uses one of the three runs and the first two retries the others; the last three calls do
  // nothing.
  for (let tries = 5; tries; tries--) await observer.reRun()
  observer.reset()
  expect(measure).toHaveBeenCalledTimes(3)
  expect(onFail).toHaveBeenCalledWith(['gone'])
})

it('goes on when the host leaves a measurement unanswered', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  const { observer, seen } = await watchCards(
    { name: 'silent', top: 0 },
    { name: 'next', top: 100 },
  )
  const { Native } = await import('@/renderer')
  vi.spyOn(Native, 'measureInWindow').mockReturnValueOnce(new Promise(() => {}))
  // Not awaited: it can't end until the clock passes the timeout of 2000 ms.
  observer.run()
  await pass(3000)
  expect(log).toHaveBeenCalledWith(new Error('操作超时 2000ms'))
  expect(seen).toEqual(['next'])
  // The look at 3000 measures `silent` again, and the one at 4000 reports it.
  await pass(2000)
  expect(seen).toEqual(['next', 'silent'])
})

it('hands queued reports out eight at a time', async () => {
  const { observer } = await watchCards(
    ...Array.from({ length: 10 }, (_, top) => ({ name: `card${top}`, top })),
  )
  const consume = vi.fn()
  // Replaces the callback of `watchCards`; the interval already runs and stays.
  observer.watch((enqueue, stat) => enqueue(stat))
  await observer.run()
  await pass(1000)
  observer.cost(consume)
  await pass(500)
  expect(consume).toHaveBeenCalledTimes(8)
  await pass(500)
  expect(consume).toHaveBeenCalledTimes(10)
})
