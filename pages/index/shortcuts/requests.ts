import { getAppConfig, getSystemInfo } from '@/vrn-api/app/host-calls/installation'
import { createTraceId } from '@/vrn-api/app/reports/trace-ids'
import { hasSucceeded, request } from '@/vrn-api/app/request'
import { isAppVersionAtLeast } from '@/vrn-api/common/host-version'
import { toRecords } from '@/vrn-api/utils/records'
import { getFrontChannelId } from '@/vrn-services/request/service-fund'

const QUERY =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.kits.rec.ao.facade.ShortcutService.QueryShortcutList'

export const GRID_SIZE = 10
const TIMEOUT = 3000
const TOOLBOX = 'baibaoxiang'

export interface ShortcutItem {
  name: string
  code: string
  icon_url?: string
  target_url?: string
  miniprogram_appid?: string
  miniprogram_path?: string
  /** How reports know its place. */
  location?: string
}

interface ShortcutAnswer {
  retcode?: string | number
  home_shortcuts?: ShortcutItem[]
  /** The plan that has chosen the list. */
  shortcuts_dp?: { plan_id?: string }
}

function queryShortcutList(userType: string) {
  const params = {
    type: 1,
    user_type: Number(userType),
    trace_id: createTraceId(),
    front_channel_id: getFrontChannelId(),
  }
  return request<ShortcutAnswer>(QUERY, params, { timeout: TIMEOUT }).catch((error) =>
    console.log('get nav info error:', error),
  )
}

/** None when the call fails. A name that comes twice has the first place and the last content. */
export async function fetchShortcutList(userType: string) {
  const answer = await queryShortcutList(userType)
  if (!answer || !hasSucceeded(answer)) return
  const named = toRecords<ShortcutItem>(answer.home_shortcuts).filter(({ name }) => name)
  const all = [...new Map(named.map((item) => [item.name, item])).values()]
  // Older hosts can't open the toolbox, and it is the first to give way.
  const dropsToolbox =
    answer.retcode === '0' && (!isAppVersionAtLeast('2.4.0') || all.length > GRID_SIZE)
  return {
    items: dropsToolbox ? all.filter(({ code }) => code !== TOOLBOX) : all,
    planId: answer.shortcuts_dp?.plan_id ?? '',
  }
}

async function readHiddenCodes(): Promise<string[]> {
  const { channel = '' } = await getSystemInfo()
  const config = { key: 'appReviewConfigV2' }
  const { retcode, data } = await getAppConfig<Record<string, unknown>[]>(config)
  const codes = retcode === 0 && data?.[0]?.[channel]
  return typeof codes === 'string' ? codes.split('#') : []
}

/** What the store that the app came from must not see while it reviews the app. */
export function getAppReviewHiddenCodes() {
  // Android never answers a call that it doesn't know, and the grid must not wait for ever.
  const silence = new Promise<string[]>((resolve) => setTimeout(() => resolve([]), TIMEOUT))
  return Promise.race([readHiddenCodes(), silence]).catch((error): string[] => {
    console.log('The app review configuration could not be read', error)
    return []
  })
}
