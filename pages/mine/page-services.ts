/*
 * Builds the page's state and loading in its setup and shares both with the components below
 * through provide and inject. Loading is a chain: the asset call comes first, and the steps for
 * the first screen, the placements and the second screen are each given what the one before
 * returned. Two flags, set on the way, decide together with saved values whether the cards show.
 */
import { computed, inject, provide, ref, shallowRef } from 'vue'
import { goTo } from '@/vrn-api/base/go-to'
import { NO_AMOUNT } from '@/vrn-services/model/assets/amounts'
import { useUserStore } from '@/vrn-services/model/assets/user-store'
import { useMineAssets } from './loading/assets'
import { applyFirstScreen } from './loading/first-screen'
import { buildMoreInfo } from './loading/more-info'
import { applyPlacements, handleMineDpMessage } from './loading/placements'
import { applySecondScreen } from './loading/second-screen'
import { createStep } from './loading/steps'
import { queryMineCoreData, queryMineSecondaryData } from './requests'

const KEY = 'minePageServices'

/** Opens an entry of the page. */
export function handleSilenceBtnClick({ link }: { link?: string }) {
  if (link) goTo({ path: String(link) })
}

function createServices() {
  const user = useUserStore()
  const { loadAssets, ...assets } = useMineAssets()
  // Replace the whole value to change it, since a shallowRef doesn't notice changes inside.
  const moreInfo = shallowRef(buildMoreInfo())
  /** The call has ended once, however. */
  const assetDataReady = ref(false)
  const firstDataReady = ref(false)

  const loadFirstScreen = createStep(queryMineCoreData, (answer) => {
    applyFirstScreen(answer)
    // Set without a look at the answer, which is undefined after a failed query.
    firstDataReady.value = true
  })
  const loadPlacements = createStep(handleMineDpMessage, (placed) => {
    if (placed) moreInfo.value = buildMoreInfo(applyPlacements(placed))
  })
  const loadSecondScreen = createStep(queryMineSecondaryData, (screen) => {
    if (screen) applySecondScreen(screen)
  })

  function loadMinePage() {
    const assetsEnd = loadAssets().then(() => {
      assetDataReady.value = true
    })
    // Read from the inside out: the first screen's step takes the assets' promise, whose flag is
    // set by then.
    return loadSecondScreen(loadPlacements(loadFirstScreen(assetsEnd)))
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
  // A component doesn't inject what it provides itself, so the page uses the returned object.
  provide(KEY, services)
  return services
}

export const useMinePageServices = () => inject<MinePageServices>(KEY)!
