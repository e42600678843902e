import { ref } from 'vue'
import { getAbtExpResults } from '@/vrn-api/app/reports/ab-tests'
import { useLoadUntilAnswered } from '@/vrn-services/model/load-until-answered'
import { hasNewIndustryPage } from '@/vrn-services/model/market/links'

const LIST_EXPERIMENT = '14145'
const DETAIL_EXPERIMENT = '14146'

/** Whether an industry opens its new page. Until the experiment says so, it is the old one. */
export function useIndustryLinks() {
  const isSettled = hasNewIndustryPage()
  const isDetailGray = ref(isSettled)

  useLoadUntilAnswered(async () => {
    const asked = isSettled ? [LIST_EXPERIMENT] : [LIST_EXPERIMENT, DETAIL_EXPERIMENT]
    const results = await getAbtExpResults(asked)
    isDetailGray.value = isSettled || results[DETAIL_EXPERIMENT]
    return true
  })

  return { isDetailGray }
}
