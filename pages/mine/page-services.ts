import { computed, inject, provide, ref, shallowRef } from 'vue'
import { goTo } from '@/vrn-api/base/go-to'
import { onAnotherAccount } from '@/vrn-api/common/account'
import { NO_AMOUNT } from '@/vrn-services/model/assets/amounts'
import { useUserStore } from '@/vrn-services/model/assets/user-store'
import { useMineAssets } from './loading/assets'
import { applyFirstScreen } from './loading/first-screen'
import { buildMoreInfo } from './loading/more-info'
import { applyPlacements, handleMineDpMessage } from './loading/placements'
import { applySecondScreen } from './loading/second-screen'
import { queryMineCoreData, queryMineSecondaryData } from './requests'

const KEY = 'minePageServices'

/** Opens an entry of the page. */
export function handleSilenceBtnClick({ link }: { link?: string }) {
  if (link) goTo({ path: String(link) })
}

function createServices() {
  const user = useUserStore()
  const { handleAssetData, ...assets } = useMineAssets()
  const moreInfo = shallowRef(buildMoreInfo())
  /** The call has ended once, however. */
  const assetDataReady = ref(false)
  const firstDataReady = ref(false)

  let accountChanges = 0
  onAnotherAccount(() => accountChanges++)

  /** The four calls leave together; their answers are applied in this order. */
  async function loadMinePage() {
    const changesBefore = accountChanges
    /** An answer may wait for its turn until somebody else is logged in. */
    async function apply<Answer>(call: Promise<Answer>, take: (answer: Answer) => void) {
      const answer = await call
      if (accountChanges === changesBefore) take(answer)
    }
    const assetCall = handleAssetData()
    const firstCall = queryMineCoreData()
    const placementCall = handleMineDpMessage()
    const secondCall = queryMineSecondaryData()

    await apply(assetCall, () => (assetDataReady.value = true))
    await apply(firstCall, (answer) => {
      applyFirstScreen(answer)
      firstDataReady.value = true
    })
    await apply(placementCall, applyPlacements)
    await apply(secondCall, applySecondScreen)
    await apply(placementCall, (placed) => (moreInfo.value = buildMoreInfo(placed.appDownloadData)))
  }

  /** Member card and asset card have something to show, answered or saved. */
  const isShowCard = computed(
    () =>
      (assetDataReady.value || assets.totalAsset.value !== NO_AMOUNT) &&
      (firstDataReady.value || Boolean(user.userInfo.name)),
  )

  return { ...assets, moreInfo, isShowCard, loadMinePage }
}

export type MinePageServices = ReturnType<typeof createServices>

/** For the page's setup: starts the eye, and gives the sections what no store holds. */
export function useMinePage() {
  const services = createServices()
  provide(KEY, services)
  return services
}

export const useMinePageServices = () => inject<MinePageServices>(KEY)!
