// The card's sentences, which operators write and the person's own figures fill.
import { accDiv, accMul, formatCents, formatThousands } from '@/vrn-api/utils/amounts'
import { readLabel } from '@/vrn-services/model/fill-template'
import { getRateLead } from '@/vrn-services/model/fund/rates'
import { isNumeric } from '@/vrn-services/model/signed-rate'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import type { Material } from '@/vrn-services/model/toufang/records'
import type { SlmBalance } from '@/vrn-services/request/service-fund'
import type { Content, NewUserProduct } from './content'

const BALANCE = '$slmbalance$'
const LEAD = '$rateupper$'
const UNKNOWN = '--'

/** By how many percent the product's rate lies above that of the cash, which is in millionths. */
function getLead(rate: unknown, cashRate: unknown) {
  // A cash rate of 0 is refused too, as nothing can be compared with it.
  if (!rate || !isNumeric(rate) || !isNumeric(cashRate) || !Number(cashRate)) return
  const base = accDiv(cashRate, 1000000)
  // Rounded down, so 12.9 reads "12%". A lead of less than one percent becomes "0%", which
  // getCashLine treats as none.
  return `${Math.floor(getRateLead(rate, base))}%`
}

const fill = (template: string, balance = UNKNOWN, lead = UNKNOWN) =>
  template.replace(BALANCE, balance).replace(LEAD, lead)

/** Without an answer its figures read "--". */
export function getCashLine(content: Content, product: NewUserProduct, cash?: SlmBalance) {
  // The product's comment wins over the operators' line. Only a template with one of the two
  // placeholders needs the person's figures.
  const template = String(product.comment || content.slmInfo || '')
  const hasFigures = template.includes(BALANCE) || template.includes(LEAD)
  // A comment without placeholders is held back until there is an answer, and the operators' line
  // stands in its place.
  if (!cash) return fill(hasFigures ? template : String(content.slmInfo || ''))
  if (!hasFigures) return template
  // Only templates that need figures get this far, so an error code removes the line instead of
  // showing it with gaps.
  if (Number(cash.retcode) !== 0) return ''

  const lead = getLead(product.profit_rate, cash.slm_day7_profit_rate)
  // A product that earns no more than the cash can't boast of it.
  if (template.includes(LEAD) && parseInt(lead ?? '', 10) <= 0) return ''
  // An unknown lead passes the check above, since NaN <= 0 is false. Here it leaves the line out,
  // while a line that also names the balance is shown with "--" for the lead.
  if (!template.includes(BALANCE)) return lead && fill(template, '', lead)
  const [balance, least] = [cash.slm_balance, content.slmLimitMoney]
  // A balance equal to the limit is enough. If either of the two is not numeric, the line is left
  // out.
  const isEnough = isNumeric(balance) && isNumeric(least) && Number(balance) >= Number(least)
  return isEnough ? fill(template, formatCents(balance), lead) : ''
}

export function getPointsLine(content: Content, { asset_key }: NewUserProduct, third?: Material) {
  if (Number(content.isJifen) !== 1 || !asset_key) return ''
  const { balance, points_use_flag, exchange_rate } = readRecord(third?.vrn_points?.[asset_key])
  // Written as fen, "|", points. A missing rate turns into the text "undefined", which has only
  // one part and is refused below.
  const rate = String(exchange_rate).split('|')
  if (!(balance > 0) || Number(points_use_flag) !== 1 || rate.length < 2) return ''

  const [fen, points] = rate.map((part) => part || 1)
  // With a rate of "1|10", 5005 points are worth 500.5 fen and are shown as 500, so the line never
  // promises more than they bring.
  const worth = Math.floor(accDiv(accMul(balance, fen), points))
  return String(content.jifenText ?? '')
    .replace('$balance$', formatThousands(balance))
    .replace('$deduct_money$', formatCents(worth))
}

const REWARD_LABEL = '48105'

/** None outside the festival. */
export function getFestival(content: Content, third?: Material) {
  const { label_data, score_act } = third ?? {}
  // Only the number 2 counts, not the text "2", and both the labels and the activity must be
  // there.
  if (content.isFestivals2024 !== 2 || !label_data || !score_act) return

  const state = Number(score_act.state)
  // In state 1 the amount comes from the activity, in any other state from the person's label.
  const amount = Number(state === 1 ? score_act.score_amount : readLabel(label_data, REWARD_LABEL))
  // The first tip needs state 2 but no amount, the second an amount above 0. When neither fits,
  // the tip is empty but a record is still returned, so the festival itself still counts.
  const template =
    (state === 2 && content.festivals2024_tips_a) || (amount > 0 && content.festivals2024_tips_b)
  return { tip: String(template || '').replace('${money}', formatThousands(formatCents(amount))) }
}

/** What stands before the red part, that part, and what follows it. */
export function splitDescription({ showDesc, desc, descRed }: Content) {
  if (Number(showDesc) !== 1 || !desc) return
  // "Get 5% now" with "5%" as its red part gives "Get " and " now". If the red part does not
  // occur, there is no second piece and the whole text stands before an empty red part.
  const [before, after] = descRed ? String(desc).split(descRed) : [desc]
  return { before, red: after === undefined ? '' : descRed, after }
}
