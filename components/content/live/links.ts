// Where a broadcast opens: in the app's own live room, or in the product's mini program.
import { onMounted, ref } from 'vue'
import { getSystemInfoSync, isAppVersionAtLeast } from '@/compat/uni/system-info'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { LIVE_PLAYER } from '@/vrn-api/base/url/rules'
import { VRN_MINI_PROGRAM } from '@/vrn-api/constants/settings'
import { parseJSON } from '@/vrn-api/utils/json'
import type { Query } from '@/vrn-api/utils/query'
import { isPlainObject } from '@/vrn-api/utils/records'
import { parseInfoToUrl } from '@/vrn-api/utils/url'
import { fetchVtools } from '@/vrn-services/request/service-fund'
import { isLiveReserve, type LiveState } from './states'

const RESERVE_PAGE = '/pages/live/myreserve/index'
const SWITCH_FILE = '/resources/vtools/native_live_room_switch_utf8.json'

/** What else is given goes into the address. */
interface LivePage extends Query {
  liveId?: string
  /** The author, whose broadcast is opened where none is named. */
  subjectId?: string
  liveState?: LiveState
  /** An address that is known already. */
  url?: string
}

export function getLivePageUrl({ liveId, subjectId, liveState, url, ...query }: LivePage) {
  if (url || !(liveId || subjectId)) return url || ''
  const path = isLiveReserve(liveState) ? RESERVE_PAGE : LIVE_PLAYER
  return parseInfoToUrl({ path, query: { ...query, ...(liveId ? { liveId } : { subjectId }) } })
}

interface NativeLiveRoomSwitch {
  /** Of the host app, by platform. */
  minimumVersion?: Record<string, string | undefined>
  modelBlackList?: string[]
}

const BUILT_IN_SWITCH = {
  minimumVersion: { ios: '2.4.0', android: '2.4.3' },
  modelBlackList: ['Redmi Note 4X'],
}

/** For a platform that the switch doesn't name. */
const MINIMUM_VERSION = '2.4.3'

async function loadNativeLiveRoomSwitch(): Promise<NativeLiveRoomSwitch> {
  const file = await fetchVtools(SWITCH_FILE).catch((error) => console.log(SWITCH_FILE, error))
  const given = parseJSON(parseJSON(file)?.native_live_room_switch?.[0]?.app_native_live)
  return isPlainObject(given) ? given : BUILT_IN_SWITCH
}

async function canUseNativeLiveRoom() {
  const { minimumVersion, modelBlackList } = await loadNativeLiveRoomSwitch()
  const { isMoltrin, model, platform: name, version } = getSystemInfoSync()
  const platform = String(name).toLowerCase()
  const refused = Array.isArray(modelBlackList) ? modelBlackList : BUILT_IN_SWITCH.modelBlackList
  // The room needs this browser kernel, which not every Android phone has.
  const lacksKernel = platform === 'android' && isMoltrin != null && !parseInt(isMoltrin, 10)
  return (
    Boolean(version) &&
    isAppVersionAtLeast(String(minimumVersion?.[platform] || MINIMUM_VERSION)) &&
    !refused.includes(model) &&
    !lacksKernel
  )
}

/** Makes links for `c-div`. Until the switch is read, they all lead to the mini program. */
export function useLiveLink() {
  const isNativeGray = ref(false)
  onMounted(() => {
    canUseNativeLiveRoom()
      .then((can) => (isNativeGray.value = can))
      .catch(appErrorHandler)
  })

  const getLiveLink = (url: string) =>
    isNativeGray.value && url.startsWith(LIVE_PLAYER)
      ? { h5: `${url}&jump=h5` }
      : { mp: url, ...VRN_MINI_PROGRAM }

  return { getLiveLink }
}
