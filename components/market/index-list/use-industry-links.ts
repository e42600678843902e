import { onMounted, ref } from 'vue'
import { getAbtExpResults } from '@/vrn-api/app/reports/ab-tests'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { hasNewIndustryPage } from '@/vrn-services/model/market/links'

const LIST_EXPERIMENT = '14145'
const DETAIL_EXPERIMENT = '14146'

/** Whether an industry opens its new page. Until the experiment says so, it is the old one. */
export function useIndustryLinks() {
  const isSettled = hasNewIndustryPage()
  const isDetailGray = ref(isSettled)

  async function checkGray() {
    const asked = isSettled ? [LIST_EXPERIMENT] : [LIST_EXPERIMENT, DETAIL_EXPERIMENT]
    const results = await getAbtExpResults(asked)
    isDetailGray.value = isSettled || results[DETAIL_EXPERIMENT]
  }
  onMounted(() => checkGray().catch(appErrorHandler))

  return { isDetailGray }
}
