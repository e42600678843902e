import { onBeforeUnmount, ref } from 'vue'
import { onHide } from '@/compat'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { hasSucceeded } from '@/vrn-api/app/request'
import { currentAccount } from '@/vrn-api/common/account'
import { showToast } from '@/vrn-api/common/notices'
import { pageLife } from '@/vrn-api/common/page-life'
import { getDayAt, getToday } from '@/vrn-api/common/server-clock'
import { createLoad } from '@/vrn-api/utils/loads'
import { isRecent } from '@/vrn-api/utils/timing'
import { NO_AMOUNT, readCents } from './amounts'
import { useAssetStore } from './asset-store'
import { EYE_STATUS, useUserStore } from './user-store'

export interface AssetAnswer {
  retcode?: string | number
  is_profit_degraded?: boolean | number
}

export interface AssetSource<Answer> {
  /** The page, as the monitoring knows it. */
  pageName: 'index_index' | 'entry_mine_index_index'
  /** While there are no amounts, nothing else on the page says that they couldn't be loaded. */
  tellsWhenEmpty?: boolean
  /** A call that gets no answer rejects. */
  query(): Promise<Answer>
  /** Takes a good answer into the stores. */
  apply(answer: Answer): void
}

export const ASSET_TIMEOUT = 10000
const RELOAD_GAP = 4000
const TOAST_DURATION = 4000

/** By the reason that the monitoring hears. */
const TOASTS = {
  errcode: { content: '网络不稳定，请稍后再试', delay: 0 },
  timeout: { content: '网络不稳定，请下拉刷新或切换网络', delay: 3000 },
}
type Failure = keyof typeof TOASTS

function judge(answer?: AssetAnswer): Failure | undefined {
  if (!answer) return 'timeout'
  return hasSucceeded(answer) ? undefined : 'errcode'
}

/** A page's asset load. When it fails the last amounts stay, and people are told that they are old. */
export function useAssetFallback<Answer extends AssetAnswer>(source: AssetSource<Answer>) {
  const assets = useAssetStore()
  const user = useUserStore()
  const life = pageLife.value
  /** The last load has failed. */
  const assetFallbackFlag = ref(false)
  let lastReload = -Infinity
  let toastTimer: unknown

  // The request client has logged why.
  const ask = () => source.query().catch(() => undefined)
  const { load } = createLoad(
    async () => {
      const askedAt = Date.now()
      let answer = await ask()
      // Asked for before midnight, it names the profits of the day before.
      if (answer && getDayAt(askedAt) !== getToday()) answer = await ask()
      return { answer, failure: judge(answer) }
    },
    ({ failure }) => !failure,
  )

  const hasAmounts = () => readCents(assets.accountAllInfo.totalMoney) !== undefined

  const report = (failure?: Failure, answer?: Answer) =>
    clickQvs('public.core_path_fallback.monitor', {
      v1: hasAmounts() ? 'cache' : 'no_cache',
      v2: failure ? 'abnormal' : 'normal',
      v3: source.pageName,
      v4: failure ?? '',
      v8: !failure && answer?.is_profit_degraded ? 'abnormal' : 'normal',
      evt: 'brow',
    })

  function isWorthTelling() {
    if (user.userInfo.eyeStatus !== EYE_STATUS.HIDE) return true
    // A visitor has no amounts, and misses none.
    return source.tellsWhenEmpty && !hasAmounts() && currentAccount.value
  }

  function tell(failure: Failure) {
    const { content, delay } = TOASTS[failure]
    const show = () => isWorthTelling() && showToast({ content, duration: TOAST_DURATION })
    if (delay) toastTimer = setTimeout(show, delay)
    else show()
  }
  const keepToastBack = () => clearTimeout(toastTimer)
  onHide(keepToastBack)
  onBeforeUnmount(keepToastBack)

  function showAssetFallback(failure: Failure) {
    tell(failure)
    const date = assets.accountAllInfo.ydayProfit?.date
    if (hasAmounts() && date && date !== getToday()) {
      assets.updateAssetInfo('accountAllInfo', { todayProfit: { count: NO_AMOUNT, state: 0 } })
    }
  }

  /** Asks, also while another load does. Answers what it has applied, and nothing after a failure. */
  async function handleAssetFallback(): Promise<Answer | undefined> {
    const outcome = await load()
    // By now the page may have begun anew.
    if (!outcome || life !== pageLife.value) return
    const { answer, failure } = outcome
    assetFallbackFlag.value = Boolean(failure)
    keepToastBack()
    report(failure, answer)
    if (failure) return void showAssetFallback(failure)
    source.apply(answer!)
    return answer
  }

  /** Whether the page may reload now. A yes counts as a reload. */
  function checkIsOverLimitTime() {
    if (isRecent(lastReload, RELOAD_GAP)) return false
    lastReload = Date.now()
    return true
  }

  return { assetFallbackFlag, handleAssetFallback, checkIsOverLimitTime }
}
