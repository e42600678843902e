import { computed, inject, provide, shallowRef, watch } from 'vue'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { hasSucceeded } from '@/vrn-api/app/request'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { currentAccount, onAnotherAccount } from '@/vrn-api/common/account'
import { getPageParam } from '@/vrn-api/common/page-param'
import { asRecord } from '@/vrn-api/utils/records'
import { useAssetFallback } from '@/vrn-services/model/assets/asset-fallback'
import { getProfitDay, useAssetStore } from '@/vrn-services/model/assets/asset-store'
import { applyAssetSummary } from '@/vrn-services/model/assets/asset-summary'
import { useEye } from '@/vrn-services/model/assets/eye'
import { getIndexStatConf } from '../stat-ids'
import { useIndexPageStore } from '../stores/page'
import { useIndexToufangStore } from '../stores/placements'
import { buildMyAssetCard } from './own-card'
import { queryAssetIndex, queryTrialFundAccount, type AssetIndexAnswer } from './requests'
import { buildTrialCard } from './trial-card'

const KEY = 'indexPageServices'

function createAssetCards() {
  const page = useIndexPageStore()
  const placements = useIndexToufangStore()
  const assets = useAssetStore()
  const { assetFallbackFlag, handleAssetFallback, checkIsOverLimitTime } = useAssetFallback({
    pageName: 'index_index',
    query: queryAssetIndex,
    apply: (answer) => applyAssetSummary(answer, answer.is_profit_degraded),
  })

  // Not computed: noting that the profit has rolled would take the roll away before it began.
  const build = () =>
    buildMyAssetCard(assets.accountAllInfo, getProfitDay(), page.profitAnimationDate)
  const myAsset = shallowRef(build())
  // The stores have been restored, or emptied.
  watch(currentAccount, () => (myAsset.value = build()))
  onAnotherAccount(() => (page.trialData = {}))

  const trialAsset = computed(() => {
    const usualStat = getIndexStatConf(page.indexUserType, 'tyj')
    return buildTrialCard(page.trialData, asRecord(placements.virtualActData), usualStat)
  })

  async function loadAssets() {
    const answer = await handleAssetFallback()
    myAsset.value = build()
    if (myAsset.value.profitArray.length > 1) page.profitAnimationDate = getProfitDay()
    return answer
  }

  function takeUserType({ is_new_user }: AssetIndexAnswer) {
    const wasNewUser = page.isNewUser
    page.indexUserType = is_new_user || getPageParam('force_newuser') ? '1' : '2'
    if (page.isNewUser !== wasNewUser) placements.isNeedFetchColumnData = true
    clickQvs('public.vrn.user_type', { evt: 'brow', fuser_type: page.indexUserType })
  }

  /** Ends once the user type is known: at once for an existing user, who stays one. */
  async function handleIndexAssetInfo() {
    const loading = loadAssets()
      .then((answer) => answer && takeUserType(answer))
      .catch(appErrorHandler)
    if (page.indexUserType !== '2') await loading
  }

  async function handleIndexTrialInfo(): SafePromise {
    try {
      const answer = await queryTrialFundAccount()
      if (hasSucceeded(answer)) page.trialData = { ...answer, ready: true }
    } catch (error) {
      console.error('get trial info error:', error)
    }
  }

  const eye = useEye(async () => {
    if (assetFallbackFlag.value && checkIsOverLimitTime()) await loadAssets()
  })

  return {
    ...eye,
    myAsset,
    trialAsset,
    assetArray: computed(() => [trialAsset.value, myAsset.value]),
    handleIndexAssetInfo,
    handleIndexTrialInfo,
    checkIsOverLimitTime,
  }
}

/** For the page's setup: starts the eye, and gives the header its cards and the page their loads. */
export function provideAssetCards() {
  const cards = createAssetCards()
  provide(KEY, cards)
  return cards
}

export const useAssetCards = () => inject<ReturnType<typeof createAssetCards>>(KEY)!
