import { Native, type DravoElement } from '@/renderer'
import { UniServiceJSBridge } from '../bridges'
import { createReportQueue } from './report-queue'
import { roundToHundredths } from './units'

/** An element's statistics attributes; each an empty text when it has none. */
export interface BrowStat {
  statData: string
  statConfData: string
  browStatData: string
  browStatConfData: string
}

interface Observed {
  /** Where it was on the screen when it was measured, and how far the page was scrolled then. */
  top: number
  scrollTop: number
  stat: BrowStat
  isBrow: boolean
}

/** It may report at once, or hand `enqueue` something for the consumer of `cost`. */
type SeenCallback = (enqueue: (report: unknown) => void, stat: BrowStat) => void

interface Frame {
  top: number
  width: number
  height: number
}

interface WatchOptions {
  /** In ms, between two looks at the first screen. */
  interval?: number
  /** Whether a measured element is on the page. */
  isPlaced?(frame: Frame): boolean
}

const hasSize = ({ width, height }: Frame) => width >= 0 || height >= 0

const MEASURE_TIMEOUT = 2000

/** By exposure name and options: elements with the same ones count as one. */
const observed = new Map<string, Observed>()
/** Those that were not on the page when they were to be measured. */
const failed = new Map<string, DravoElement>()
const pending = new Set<DravoElement>()
const reports = createReportQueue()
let runsLeft = 3
let isRunning = false
let isPaused = false
let scrollTop = 0
let timer: unknown
let isPlaced = hasSize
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

async function measure(element: DravoElement) {
  const stat = statOf(element)
  const key = keyOf(stat)
  if (observed.has(key)) return
  const frame = await withTimeout(Native.measureInWindow(element), MEASURE_TIMEOUT)
  // Another run may have been faster.
  if (observed.has(key)) return
  if (isPlaced(frame)) {
    observed.set(key, { top: roundToHundredths(frame.top), scrollTop, stat, isBrow: false })
  } else if (!failed.has(key)) failed.set(key, element)
}

function see(isInView: (entry: Observed, screenHeight: number) => boolean) {
  if (isPaused) return
  const { height } = Native.Dimensions.screen
  for (const entry of observed.values()) {
    if (entry.isBrow || !isInView(entry, height)) continue
    entry.isBrow = true
    onSeen(reports.enqueue, entry.stat)
  }
}

const seeFirstScreen = () => see(({ top }, height) => top <= height)

function seeScrolled(scroll: { scrollTop: number | string }) {
  scrollTop = Number(scroll.scrollTop)
  see((entry, height) => {
    const topNow = entry.top - (scrollTop - entry.scrollTop)
    return entry.top > height && topNow > 0 && topNow < height
  })
}

/** Reports each element with statistics attributes once, when it first comes into view. */
export const browObserver = {
  push(elements: DravoElement | DravoElement[]) {
    for (const element of [elements].flat()) {
      if (!observed.has(keyOf(statOf(element)))) pending.add(element)
    }
  },

  /** Measures what was pushed; pages call it when their content has settled. */
  async run(): SafePromise {
    if (!pending.size) return
    runsLeft--
    isRunning = true
    for (const element of pending) {
      pending.delete(element)
      await measure(element).catch((error) => console.error(error))
    }
    isRunning = false
  },

  /** Tries again what could not be measured, but only among the first three runs. */
  async reRun(): SafePromise {
    if (isRunning || !failed.size || runsLeft <= 0) return
    for (const element of failed.values()) pending.add(element)
    failed.clear()
    await browObserver.run()
  },

  watch(callback: SeenCallback, options: WatchOptions = {}) {
    const { interval = 1000 } = options
    isPlaced = options.isPlaced ?? hasSize
    onSeen = callback
    if (timer) return
    timer = setInterval(seeFirstScreen, interval)
    UniServiceJSBridge.subscribe('onDravoPageScroll', seeScrolled)
  },

  cost: reports.handOut,

  /** Tells what was seen and pauses; after `resume` everything can be seen again. */
  reset() {
    isPaused = true
    const keys = [...observed.keys()]
    const isSeen = (key: string) => observed.get(key)!.isBrow
    tellKeys?.(keys.filter(isSeen).map(nameOf), keys.filter((key) => !isSeen(key)).map(nameOf))
    for (const entry of observed.values()) entry.isBrow = false

    const measured = new Set(keys.map(nameOf))
    const names = [...failed.keys()].map(nameOf).filter((name) => !measured.has(name))
    tellFailed?.(names.filter((name, index) => names.lastIndexOf(name) === index))
  },

  resume() {
    isPaused = false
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
    UniServiceJSBridge.unsubscribe('onDravoPageScroll', seeScrolled)
    reports.stop()
    for (const elements of [observed, failed, pending]) elements.clear()
    timer = tellFailed = undefined
    isPaused = isRunning = false
    scrollTop = 0
  },
}
