// How long a window takes from the page's query to its full display. The page marks the start and
// says whether it lets windows show; container and windows mark the rest.
import { wardel } from '@/vrn-api/app/wardel'

let isWindowShown = false

const times = {
  /** 1: the page showed its window at once, not after its other placements. */
  advanceFlag: 0,
  windowPopStartTime: 0,
  windowContainerMountedTime: 0,
  windowPopMountedStartTime: 0,
  showEndTime: 0,
}

type Key = keyof typeof times

export function setMeasureTime(key: Key | '', value: number) {
  if (key) times[key] = value
}

export const getMeasureTime = (key: Key) => times[key] || 0

export const reportWindowTime = (name: string, duration: number) =>
  wardel.reportDuration({ name: `[窗帘]${name}`, duration })

export const markWindowPopStart = () => setMeasureTime('windowPopStartTime', Date.now())
export const setWindowPopAdvance = (flag: 0 | 1) => setMeasureTime('advanceFlag', flag)

export function setWindowPopShown(isShown: boolean) {
  isWindowShown = isShown
}

/** Marks a step, and reports how long it took since an earlier one. */
function measure(step: Key, since: Key, ...names: string[]) {
  if (!isWindowShown) return
  setMeasureTime(step, Date.now())
  for (const name of names) reportWindowTime(name, getMeasureTime(step) - getMeasureTime(since))
}

export const measureWindowContainerMounted = () =>
  measure('windowContainerMountedTime', 'windowPopStartTime', '挂载前时间')

export const measureWindowPopMounted = () =>
  measure('windowPopMountedStartTime', 'windowContainerMountedTime', '展示时间')

export function measureWindowPopShowEnd() {
  const names = ['完整展示时间']
  if (getMeasureTime('advanceFlag') === 1) names.push('完整展示时间(advance)')
  measure('showEndTime', 'windowPopStartTime', ...names)
}
