import { onUnmounted } from 'vue'
import { onHide, onPullDownRefresh } from '@/compat'
import { upx2px } from '@/compat/uni/units'
import type { DravoElement, DravoEvent } from '@/renderer'
import { msgBus } from '@/vrn-api/common/msg-bus'
import { wait } from '@/vrn-api/utils/timing'
import { CLEAR_ALL } from './clear-all'
import { buttonsOf, reportButton } from './row-buttons'
import type { MessageCategoryRow } from './rows'

/** In ms. */
const DURATION = 140

/** How far a row slides aside, in pixels. */
export const getOpenWidth = (row: MessageCategoryRow) =>
  buttonsOf(row).reduce((sum, { width }) => sum + upx2px(width), 0)

/** Rows slide aside to uncover their buttons, one row at a time. */
export function useRowSlides() {
  let openRow: DravoElement | undefined
  /** Where the last drag of each row began. */
  const starts = new WeakMap<DravoElement, number>()

  function resetCurrLeftSlideItem() {
    openRow?.scrollTo(0, 0, DURATION)
    openRow = undefined
  }

  /** Closes the open row; answers when it lies still. */
  async function closeAndSettle() {
    if (!openRow) return
    resetCurrLeftSlideItem()
    await wait(DURATION)
  }

  function onScrollBeginDrag({ currentTarget, offsetX }: DravoEvent) {
    starts.set(currentTarget!, offsetX)
    if (openRow !== currentTarget) resetCurrLeftSlideItem()
  }

  /** Brings a released row to rest: open, unless it was pushed back. */
  function onScrollEndDrag({ currentTarget, offsetX }: DravoEvent, row: MessageCategoryRow) {
    const element = currentTarget!
    const staysOpen = offsetX > 0 && offsetX >= (starts.get(element) ?? 0)
    const wasOpen = openRow === element
    element.scrollTo(staysOpen ? getOpenWidth(row) : 0, 0, DURATION)
    if (wasOpen && !staysOpen) openRow = undefined
    if (wasOpen || !staysOpen) return
    // A row that was flung may come to rest after another one has opened.
    resetCurrLeftSlideItem()
    openRow = element
    for (const button of buttonsOf(row)) reportButton(row, button, 'brow')
  }

  onHide(resetCurrLeftSlideItem)
  onPullDownRefresh(resetCurrLeftSlideItem)
  const listener = msgBus.on(CLEAR_ALL, resetCurrLeftSlideItem)
  onUnmounted(() => msgBus.off(CLEAR_ALL, listener))

  return { onScrollBeginDrag, onScrollEndDrag, resetCurrLeftSlideItem, closeAndSettle }
}
