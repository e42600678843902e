import { Native, type DravoElement } from '@/renderer'
import { UniServiceJSBridge } from '../bridges'

/** An element's statistics attributes; each an empty text when it has none. */
export interface BrowStat {
  statData: string
  statConfData: string
  browStatData: string
  browStatConfData: string
}

interface Observed {
  /** Where it was on the screen when it was measured. */
  top: number
  stat: BrowStat
  isBrow: boolean
}

const CHECK_INTERVAL = 1000
const MEASURE_TIMEOUT = 2000

/** By exposure name and options: elements with the same ones count as one. */
const observed = new Map<string, Observed>()
/** Those that were not on the page when they were to be measured. */
const failed = new Set<string>()
let pending: DravoElement[] = []
let timer: unknown
let isPaused = false
let onSeen: (stat: BrowStat) => void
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
  const { top, width, height } = await withTimeout(Native.measureInWindow(element), MEASURE_TIMEOUT)
  if (width < 0 && height < 0) failed.add(key)
  else observed.set(key, { top: Math.round(top * 100) / 100, stat, isBrow: false })
}

function see(isInView: (top: number, screenHeight: number) => boolean) {
  if (isPaused) return
  const { height } = Native.Dimensions.screen
  for (const entry of observed.values()) {
    if (entry.isBrow || !isInView(entry.top, height)) continue
    entry.isBrow = true
    onSeen(entry.stat)
  }
}

const onScroll = ({ scrollTop }: { scrollTop: number }) =>
  see((top, height) => top > height && top > scrollTop && top < scrollTop + height)

/** Reports each element with statistics attributes once, when it first comes into view. */
export const browObserver = {
  push(element: DravoElement) {
    if (!observed.has(keyOf(statOf(element)))) pending.push(element)
  },

  /** Measures what was pushed; pages call it when their content has settled. */
  async run() {
    for (let next = pending.shift(); next; next = pending.shift()) {
      await measure(next).catch((error) => console.error(error))
    }
  },

  watch(callback: (stat: BrowStat) => void) {
    onSeen = callback
    if (timer) return
    timer = setInterval(() => see((top, height) => top <= height), CHECK_INTERVAL)
    UniServiceJSBridge.subscribe('onDravoPageScroll', onScroll)
  },

  /** Tells what was seen and pauses; after `resume` everything can be seen again. */
  reset() {
    isPaused = true
    const keys = [...observed.keys()]
    const isSeen = (key: string) => observed.get(key)!.isBrow
    tellKeys?.(keys.filter(isSeen).map(nameOf), keys.filter((key) => !isSeen(key)).map(nameOf))
    for (const entry of observed.values()) entry.isBrow = false
    const names = new Set(keys.map(nameOf))
    tellFailed?.([...new Set([...failed].map(nameOf))].filter((name) => !names.has(name)))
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
    timer = undefined
    UniServiceJSBridge.unsubscribe('onDravoPageScroll', onScroll)
    observed.clear()
    failed.clear()
    pending = []
    isPaused = false
    tellFailed = undefined
  },
}
