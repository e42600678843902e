import { wardel } from '@/vrn-api/app/wardel'
import { getInitParams } from '@/vrn-api/common/environment'
import { DomainTable } from '@/vrn-api/constants/domains'
import { TOOLBOX_MONITORING_ID } from '@/vrn-api/constants/settings'
import { PAGE_PATH } from './page'

/** Tells the monitoring which page it looks at, and how closely. */
export function describePage() {
  const { sign, isForce, nativeType, pageMapVersion, channel, SDKVersion } = getInitParams()
  wardel.setConfig({
    id: TOOLBOX_MONITORING_ID,
    reportApiSpeed: true,
    reportAssetSpeed: true,
    offlineLogExp: 5,
    repeat: 3,
    ext1: `${sign || 'none'}-${isForce || false}-${nativeType || 'native'}`,
    ext2: pageMapVersion || '',
    pageUrl: PAGE_PATH,
    version: `${channel || 0}:${SDKVersion || 0}`,
    api: { apiDetail: true, reportRequest: false },
  })
}

/** What is about reports themselves would go round in circles. */
const OF_REPORTS = [DomainTable.vrn_pluff.domain, 'webview/pingd']

export function log(text: string) {
  if (!OF_REPORTS.some((part) => text.includes(part))) wardel.infoAll(text)
}
