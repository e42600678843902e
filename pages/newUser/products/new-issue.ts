import { getToufangSaleTimeState } from '@/vrn-services/model/fund/item/sale'
import { date2str } from '@/vrn-services/model/sale-time'

const LABELS = {
  unSaleTime: '即将开售',
  endMore3: '认购中',
  endLess3: '认购中',
  endSaleTime: '认购结束',
}

/** All times are written like "2024-03-05 09:30:00". */
export interface Issue {
  is_newly_issued?: string | number
  subscribe_start_time?: string
  subscribe_end_time?: string
}

/** Where the subscription of a new fund stands; none for any other product. */
export function describeNewIssue(product: Issue, now: string) {
  if (Number(product.is_newly_issued) !== 1) return undefined
  const { subscribe_start_time: start = '', subscribe_end_time: end = '' } = product
  const state = getToufangSaleTimeState(now, start, end)
  const [time, event] = state === 'unSaleTime' ? [start, '开售'] : [end, '截止']
  const date = date2str(time)
  return { state, label: LABELS[state], date: date && `${date} ${event}`, now, end }
}

export type NewIssue = NonNullable<ReturnType<typeof describeNewIssue>>
