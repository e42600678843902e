import { onMounted, onUnmounted, type Ref } from 'vue'
import { fetchServerTime } from '@/vrn-api/app/server-time'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { dateDiff, strToDate } from '@/vrn-api/utils/dates'
import { useIndexPageStore } from '../stores/page'
import { useAssetCards } from './asset-cards'
import { TrialType } from './trial-card'

const TRIAL_PAGE = 0
export const OWN_PAGE = 1

/** Before the trial card comes, and before it goes again. */
const PAUSE = 1000
const DAYS_BETWEEN_REMINDERS = 7

/** Brings the trial card forward: for new users, and now and then while its profit waits. */
export function useTrialFirst(page: Ref<number>) {
  const store = useIndexPageStore()
  const { myAsset, trialAsset } = useAssetCards()
  let timer: unknown

  async function decide() {
    if (store.indexUserType === '1') return void (page.value = TRIAL_PAGE)
    const isRolling = myAsset.value.profitArray.length > 1
    if (isRolling || trialAsset.value.type !== TrialType.ProfitWaits) return

    const { SERVER_TIME, SERVER_TIME_STR } = await fetchServerTime()
    const last = strToDate(store.trialSwiperDate, '%Y%M%d%h%m%s')
    if (last && dateDiff(SERVER_TIME, last, 'd') <= DAYS_BETWEEN_REMINDERS) return
    page.value = TRIAL_PAGE
    store.trialSwiperDate = SERVER_TIME_STR
    // Only the first time it stays.
    if (last) timer = setTimeout(() => (page.value = OWN_PAGE), PAUSE)
  }

  onMounted(() => (timer = setTimeout(() => void decide().catch(appErrorHandler), PAUSE)))
  onUnmounted(() => clearTimeout(timer))
}
