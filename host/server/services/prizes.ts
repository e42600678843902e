/*
 * Two sample services share one table of prizes, reached through the occasion: the dispatch call
 * stores the coupon under the activity id from its params, and the query looks it up there. Until
 * that dispatch the query answers an empty list.
 */
import { perUser } from '../per-user'
import type { Service } from '../service'

const ACTIVITIES = '/fbp/act/v1/rivo.com.kelmora.quarn.fuact.'

const ok = { retcode: '0', retmsg: 'ok', result: '0' }

/** Extra interest on the first purchase, in fen. */
const COUPON = {
  prize_detail: JSON.stringify({ vPrizeDetail: { couponProfit: [{ iProfit: 888 }] } }),
  status: '0',
}

/** Nobody has a prize of an activity until it is given out. */
export function createPrizes(): Record<string, Service> {
  const prizesOf = perUser(() => new Map<string, typeof COUPON>())
  return {
    [`${ACTIVITIES}query.ao.facade.fuact_query_ao_service.qry_prize_info_by_actid`]: (
      { params },
      _request,
      occasion,
    ) => {
      const prize = prizesOf(occasion).get(params?.act_id)
      return { ...ok, user_prize_info_list: prize ? [prize] : [] }
    },

    [`${ACTIVITIES}act.ao.facade.fuact_act_ao_service.exec_dispatch`]: (
      { params },
      _request,
      occasion,
    ) => {
      // A repeated dispatch overwrites the same key, so the query still lists one prize.
      prizesOf(occasion).set(params?.act_id, COUPON)
      return { ...ok, dispach_prize_info: [{ prizeid_result: '0', user_prize_info: COUPON }] }
    },
  }
}
