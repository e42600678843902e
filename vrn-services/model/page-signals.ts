import { inject, ref, watch, type Ref } from 'vue'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { isRecent } from '@/vrn-api/utils/timing'

/** What a page may provide for its columns. Where it doesn't, nothing ever changes. */
export const PageSignal = {
  /** Counts the shows of the home page, the first included. */
  Shows: 'index_onShow',
  Hides: 'index_onHide',
  AdvancedShows: 'advanced_onShow',
  /** The time of the last tap on the page's own tab. */
  TabTap: 'updateLiveColumnData',
} as const

type Key = (typeof PageSignal)[keyof typeof PageSignal]

export const onPageSignal = (key: Key, listener: (value: number | string) => void) =>
  watch(inject<Ref<number | string>>(key, ref(0)), (value) => listener(value))

interface Reloading {
  /** In ms since the last reload that the same signal has started. */
  leastGap?: number
  signals?: Key[]
}

/** Reloads when people come back to the page. The first show has the load of the mount. */
export function useReloadOnShow(
  reload: () => Promise<unknown>,
  { leastGap = 0, signals = [PageSignal.Shows] }: Reloading = {},
) {
  for (const signal of signals) {
    let last = -Infinity
    onPageSignal(signal, (shows) => {
      if (Number(shows) <= 1 || isRecent(last, leastGap)) return
      last = Date.now()
      reload().catch(appErrorHandler)
    })
  }
}
