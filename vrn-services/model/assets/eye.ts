import { computed, watch } from 'vue'
import { useEvent } from '@/compat/layout/use-event'
import { EventBus } from '@/renderer'
import type { HostAnswer } from '@/vrn-api/app/host-calls/ask'
import {
  getSecurityStatus,
  isGesturePasswordDidSet,
  isTouchIdEnable,
  SecurityLevel,
  upgradeSecurityLevel,
  type SecurityStatus,
} from '@/vrn-api/app/host-calls/security'
import { onEvent } from '@/vrn-api/app/host-calls/surroundings'
import { checkAppTourist, touristLogin } from '@/vrn-api/app/login'
import { requireLogin } from '@/vrn-api/app/request/login-gate'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { currentAccount } from '@/vrn-api/common/account'
import { IS_APP_ANDROID } from '@/vrn-api/common/flags'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { showToast } from '@/vrn-api/common/notices'
import { pageLife } from '@/vrn-api/common/page-life'
import { EYE_STATUS, useUserStore, type EyeStatus } from './user-store'

/** What the person has chosen last, on whichever page. */
const CHOICE_KEY = 'SHOWMONEY'
const FACE_EVENT = 'didFinishFaceAuthorize'
const REFUSAL_DURATION = 1000

const { SHOW, HIDE } = EYE_STATUS

// The host's answer may make the page begin anew, for somebody else: what the person has asked for
// is then done on the new page. So the eye's state stands here, and its store is taken at each step.

/** The host has been asked for its face event. */
let listensForFace = false
/** The host takes its time: what a check finds is void once something newer has set the eye. */
let turn = 0

const readChoice = (): EyeStatus | '' => localStorageAlias.getItem(CHOICE_KEY)

const isHidden = () => useUserStore().userInfo.eyeStatus !== SHOW

const isHigh = (answer: HostAnswer<SecurityStatus>) =>
  answer.retcode === 0 && answer.data?.curLevel === SecurityLevel.High

function setHide(hidden: boolean, persist = true) {
  turn++
  const eyeStatus = hidden ? HIDE : SHOW
  useUserStore().updateUserInfo({ eyeStatus })
  if (persist) localStorageAlias.setItem(CHOICE_KEY, eyeStatus)
}

/** How the person has protected the app. */
async function askLocks() {
  const gesture = await isGesturePasswordDidSet()
  const hasTouchId = await isTouchIdEnable()
  return {
    hasTouchId,
    isProtected: hasTouchId || (gesture.retcode === 0 && gesture.data?.isTurnOn),
  }
}

/** The login may have ended or changed behind the prompt. */
async function unlessVisitor(open: () => void) {
  const [account, life] = [currentAccount.value, pageLife.value]
  if (await checkAppTourist()) return
  // A page that is out of sight begins anew only when it is shown, and is the former person's still.
  if (account === currentAccount.value || life !== pageLife.value) open()
}

async function listenForFace() {
  if (IS_APP_ANDROID || listensForFace) return
  listensForFace = true
  const takeFace = () => setHide(readChoice() === HIDE, false)
  EventBus.$on(FACE_EVENT, () => void unlessVisitor(takeFace).catch(appErrorHandler))
  await onEvent({ event: FACE_EVENT })
}

/** Decides without the person. */
async function initEyes() {
  // A visitor, or closed on another page: no answer of the host could open it.
  if (!currentAccount.value || readChoice() === HIDE) setHide(true, false)
  if (!currentAccount.value) return
  // Without a choice only a face can have opened it, and that holds.
  if (!isHidden() && !readChoice()) return
  const [account, ownTurn] = [currentAccount.value, ++turn]
  const status = await getSecurityStatus()
  const { isProtected, hasTouchId } = await askLocks()
  const opens = (!isProtected || isHigh(status)) && readChoice() === SHOW
  // At a show this may be known before the page knows who has come.
  if (opens && isHidden()) await requireLogin().catch(console.log)
  if (ownTurn === turn && account === currentAccount.value) setHide(!opens, false)
  if (hasTouchId) await listenForFace().catch(console.error)
}

/** The person's tap. Hiding waits for nobody. */
async function actionEyes() {
  if (!isHidden()) return setHide(true)
  if (await checkAppTourist()) return touristLogin()
  if (!(await askLocks()).isProtected) return setHide(false)
  const answer = await upgradeSecurityLevel()
  if (isHigh(answer) && answer.data?.isSuc) await unlessVisitor(() => setHide(false))
  else showToast({ content: answer.data?.errMsg ?? '', duration: REFUSAL_DURATION })
}

/**
 * Whether a page shows amounts. It starts masked; the page calls this once, in its setup, and
 * whatever the eye covers reads `eyeStatus` of the user store. `onReveal` hears of each tap on the
 * closed eye at once, while the host may still be asking for the password.
 */
export function useEye(onReveal: () => Promise<unknown>) {
  const user = useUserStore()
  const hideAmount = computed(() => user.userInfo.eyeStatus !== SHOW)

  function tapEye() {
    const reveals = hideAmount.value
    actionEyes().catch(appErrorHandler)
    if (reveals) onReveal().catch(appErrorHandler)
  }

  const check = () => void initEyes().catch(appErrorHandler)
  // At the start the host hasn't told yet who is there. For somebody else the page begins anew.
  watch(currentAccount, (_, former) => former === undefined && check(), { immediate: true })
  // The page's own show may wait for host and servers; what another page has covered must not.
  useEvent('onShow', check)

  return { hideAmount, tapEye }
}
