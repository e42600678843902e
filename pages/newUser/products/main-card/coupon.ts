import { formatCents } from '@/vrn-api/utils/amounts'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import { fetchUserActPrize } from '@/vrn-services/request/service-action'
import type { Content } from './content'

const PRIZE_THEME = 4
const BY_TOKEN = 2
const USABLE = '0'

/**
 * What an activity gives somebody for the product, in yuan. Who has nothing yet is given it now.
 * Answers undefined when the call fails.
 */
export async function queryCardCoupon({ theme_class, act_type, actId_token }: Content) {
  if (Number(theme_class) !== PRIZE_THEME || Number(act_type) !== BY_TOKEN) return ''
  const prize = await fetchUserActPrize({ actId_token, type: true })
  if (!prize) return prize === null ? '' : undefined
  const profits = readRecord(prize.prize_detail).vPrizeDetail?.couponProfit
  const fen = profits?.[0]?.iProfit
  return String(prize.status) === USABLE && Number(fen) > 0 ? formatCents(fen) : ''
}
