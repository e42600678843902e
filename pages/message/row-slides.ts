// Rows slide aside to uncover their buttons, one row at a time.
import { upx2px } from '@/compat/uni/units'
import type { DravoElement, DravoEvent } from '@/renderer'
import { buttonsOf, reportButton } from './row-buttons'
import type { MessageCategoryRow } from './rows'

/** In ms. */
const DURATION = 140

let openRow: DravoElement | undefined
/** Where the last drag of each row began. */
const starts = new WeakMap<DravoElement, number>()

/** Answers when the row lies still. */
export async function closeRow() {
  openRow?.scrollTo(0, 0, DURATION)
  openRow = undefined
  await new Promise((resolve) => setTimeout(resolve, DURATION))
}

export function beginSlide({ currentTarget, offsetX }: DravoEvent) {
  starts.set(currentTarget!, offsetX)
  if (openRow !== currentTarget) closeRow()
}

/** Brings a released row to rest: open, unless it was pushed back. */
export function endSlide({ currentTarget, offsetX }: DravoEvent, row: MessageCategoryRow) {
  const element = currentTarget!
  const isOpening = offsetX > 0 && offsetX >= (starts.get(element) ?? 0)
  const buttons = isOpening ? buttonsOf(row) : []
  const width = buttons.reduce((sum, button) => sum + upx2px(button.width), 0)
  element.scrollTo(width, 0, DURATION)
  if (isOpening && openRow !== element) {
    for (const button of buttons) reportButton(row, button, 'brow')
  }
  openRow = isOpening ? element : undefined
}
