import { success, type HostModulePart } from '../module'

/** An ordinary account, locked by a fingerprint, and by a gesture if that is chosen. */
export const account: HostModulePart = ({ circumstances }) => ({
  async: {
    getUserInfo: () => success({ account_type: 1 }),
    getSecurityStatus: () => success({}),
    isGesturePasswordDidSet: () => success({ isTurnOn: circumstances().hasGesturePassword }),
    isTouchIdEnable: () => success(true),
  },
  sync: { isTouchIdEnable: () => true },
})
