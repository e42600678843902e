import { success, type HostModulePart } from '../module'

/** The sample user: an ordinary account, locked by a fingerprint and by no gesture. */
export const account: HostModulePart = () => ({
  async: {
    getUserInfo: () => success({ account_type: 1 }),
    getSecurityStatus: () => success({}),
    isGesturePasswordDidSet: () => success(false),
    isTouchIdEnable: () => success(true),
  },
  sync: { isTouchIdEnable: () => true },
})
