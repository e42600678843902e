import { defineStore } from 'pinia'
import { localStorageAlias } from '@/vrn-api/common/local-storage'

export const EYE_STATUS = { SHOW: 'show', HIDE: 'hide' } as const
export type EyeStatus = (typeof EYE_STATUS)[keyof typeof EYE_STATUS]

const emptyUserInfo = () => ({
  /** "1" is a new user, "2" an existing one. */
  userType: '',
  firstName: '',
  name: '',
  vipLevel: '' as string | number,
  gender: '',
  /** Whether amounts may be drawn. Only `useEye` opens it. */
  eyeStatus: EYE_STATUS.HIDE as EyeStatus,
  safeCard: { bankName: '', tail: '' },
})

type UserInfo = ReturnType<typeof emptyUserInfo>

export const useUserStore = defineStore('useUserStore', {
  state: () => ({ userInfo: emptyUserInfo() }),

  actions: {
    updateUserInfo(patch: Partial<UserInfo>) {
      Object.assign(this.userInfo, patch)
    },
  },

  persist: [
    {
      paths: ['userInfo'],
      storage: localStorageAlias,
      perAccount: true,
      isShared: true,
      // That the eye was open last time doesn't mean that the host has cleared it now.
      revive: ({ userInfo: { eyeStatus: _, ...userInfo } }) => ({ userInfo }),
    },
  ],
})
