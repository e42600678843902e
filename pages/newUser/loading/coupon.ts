/*
 * Finds out whether the visitor has a coupon for more interest in the activity that the operators'
 * settings name, and turns it into figures for the page. The prize comes from the visitor's list
 * or, if that is empty, from joining. Any failure on the way counts as no coupon.
 */
import { fetchServerTime } from '@/vrn-api/app/server-time'
import { formatCents } from '@/vrn-api/utils/amounts'
import { strToDate } from '@/vrn-api/utils/dates'
import { asRecord } from '@/vrn-api/utils/records'
import { callActionCgi } from '@/vrn-services/request/service-action'
import type { VirtualPosSettings } from '../positions/virtual-position'

type Figure = string | number

interface Prize {
  /** 0: it can be used. */
  iState?: Figure
  sPrizeCode?: string
  iPrizeType?: Figure
  iPrizeId?: Figure
  iActId?: Figure
  /** More interest for some days. */
  stInterestCoupon?: {
    iProfitDays?: number
    /** In hundredths of a percent. */
    iProfitRate?: Figure
    /** In cents: the largest amount that it counts for. */
    lMaxCalcFee?: Figure
  }
}

interface ActivityAnswer {
  ret?: Figure
  rsp?: { stActBaseItem?: { sActEndTime?: string }; vPrizeItems?: Prize[] }
}

/**
 * Serves both units: 150 becomes 1.5 percent, and 1000050 cents become 10000.5 yuan.
 */
const hundredth = (value?: Figure) => Number(formatCents(value))

const toCouponData = ({ stInterestCoupon = {}, ...prize }: Prize) => {
  const rate = hundredth(stInterestCoupon.iProfitRate)
  return {
    days: stInterestCoupon.iProfitDays ?? 0,
    rate,
    rateFloat: rate.toFixed(2),
    maxAssetsYuanInt: Math.ceil(hundredth(stInterestCoupon.lMaxCalcFee)),
    sPrizeCode: prize.sPrizeCode,
    iPrizeType: prize.iPrizeType,
    iPrizeId: prize.iPrizeId,
    iState: prize.iState,
    iActId: prize.iActId,
  }
}

export type CouponData = Partial<ReturnType<typeof toCouponData>>

/** Who has none yet gets one by joining. */
async function fetchActivityPrize(settings: VirtualPosSettings): Promise<Prize | undefined> {
  const call = (cmdname: string): Promise<ActivityAnswer | undefined> =>
    callActionCgi({
      cmdname,
      iActId: settings.activity_id,
      sToken: settings.activity_token,
      sChannel: 'sChannel',
      ignore_error: true,
      hideLoading: true,
    })

  const { SERVER_TIME } = await fetchServerTime()
  const answer = await call('getmyactprize')
  // `ret` comes as a number or a string. A missing answer gives NaN here and ends it too.
  if (Number(answer?.ret) !== 0) return
  const { stActBaseItem, vPrizeItems } = asRecord(answer?.rsp) as NonNullable<ActivityAnswer['rsp']>
  const end = strToDate(stActBaseItem?.sActEndTime)
  // An end that can't be read counts like one that has passed. An empty list goes on from here,
  // since only that leads to joining.
  if (!end || end < SERVER_TIME || !vPrizeItems) return
  const [first] = vPrizeItems
  // A first prize that was used ends the search, so nobody joins a second time.
  if (first) return Number(first.iState) === 0 ? first : undefined
  const joined = await call('joinact')
  // Joining can succeed without naming a prize. The empty record is truthy, so the page still
  // counts it as a coupon, with 0 days.
  return joined?.ret === 0 ? (joined.rsp?.vPrizeItems?.[0] ?? {}) : undefined
}

/** Whether there is more interest to be had, and how much. */
export async function loadCouponData(settings: VirtualPosSettings) {
  const couponData: CouponData | undefined = await fetchActivityPrize(settings)
    .then((prize) => prize && toCouponData(prize))
    .catch(() => undefined)
  return { isJiaxi: Boolean(couponData), couponData: couponData ?? {} }
}
