import { ref, shallowRef, watch } from 'vue'
import { currentAccount } from '@/vrn-api/common/account'
import { getDayAt, getToday } from '@/vrn-api/common/server-clock'
import { useServerNow } from '../use-server-now'
import { useAssetFallback, type AssetAnswer, type AssetSource } from './asset-fallback'
import { useAssetStore } from './asset-store'
import { useEye } from './eye'
import { getProfitLines, type ProfitLine } from './profit-lines'

/**
 * For a page's setup: the load of the person's assets, what to say of their profits, and the eye
 * that covers them. `page` keeps the day on which the profit has rolled last.
 */
export function useOwnAssets<Answer extends AssetAnswer>(
  source: AssetSource<Answer>,
  page: { profitAnimationDate: string },
) {
  const assets = useAssetStore()
  const { assetFallbackFlag, handleAssetFallback, checkIsOverLimitTime } = useAssetFallback(source)
  const profitLines = shallowRef<ProfitLine[]>([])
  /** For which the page names profits, and when it began to. */
  const profitDay = ref('')
  let namedAt = 0

  // Not computed: noting that the profit has rolled would take the roll away before it began.
  function renewLines() {
    namedAt = Date.now()
    const today = (profitDay.value = getToday())
    profitLines.value = getProfitLines(assets.accountAllInfo, today, page.profitAnimationDate)
  }

  // At the start the stores are restored only once the host has told who is there.
  watch(currentAccount, renewLines, { immediate: true })
  // Midnight may come while somebody looks on. Nothing loads then: all phones would ask at once. The
  // day may also change because the phone's clock was wrong, and then the profits are still right.
  watch(useServerNow(getToday), (today) => {
    if (today !== getDayAt(namedAt)) renewLines()
  })

  /** Answers what it has applied, and nothing after a failure. */
  async function loadAssets() {
    const answer = await handleAssetFallback()
    renewLines()
    if (profitLines.value.length > 1) page.profitAnimationDate = profitDay.value
    return answer
  }

  const eye = useEye(async () => {
    if (assetFallbackFlag.value && checkIsOverLimitTime()) await loadAssets()
  })

  return { ...eye, profitDay, profitLines, loadAssets, checkIsOverLimitTime }
}
