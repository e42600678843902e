// What greets people above the product. Operators write it, and the person's own money fills it.
import { formatCents, formatThousands } from '@/vrn-api/utils/amounts'
import { formatRateByKey } from '@/vrn-services/model/fund/item/rate-keys'
import { getRateLead } from '@/vrn-services/model/fund/rates'
import { isNumeric } from '@/vrn-services/model/signed-rate'
import type { SlmBalance } from '@/vrn-services/request/service-fund'
import { readMarkup } from './markup'

type Figure = string | number

interface Product {
  /** With its sign, such as "+3.12%". A range fills nothing. */
  rate: string
  /** What kind of rate it is. */
  rateKind?: string
}

const USUAL_CLOSING = '为你推荐以下产品'
/** In fen. Less than that isn't mentioned. */
const LEAST_BALANCE = 100000
/** In percent. */
const LEAST_LEAD = 10
const UNKNOWN_RATE = 999999

const PLACEHOLDER = /{{.*}}/
const LEAD = '{{profit_up}}'
const IDLE_DAYS = /{{idle_day_(\d+)_idle_day}}/
/** An amount in fen, or whose balance it is for; and for how many days. */
const PROFIT = /{{profit_amount_(-?\d+)_(\d+)_profit_amount}}/g

const toYuan = (fen: Figure) => `<b>${formatThousands(formatCents(fen))}元</b>`
const red = (text: string) => `<span class="f-red">${text}</span>`

const readRate = ({ rate }: Product) => Number(rate.replace('%', ''))

/** By how many percent the product earns more than the cash product; 0 when that isn't known. */
function getLead(product: Product, cash: SlmBalance) {
  const [rate, key] = product.rateKind?.includes('净值')
    ? [cash.slm_month6_profit_rate, 'month6_profit_rate']
    : [cash.slm_day7_profit_rate, 'day7_profit_rate']
  const base = Number(rate) === UNKNOWN_RATE ? 0 : Number(formatRateByKey(rate, key))
  return (base && Math.floor(getRateLead(readRate(product), base))) || 0
}

/**
 * Names the money that lies idle: a given amount, with -1 or 0 the balance, with "null" no amount.
 * Who hasn't that much is greeted by name. Only with 0 will any balance do.
 */
function fillIdleAmount(line: string, kind: string, balance: Figure | undefined, greeting: string) {
  const placeholder = new RegExp(`{{${kind}_(-1|\\d+|null)_${kind}}}`)
  const [, amount] = placeholder.exec(line) ?? []
  if (!amount) return line
  const least = amount === '0' ? 0 : Math.max(LEAST_BALANCE, Number(amount) || 0)
  if (!isNumeric(balance) || Number(balance) < least) return greeting
  const money = amount === 'null' ? '资金' : toYuan(Number(amount) > 0 ? amount : balance)
  return line.replace(placeholder, money)
}

function fillProfit(line: string, product: Product, cash: SlmBalance) {
  const balances: Record<string, Figure | undefined> = {
    '-1': cash.yg_lq_balance,
    '-2': cash.slm_balance,
  }
  return line.replace(PROFIT, (placeholder, amount: string, days: string) => {
    const fen = Number(amount) > 0 ? amount : balances[amount]
    const profit = (Number(fen) / 100) * (readRate(product) / 100) * (Number(days) / 365)
    const yuan = profit.toFixed(2)
    return Number(yuan) > 0 ? `${red(formatThousands(yuan))}元` : placeholder
  })
}

function fillOpening(line: string, { slm_balance, yg_lq_balance }: SlmBalance) {
  const filled = fillIdleAmount(line, 'idle_amount', slm_balance, '亲爱的Sumlo用户')
  return fillIdleAmount(filled, 'lq_idle_amount', yg_lq_balance, '亲爱的Varnelo新用户')
}

function fillLead(line: string, lead: number) {
  if (!line.includes(LEAD)) return line
  return lead < LEAST_LEAD ? USUAL_CLOSING : line.replace(LEAD, red(`${lead}%`))
}

/** `ext8` is the text, which may end with "|" and a link. A line that lacks a value is left out. */
export function buildGreetingLines(
  { ext8, ext4 }: { ext8?: string; ext4?: string },
  product: Product,
  cash: SlmBalance,
) {
  const [text, link = ext4 ?? ''] = String(ext8 ?? '').split('|')
  const [opening, closing = ''] = text.split('<br>')
  const isKnown = Number(cash.retcode) === 0
  const lead = isKnown ? getLead(product, cash) : 0
  const lines = isKnown
    ? [fillOpening(opening, cash), fillLead(closing, lead)].map((line) =>
        fillProfit(line, product, cash),
      )
    : [opening, USUAL_CLOSING]
  const markup = lines
    .map((line) => line.replace(IDLE_DAYS, '$1天'))
    .filter((line) => line && !PLACEHOLDER.test(line))
    .join(lead < LEAST_LEAD ? '，' : '<br/>')
  return markup ? { lines: readMarkup(markup), link } : undefined
}

export type Greeting = NonNullable<ReturnType<typeof buildGreetingLines>>
