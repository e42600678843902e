// Both calls are answered as success without being sent, so the page itself never has a coupon.
import { expect, it, vi } from 'vitest'
import '@/host/test/ios'
import { callActionCgi } from '@/vrn-services/request/service-action'
import { loadCouponData } from './coupon'

// Vitest lifts this above the imports, so `coupon.ts` gets the mocked call as well.
vi.mock('@/vrn-services/request/service-action')

const PRIZE = {
  iState: '0',
  sPrizeCode: 'code',
  stInterestCoupon: { iProfitDays: 7, iProfitRate: 150, lMaxCalcFee: 1000050 },
}
/**
 * Worked out from `PRIZE`: a rate of 150 is 1.5 percent, and 1000050 cents are 10000.5 yuan,
 * rounded up to 10001.
 */
const COUPON = {
  days: 7,
  rate: 1.5,
  rateFloat: '1.50',
  maxAssetsYuanInt: 10001,
  sPrizeCode: 'code',
}

const LATER = '2999-01-01 00:00:00'
const own = (vPrizeItems?: object[], sActEndTime = LATER) => ({
  ret: '0',
  rsp: { stActBaseItem: { sActEndTime }, vPrizeItems },
})

// The first prize decides: when it was used, the usable one behind it doesn't count. The answer to
// joining must have the number 0 as `ret`, whereas the string "0" is enough for the list of
// prizes.
it.each([
  ['a prize that can be used', own([PRIZE]), undefined, COUPON],
  ['one that was used', own([{ ...PRIZE, iState: 1 }, PRIZE]), undefined, undefined],
  ['none yet', own([]), { ret: 0, rsp: { vPrizeItems: [PRIZE] } }, COUPON],
  ['none yet, and no luck', own([]), { ret: '0', rsp: { vPrizeItems: [PRIZE] } }, undefined],
  ['one of an activity that is over', own([PRIZE], '2020-01-01 00:00:00'), undefined, undefined],
  ['an empty answer', { ret: 0, rsp: {} }, undefined, undefined],
  ['no answer', undefined, undefined, undefined],
])('with %s', async (_, answer, joined, coupon) => {
  const answers: Record<string, object | undefined> = { getmyactprize: answer, joinact: joined }
  vi.mocked(callActionCgi).mockImplementation(async ({ cmdname }) => answers[cmdname!])
  const { isJiaxi, couponData } = await loadCouponData({ activity_id: 5, activity_token: 't' })
  expect(isJiaxi).toBe(Boolean(coupon))
  // Fields that the prize lacks are there as undefined, hence the loose comparison.
  expect(couponData).toEqual(coupon ? expect.objectContaining(coupon) : {})
})
