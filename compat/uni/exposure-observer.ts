import { Native, type DravoElement } from '@/renderer'
import { UniServiceJSBridge } from '../bridges'
import { createReportQueue } from './report-queue'

/** An element's statistics attributes; each an empty text when it has none. */
export interface BrowStat {
  statData: string
  statConfData: string
  browStatData: string
  browStatConfData: string
}

type Frame = Awaited<ReturnType<typeof Native.measureInWindow>>

/**
 * Once an element has been on the screen it is seen, and counts once a show, whatever its fields
 * become. What is unsure is measured again and again: it may have moved unheard.
 */
type Place = 'unsure' | 'elsewhere' | 'seen' | 'reported'

interface Measurement {
  /** None while the element has no name, and when the host didn't answer. */
  frame?: Frame
  time: number
  /** How far the page was scrolled then. */
  scrollTop: number
}

/** What is known of an element since the page was shown. */
interface Observed extends Measurement {
  place: Place
}

/** It may report at once, or hand `enqueue` something for the consumer of `cost`. */
type SeenCallback = (enqueue: (report: unknown) => void, stat: BrowStat) => void

const MEASURE_TIMEOUT = 2000
/** From the layout of something until it lies still. */
const SETTLE_TIME = 1000
/** The page tells its offset only so often. */
const SCROLL_INTERVAL = 200

const observed = new Map<DravoElement, Observed>()
/** Names and fields that this show has reported: elements with the same ones count as one. */
const reported = new Set<string>()
/** Those that were not on the page when they were to be measured. */
const failed = new Map<string, DravoElement>()
const pending = new Set<DravoElement>()
const reports = createReportQueue()
let runsLeft = 3
let isRunning = false
let isPaused = false
/** The page has measured for the first time; what is laid out later is measured by itself. */
let hasRun = false
let scrollTop = 0
let timer: unknown
let measureTimer: unknown
let onSeen: SeenCallback
let tellKeys: ((seen: string[], unseen: string[]) => void) | undefined
let tellFailed: ((keys: string[]) => void) | undefined

function statOf(element: DravoElement): BrowStat {
  const read = (name: string): string => element.getAttribute(`data-${name}`) ?? ''
  return {
    statData: read('stat'),
    statConfData: read('stat_conf'),
    browStatData: read('brow_stat'),
    browStatConfData: read('brow_stat_conf'),
  }
}

const keyOf = ({ statData, statConfData, browStatData, browStatConfData }: BrowStat) =>
  browStatData ? `${browStatData}?${browStatConfData}` : `${statData}?${statConfData}`

const nameOf = (key: string) => key.split('?', 1)[0]

function withTimeout<T>(promise: Promise<T>, ms: number) {
  let timeout: unknown
  const late = new Promise<never>((_, reject) => {
    timeout = setTimeout(() => reject(new Error(`操作超时 ${ms}ms`)), ms)
  })
  return Promise.race([promise, late]).finally(() => clearTimeout(timeout))
}

/** With a `reach` also what may come into view: so many screens above and below. */
function locate({ frame, scrollTop: before }: Measurement, reach = 0): Place {
  if (!frame) return 'unsure'
  const { width, height } = Native.Dimensions.screen
  const { top, bottom, left, right } = frame
  const moved = scrollTop - before
  const hasSize = bottom > top && right > left
  const isAbove = bottom - moved <= -reach * height
  if (!hasSize || isAbove || top - moved >= (1 + reach) * height) return 'elsewhere'
  // Only the page's own scrolling is heard.
  return left < width && right > 0 ? 'seen' : 'unsure'
}

const isSeen = (entry?: Observed) => entry?.place === 'seen' || entry?.place === 'reported'

function note(element: DravoElement, frame?: Frame) {
  if (isSeen(observed.get(element))) return
  const measured = { frame, time: Date.now(), scrollTop }
  observed.set(element, { ...measured, place: locate(measured) })
}

async function measure(element: DravoElement) {
  const key = keyOf(statOf(element))
  // The name may come later than the element. Until then the host is spared.
  if (!nameOf(key)) return note(element)
  const frame = await withTimeout(Native.measureInWindow(element), MEASURE_TIMEOUT)
  if (frame.width < 0 && frame.height < 0) {
    if (!failed.has(key)) failed.set(key, element)
    return
  }
  note(element, frame)
}

/** One after the other; those that join `pending` meanwhile get their turn, too. */
async function measureEach(elements: Iterable<DravoElement>): SafePromise {
  isRunning = true
  for (const element of elements) {
    pending.delete(element)
    await measure(element).catch((error) => {
      console.error(error)
      // A busy host may answer next time.
      note(element)
    })
  }
  isRunning = false
}

