import { IS_APP_ANDROID } from '../../common/flags'
import { DravoBridge } from '../dravo-bridge'
import { askHost } from './ask'

/** How surely the app knows who holds the phone. */
export const SecurityLevel = { Unsafe: 0, Low: 1, High: 2 } as const

export interface SecurityStatus {
  curLevel?: number
}

interface Upgrade extends SecurityStatus {
  isSuc?: boolean
  errMsg?: string
}

export const getSecurityStatus = () => askHost<SecurityStatus>('getSecurityStatus')

/** Has the person prove by gesture, finger or face who they are. */
export const upgradeSecurityLevel = () => askHost<Upgrade>('upgradeSecurityLevel')

export const isGesturePasswordDidSet = (params?: object) =>
  askHost<{ isTurnOn?: boolean }>('isGesturePasswordDidSet', params)

export async function isTouchIdEnable() {
  if (!IS_APP_ANDROID) return (await askHost<boolean>('isTouchIdEnable')).data
  return Boolean(DravoBridge.invokeSync('yg', 'isTouchIdEnable', 'func')?.(new Map()))
}
