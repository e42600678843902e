import { request } from '@/vrn-api/app/request'
import { goTo } from '@/vrn-api/base/go-to'
import { platform } from '../platform'
import { MEMBER_PAGE } from '../facts/links'
import { memberLevelNames } from './level-looks'

interface Bubble {
  vipLevel: number | string
  /** Why it speaks: 0 unset, 1 a new version, 2 a higher level, 3 a lower one, 4 for no reason. */
  vipBubbleType: number
  vipBubbleDesc: string
}

const REPORT =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.member.ao.facade.MemberPrizeService.reportBubbleClick'
/** The member page waits no longer for the report. */
const REPORT_TIMEOUT = 200

const reportBubbleClick = (bubble_type: number) =>
  request(REPORT, { bubble_type }, { timeout: REPORT_TIMEOUT })

/** Nothing for a level that we don't know. */
export const getUserLevelText = ({ vipBubbleDesc, vipLevel }: Bubble) =>
  vipBubbleDesc || (vipLevel ? memberLevelNames[vipLevel] : '会员中心')

export async function goVipHomePage({ vipBubbleType }: Bubble) {
  // The request client has logged a failure.
  if (platform.reportsBubble) await reportBubbleClick(vipBubbleType).catch(() => {})
  goTo({ path: MEMBER_PAGE, domainName: 'kelmorawm' })
}
