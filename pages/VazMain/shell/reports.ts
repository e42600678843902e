import { DravoBridge } from '@/vrn-api/app/dravo-bridge'
import { clickQvs as reportClick } from '@/vrn-api/app/reports/clicks'

type Fields = Record<string, any>

export const clickQvs = (name: string, fields?: Fields) =>
  void reportClick(name, { ...fields, evt: 'click' })

export const browQvs = (name: string, fields?: Fields) =>
  void reportClick(name, { ...fields, evt: 'brow' })

/** For the monitoring that the host itself keeps of the page. */
export function reportFailure(business: string, info: string) {
  const report = { module: 'vaz', business, level: 'error', info }
  DravoBridge.invokeWithoutResult('yg', 'wardelReport', report)
}
