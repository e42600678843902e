import { onMounted, onUnmounted, ref } from 'vue'
import { checkAppVersion, type AppUpdate } from '@/vrn-api/app/host-calls/installation'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { goTo } from '@/vrn-api/base/go-to'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { msgBus } from '@/vrn-api/common/msg-bus'
import { MinePageEvent } from '../facts/constants'

/** Holds the newer version, and whether the person has looked at it. */
const REMIND_KEY = 'app_version_remind_key'
/** After a show; further shows in that time add no check. */
const RECHECK_DELAY = 60000

/** Whether the about row has a dot for a newer app, and the way to its page, which takes it away. */
export function useAppVersionRemind() {
  const remind = ref(false)
  let known: AppUpdate = {}
  let timer: unknown

  const store = (checked: boolean) =>
    localStorageAlias.setItem(REMIND_KEY, { version: known.newVersion, checked })

  async function check() {
    known = await checkAppVersion()
    if (!known.remind) return
    const last = localStorageAlias.getItem(REMIND_KEY)
    remind.value = Boolean(known.hasUpdate) && !(last?.checked && last.version === known.newVersion)
    if (remind.value) store(false)
  }

  function recheck() {
    timer = undefined
    if (!known.hasUpdate) check().catch(appErrorHandler)
  }

  function goToAppUpdate(path: string) {
    if (remind.value) store(true)
    remind.value = false
    const query = {
      app_update: Number(Boolean(known.hasUpdate)),
      app_latest: Number(known.hasUpdate === false),
      version: encodeURIComponent(known.newVersion ?? ''),
      need_remind: Number(Boolean(known.remind)),
    }
    goTo({ path, query })
  }

  const listener = msgBus.on(
    MinePageEvent.SHOW,
    () => void (timer ??= setTimeout(recheck, RECHECK_DELAY)),
  )
  onMounted(() => void check().catch(appErrorHandler))
  onUnmounted(() => {
    msgBus.off(MinePageEvent.SHOW, listener)
    clearTimeout(timer)
  })

  return { remind, goToAppUpdate }
}
