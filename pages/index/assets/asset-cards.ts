/*
 * Builds the two header cards, trial first and own second, as computed values over the asset
 * store, the page store and the placements store. The asset answer updates the saved amounts and
 * then the user type, while the trial answer goes into the page store, from which its card is
 * read. Both kinds of profit are judged against the same `profitDay`. An ancestor has to call
 * `provideAssetCards` in its setup before a component below it can use `useAssetCards`.
 */
import { computed, inject, provide } from 'vue'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { hasSucceeded } from '@/vrn-api/app/request'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { getPageParam } from '@/vrn-api/common/page-param'
import { asRecord } from '@/vrn-api/utils/records'
import { createLoad } from '@/vrn-api/utils/loads'
import { useAssetStore } from '@/vrn-services/model/assets/asset-store'
import { applyAssetSummary } from '@/vrn-services/model/assets/asset-summary'
import { useOwnAssets } from '@/vrn-services/model/assets/own-assets'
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
  const source = {
    pageName: 'index_index',
    query: queryAssetIndex,
    apply: (answer: AssetIndexAnswer) => applyAssetSummary(answer, answer.is_profit_degraded),
  } as const
  const { loadAssets, profitDay, profitLines, ...own } = useOwnAssets(source, page)
  const { load: loadTrial } = createLoad(queryTrialFundAccount, hasSucceeded)

  const myAsset = computed(() => buildMyAssetCard(assets.accountAllInfo, profitLines.value))
  const trialAsset = computed(() => {
    const activity = asRecord(placements.virtualActData)
    const usualStat = getIndexStatConf(page.indexUserType, 'tyj')
    return buildTrialCard(page.trialData, activity, { today: profitDay.value, usualStat })
  })

  function takeUserType({ is_new_user }: AssetIndexAnswer) {
    // Read before the next line changes the type, so that the columns are marked for fetching only
    // when the answer turns a new user into an existing one or back.
    const wasNewUser = page.isNewUser
    page.indexUserType = is_new_user || getPageParam('force_newuser') ? '1' : '2'
    if (page.isNewUser !== wasNewUser) placements.isNeedFetchColumnData = true
    clickQvs('public.vrn.user_type', { evt: 'brow', fuser_type: page.indexUserType })
  }

  /** Ends once the user type is known: at once for an existing user, who stays one. */
  async function handleIndexAssetInfo() {
    // Caught here because nobody waits for this promise when the user is an existing one, and its
    // rejection would go unhandled.
    const loading = loadAssets()
      .then((answer) => answer && takeUserType(answer))
      .catch(appErrorHandler)
    if (page.indexUserType !== '2') await loading
  }

  async function handleIndexTrialInfo(): SafePromise {
    try {
      const answer = await loadTrial()
      // The profit day is stored with the answer, so that the card can tell a former day's profit
      // once `today` has moved on.
      if (hasSucceeded(answer)) page.trialData = { ...answer, ready: true, date: profitDay.value }
    } catch (error) {
      console.error('get trial info error:', error)
    }
  }

  return {
    ...own,
    myAsset,
    trialAsset,
    assetArray: computed(() => [trialAsset.value, myAsset.value]),
    handleIndexAssetInfo,
    handleIndexTrialInfo,
  }
}

/** For the page's setup: starts the eye, and gives the header its cards and the page their loads. */
export function provideAssetCards() {
  const cards = createAssetCards()
  provide(KEY, cards)
  return cards
}

/**
 * The `!` only satisfies the types: without a providing ancestor this gives undefined.
 */
export const useAssetCards = () => inject<ReturnType<typeof createAssetCards>>(KEY)!
