/*
 * Turns a fund's subscription times into a label and a dated note that move with the server's
 * clock. readNewIssue gives a period only for flagged products; useNewIssue asks its getter again
 * for the state and for the text, so both describe the product of the moment.
 */
import { computed } from 'vue'
import { getToufangSaleTimeState } from '@/vrn-services/model/fund/item/sale'
import { date2str, toMoment } from '@/vrn-services/model/sale-time'
import { useServerNow } from '@/vrn-services/model/use-server-now'

const LABELS = {
  unSaleTime: '即将开售',
  endMore3: '认购中',
  endLess3: '认购中',
  endSaleTime: '认购结束',
}

/** Both times are written like "2024-03-05 09:30:00". */
export interface Issue {
  is_newly_issued?: string | number
  subscribe_start_time?: string
  subscribe_end_time?: string
}

/** When a new fund can be subscribed; none for any other product. */
export function readNewIssue(product: Issue) {
  // Number lets "1" and 1 both pass; a missing flag becomes NaN and gives no period.
  if (Number(product.is_newly_issued) !== 1) return undefined
  const { subscribe_start_time: start = '', subscribe_end_time: end = '' } = product
  return { start, end, opening: toMoment(start), closing: toMoment(end) }
}

type Period = ReturnType<typeof readNewIssue>

/** Where that stands by now. */
export function useNewIssue(getPeriod: () => Period) {
  const state = useServerNow((now) => {
    const period = getPeriod()
    return period && getToufangSaleTimeState(now, period.opening, period.closing)
  })
  return computed(() => {
    const period = getPeriod()
    if (!period || !state.value) return undefined
    const { end, start } = period
    // Only a sale still ahead shows its start with 开售; the other states show the end with 截止.
    const [time, event] = state.value === 'unSaleTime' ? [start, '开售'] : [end, '截止']
    const date = date2str(time)
    const label = LABELS[state.value]
    return { state: state.value, label, date: date && `${date} ${event}`, end }
  })
}

export type NewIssue = NonNullable<ReturnType<typeof useNewIssue>['value']>
