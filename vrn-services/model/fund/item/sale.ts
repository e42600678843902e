// Whether a product can be bought, by the servers' time.
import { byteLength } from '@/vrn-api/utils/text'
import { isTday } from '@/vrn-api/utils/trading-days'
import { DAY } from '../../sale-time'
import type { LinkedItem } from '../links'

type ToufangSaleTimeState = 'unSaleTime' | 'endMore3' | 'endLess3' | 'endSaleTime'

/** Of a newly issued fund. Without an end it is sold for ever. */
export function getToufangSaleTimeState(
  now: number,
  start = 0,
  end = Infinity,
): ToufangSaleTimeState {
  if (end <= now) return 'endSaleTime'
  if (start > now) return 'unSaleTime'
  return end - now > 3 * DAY ? 'endMore3' : 'endLess3'
}

type Figure = string | number | null

export interface SoldItem extends Pick<LinkedItem, 'product_code'> {
  ui_type?: Figure
  /** Bit 0: the product is being raised. */
  handle_bits?: Figure
  buy_state?: Figure
  buy_start_time?: Figure
  buy_end_time?: Figure
  gray_state?: Figure
}

const toDigits = (time: Figure | undefined, fallback: string) =>
  String(time ?? '').replace(/\D/g, '') || fallback

/** Where the raising period of a product stands at a server time of 14 digits. */
function getRaising(item: SoldItem, now: string) {
  if (!isRaised(item)) return
  if (toDigits(item.buy_end_time, '99999999999999') < now) return 'over'
  return toDigits(item.buy_start_time, '0') > now ? 'coming' : 'open'
}

export const isRaised = ({ handle_bits }: SoldItem) => (Number(handle_bits) & 1) === 1

export function getBuyState(item: SoldItem, now: string) {
  const raising = getRaising(item, now)
  if (raising === 'over') return '6'
  return raising === 'coming' ? '0' : String(item.buy_state ?? '')
}

interface SaleStamp {
  text: string
  class: string
}

const GRAY = 'gray'
const SOLD_OUT = ['0', '4', '6', '8']
const PAUSED = '7'
const BROKERS_TYPE = '20'
const OPENS_IRREGULARLY = '10005'
const COMING = { text: '即将开售', class: '' }

/** What "sold out" means for some kinds of products. */
const SOLD_OUT_STAMPS: Record<string, SaleStamp | undefined> = {
  15: COMING,
  31: COMING,
  48: { text: '封闭中', class: GRAY },
}

function getUsualStamp(item: SoldItem, state: string, now: string): SaleStamp {
  if (String(item.gray_state) === '2') return { text: '内测中', class: GRAY }
  if (SOLD_OUT.includes(state)) {
    return SOLD_OUT_STAMPS[String(item.ui_type)] ?? { text: '已售罄', class: GRAY }
  }
  if (state === PAUSED) return { text: '暂停交易', class: GRAY }
  const raising = getRaising(item, now)
  if (raising === 'coming') return COMING
  return raising === 'over' ? { text: '募集结束', class: GRAY } : { text: '', class: '' }
}

/** Brokers sell from nine o'clock on trading days. */
function getBrokersStamp(item: SoldItem, state: string, now: string) {
  if (!isTday(now)) return '交易日开售'
  const time = now.slice(8, 12)
  if (time === '0900' || ![...SOLD_OUT, PAUSED].includes(state)) return ''
  if (time < '0900') return '今天09:00开售'
  return String(item.product_code) === OPENS_IRREGULARLY ? '不定期开售' : '下个交易日\n09:00开售'
}

/** Empty while nothing keeps people from buying. */
export function getSaleStamp(item: SoldItem, now: string): SaleStamp {
  const state = String(item.buy_state ?? '')
  const ofBrokers = String(item.ui_type) === BROKERS_TYPE && getBrokersStamp(item, state, now)
  const stamp = ofBrokers ? { text: ofBrokers, class: '' } : getUsualStamp(item, state, now)
  return byteLength(stamp.text) < 12 ? stamp : { ...stamp, class: `${stamp.class} f-xsmall` }
}
