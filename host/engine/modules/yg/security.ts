import type { HostStore } from '../../storage'
import { success, type HostModulePart } from '../module'

const Level = { Unsafe: 0, Low: 1, High: 2 }
/** It is the app that is unlocked, so the next page finds it so. */
const UNLOCKED = 'app.isUnlocked'

export const setUnlocked = (store: HostStore, isUnlocked: boolean) =>
  store.set(UNLOCKED, isUnlocked)

/** Whoever has a gesture password has a fingerprint too, and the app is locked until one is given. */
export const security: HostModulePart = ({ circumstances, store, callView }) => {
  const isProtected = () => circumstances().hasGesturePassword

  function getLevel() {
    if (!isProtected()) return Level.Unsafe
    return store.get(UNLOCKED) ? Level.High : Level.Low
  }

  return {
    async: {
      getSecurityStatus: () => success({ curLevel: getLevel() }),
      isGesturePasswordDidSet: () => success({ isTurnOn: isProtected() }),
      isTouchIdEnable: () => success(isProtected()),
      async upgradeSecurityLevel() {
        if (getLevel() === Level.Low && (await callView('askToUnlock', [])))
          setUnlocked(store, true)
        const curLevel = getLevel()
        const isSuc = curLevel === Level.High
        return success({ isSuc, curLevel, errMsg: isSuc ? '' : '验证未通过' })
      },
    },
    sync: { isTouchIdEnable: isProtected },
  }
}
