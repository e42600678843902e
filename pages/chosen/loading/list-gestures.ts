/*
 * Turns scrolling, pulling down, reaching the end and tapping the page's tab into loads of the
 * current list. Each pull runs through a throttle and tells the other regions of its start and end
 * by page events. The last scroll offset decides whether a tap on the tab scrolls up or pulls
 * down, so whoever moves the list to its top by other means has to call `forgetOffset`.
 */
import type { Ref } from 'vue'
import { onTabItemTap } from '@/compat'
import type { DravoEvent } from '@/renderer'
import { vibrateShort } from '@/vrn-api/app/host-calls/surroundings'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { wait } from '@/vrn-api/utils/timing'
import { emitPageEvent } from '../events'
import { platform } from '../platform'
import { useCurrentList } from '../stores/lists'
import { useToolStore } from '../stores/tool'
import type { Loads } from './loads'
import { createRefreshThrottle } from './refresh-throttle'

// In ms.
const HEADER_STAY = 800
const HEADER_CLOSING = 700
const FLASH = 1500
const PULL_GAP = 3000

/** Up to this offset the list counts as standing at its top. */
const NEAR_TOP = 30

interface List {
  scrollToPosition(x: number, y: number): void
}

interface PullHeader {
  expandPullHeader(): void
  collapsePullHeader(options: { time: number }): void
}

/**
 * The store is fetched once, after the delay, so the highlight is switched off on the same one
 * that got it.
 */
async function flashCells() {
  if (platform.flashDelay) await wait(platform.flashDelay)
  const store = useCurrentList()
  store.setCellHighLight(true)
  await wait(FLASH)
  store.setCellHighLight(false)
}

/** Scrolling, pulling down and reaching the end. */
export function useListGestures(
  loads: Loads,
  list: Readonly<Ref<List | null>>,
  header: Readonly<Ref<PullHeader | null>>,
) {
  const bubble = useToolStore()
  const throttlePullDown = createRefreshThrottle(PULL_GAP)
  const throttlePullUp = createRefreshThrottle(2000)
  let lastOffset = 0

  function closeHeader(hasFailed = false) {
    emitPageEvent('pullDownEnd', hasFailed)
    header.value?.collapsePullHeader({ time: HEADER_CLOSING })
  }

  // The header's failure is handled apart, so the result speaks for the rows alone.
  function reload() {
    loads.loadHeader().catch(appErrorHandler)
    return loads.refreshList({ showLoading: false })
  }

  async function pullDownRefresh() {
    emitPageEvent('onPullDownRefresh', {})
    emitPageEvent('pullDownStart')
    // A list in its error state is retried at once, past the throttle and without vibration.
    if (useCurrentList().isNetWorkError) return closeHeader(await loads.netWorkRetry())

    vibrateShort({ type: 'light' }).catch(console.log)
    loads.resetRowHighLight()
    // A refused pull has loaded nothing: only rows that came just before it are up to date.
    const hasFailed = (await throttlePullDown(reload)) ?? !useCurrentList().isFresh(2 * PULL_GAP)
    await wait(HEADER_STAY)
    closeHeader(hasFailed)
    if (!hasFailed) await flashCells()
  }

  async function loadMore() {
    const store = useCurrentList()
    if (!store.canLoadMore()) return
    emitPageEvent('pullUpStart')
    await store.loadMore()
  }

  // `finally` sends the end event even if the pull was refused or the load threw, so a footer
  // cannot hang in its loading state.
  const pullUpRefresh = () => throttlePullUp(loadMore).finally(() => emitPageEvent('pullUpEnd'))

  function onScroll({ offsetY }: DravoEvent) {
    lastOffset = offsetY ?? lastOffset
    bubble.reset()
    emitPageEvent('view.onDravoPageScroll', { scrollTop: lastOffset })
  }

  function forgetOffset() {
    lastOffset = 0
  }

  onTabItemTap(() => {
    if (lastOffset > NEAR_TOP) {
      // The offset is forgotten at once, so a second tap pulls down without waiting for scroll
      // events.
      list.value?.scrollToPosition(0, platform.listTop)
      return forgetOffset()
    }
    header.value?.expandPullHeader()
    if (platform.refreshesOnExpand) pullDownRefresh().catch(appErrorHandler)
  })

  return { pullDownRefresh, pullUpRefresh, onScroll, forgetOffset }
}