/** Beside what is new, what lies near: it moves when something above it grows or goes. */
function measurePage() {
  for (const [element, entry] of observed) {
    if (!isSeen(entry) && locate(entry, 1) !== 'elsewhere') pending.add(element)
  }
  void measureEach(pending)
}

/** Once the page has come to rest. */
function measureSoon() {
  if (!hasRun || isPaused) return
  clearTimeout(measureTimer)
  measureTimer = setTimeout(measurePage, SETTLE_TIME)
}

/** Reports what has come into view. */
function reportSeen() {
  if (isPaused) return
  for (const [element, entry] of observed) {
    if (!element.isMounted) observed.delete(element)
    else if (entry.place === 'seen') {
      const stat = statOf(element)
      const key = keyOf(stat)
      if (!nameOf(key)) continue
      entry.place = 'reported'
      if (reported.has(key)) continue
      reported.add(key)
      onSeen(reports.enqueue, stat)
    }
  }
}

function seeScrolled(scroll: { scrollTop: number | string }) {
  scrollTop = Number(scroll.scrollTop)
  if (isPaused) return
  for (const entry of observed.values()) {
    if (entry.place !== 'elsewhere') continue
    // What was measured since the last message may have been on its way already.
    const isStale = Date.now() - entry.time < SCROLL_INTERVAL
    entry.place = isStale ? 'unsure' : locate(entry)
  }
  reportSeen()
  measureSoon()
}

function look() {
  reportSeen()
  if (isPaused || isRunning) return
  const isUnsure = (element: DravoElement) => observed.get(element)!.place === 'unsure'
  void measureEach([...observed.keys()].filter(isUnsure))
}

/** Reports each element with statistics attributes once a show, when it first comes into view. */
export const browObserver = {
  push(elements: DravoElement | DravoElement[]) {
    for (const element of [elements].flat()) {
      if (pending.has(element) || isSeen(observed.get(element))) continue
      pending.add(element)
      measureSoon()
    }
  },

  /** Measures what was pushed; pages call it when their content has settled. */
  async run(): SafePromise {
    hasRun = true
    if (!pending.size) return
    runsLeft--
    await measureEach(pending)
  },

  /** Tries again what could not be measured, but only among the first three runs. */
  async reRun(): SafePromise {
    if (isRunning || !failed.size || runsLeft <= 0) return
    for (const element of failed.values()) pending.add(element)
    failed.clear()
    await browObserver.run()
  },

  watch(callback: SeenCallback, interval = 1000) {
    onSeen = callback
    if (timer) return
    timer = setInterval(look, interval)
    UniServiceJSBridge.subscribe('onDravoPageScroll', seeScrolled)
  },

  cost: reports.handOut,

  /** While nobody looks at the page. What was seen stays so. */
  pause() {
    isPaused = true
    clearTimeout(measureTimer)
  },

  /** Tells what was seen and pauses; after `resume` everything can be seen again. */
  reset() {
    browObserver.pause()
    const unseen = [...observed.keys()].map((element) => keyOf(statOf(element)))
    const seenNames = [...reported].map(nameOf)
    const unseenNames = [...new Set(unseen)]
      .filter((key) => nameOf(key) && !reported.has(key))
      .map(nameOf)
    tellKeys?.(seenNames, unseenNames)
    reported.clear()
    for (const entry of observed.values()) entry.place = 'unsure'

    const measured = new Set([...seenNames, ...unseenNames])
    const names = [...failed.keys()].map(nameOf).filter((name) => !measured.has(name))
    tellFailed?.(names.filter((name, index) => names.lastIndexOf(name) === index))
  },

  /** Measures anew what still stands: the page may have changed, or lie elsewhere. */
  resume() {
    if (!isPaused) return
    isPaused = false
    for (const [element, { place }] of observed) {
      if (place === 'reported') continue
      observed.delete(element)
      if (element.isMounted) pending.add(element)
    }
    void measureEach(pending)
  },

  /** Hears at each `reset` which names were seen and which not; the first callback stays. */
  onBrow(callback: NonNullable<typeof tellKeys>) {
    tellKeys ??= callback
  },

  /** Hears at each `reset` which names could not be measured. */
  onFailBrow(callback: NonNullable<typeof tellFailed>) {
    tellFailed ??= callback
  },

  disconnect() {
    clearInterval(timer)
    clearTimeout(measureTimer)
    UniServiceJSBridge.unsubscribe('onDravoPageScroll', seeScrolled)
    reports.stop()
    for (const elements of [observed, reported, failed, pending]) elements.clear()
    timer = tellFailed = undefined
    isPaused = isRunning = hasRun = false
    scrollTop = 0
  },
}
