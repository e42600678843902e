// How long a window takes from the page's query to its full display. The page marks the start and
// says whether it lets windows show; container and windows mark the rest.
import { wardel } from '@/vrn-api/app/wardel'

const store = {
  windowPopShow: false,
  /** 1: the page showed its window at once, not after its other placements. */
  advanceFlag: 0,
  windowPopStartTime: 0,
  windowContainerMountedTime: 0,
}

export const reportWindowTime = (name: string, duration: number) =>
  wardel.reportDuration({ name: `[窗帘]${name}`, duration })

export function markWindowPopStart() {
  store.windowPopStartTime = Date.now()
}

export function setWindowPopAdvance(flag: 0 | 1) {
  store.advanceFlag = flag
}

export function setWindowPopShown(isShown: boolean) {
  store.windowPopShow = isShown
}

export function measureWindowContainerMounted() {
  if (!store.windowPopShow) return
  store.windowContainerMountedTime = Date.now()
  reportWindowTime('挂载前时间', store.windowContainerMountedTime - store.windowPopStartTime)
}

export function measureWindowPopMounted() {
  if (!store.windowPopShow) return
  reportWindowTime('展示时间', Date.now() - store.windowContainerMountedTime)
}

export function measureWindowPopShowEnd() {
  if (!store.windowPopShow) return
  const duration = Date.now() - store.windowPopStartTime
  reportWindowTime('完整展示时间', duration)
  if (store.advanceFlag === 1) reportWindowTime('完整展示时间(advance)', duration)
}
