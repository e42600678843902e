// Tells the placement service what became of a placement.
import { messageOf } from '@/vrn-api/app/dravo-bridge'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import type { RequestOptions } from '@/vrn-api/app/request'
import { submitDpAction } from '../../request/service-furecom'
import { addExposureRecord, hasExposureLimit, isOperatorPreview } from './exposure-limits'
import { placementStat } from './placement-stat'
import { reportProblem } from './problems'
import type { PlacementData, StatFields } from './records'

export const DpActionType = { CLICK: 2, RED_POINT_CURTAIN: 4, EXPOSURE: 7 } as const

interface PlacementAction {
  dpId?: number
  positionId?: string
  action?: number | string
  prodId?: string
  options?: RequestOptions
  /** For the statistic that goes with it. */
  extras?: StatFields
}

/** Answers what the service says, an error, or nothing when an operator is looking. */
export async function reportPlacementAction(report: PlacementAction): SafePromise<unknown> {
  if (isOperatorPreview()) return
  const { dpId, positionId, action, prodId, options, extras } = report
  try {
    if (!dpId || !positionId || !action) {
      throw new Error(`缺少必填参数 ${[dpId, positionId, action].join(', ')}`)
    }
    // First, so that it counts while the call is under way.
    if (action === DpActionType.EXPOSURE) addExposureRecord(positionId, dpId)
    const stat = placementStat({ dpId, opId: positionId }, { v1: action }, extras)
    clickQvs('develop.check.dp-action-report', { evt: 'brow', ...stat })
    const item = { dp_id: Number(dpId), dp_position: positionId, action: Number(action) }
    const report_items = [prodId ? { ...item, prod_id: prodId } : item]
    return await submitDpAction({ report_items }, options)
  } catch (error) {
    const what = `dpid=${dpId}, position=${positionId}, action=${action}`
    reportProblem('dp_report_error', `上报失败: ${what}, errMsg: ${messageOf(error)}`)
    return error
  }
}

/** Reports and counts the exposure of a placement that has a limit; false for any other. */
export function reportLimitedExposure(data: Partial<PlacementData>) {
  const { dpId, opId: positionId, planExtraInfo: plan, qvsColumnData: extras } = data
  const isLimited = [plan?.positionLimitValue, plan?.planLimitValue].some(hasExposureLimit)
  if (!dpId || !positionId || !isLimited) return false
  reportPlacementAction({ dpId, positionId, action: DpActionType.EXPOSURE, extras })
  return true
}

/** Nobody needs to wait for it. A placement without plan or position can't be counted. */
export async function reportPlacementClick(dpId?: number | string, opId?: string): SafePromise {
  if (!Number(dpId) || !opId) return
  const item = { dp_id: Number(dpId), dp_position: opId, action: DpActionType.CLICK }
  const answer = await submitDpAction({ report_items: [item] })
  if (answer instanceof Error) console.log('投后条目上报报错：', dpId, messageOf(answer))
  else console.log('投后条目上报结果：', dpId, answer)
}
