/*
 * Tells callers through two refs whether industries open their new list and page, starting from
 * what is known at setup and following two experiments once they answer.
 */
import { ref } from 'vue'
import { getAbtExpResults } from '@/vrn-api/app/reports/ab-tests'
import { useLoadUntilAnswered } from '@/vrn-services/model/load-until-answered'
import { hasNewIndustryPage } from '@/vrn-services/model/market/links'

const LIST_EXPERIMENT = '14145'
const DETAIL_EXPERIMENT = '14146'

/** Whether industries have their new list, and their new page. Until experiments say so, the old. */
export function useIndustryLinks() {
  const isSettled = hasNewIndustryPage()
  const isListGray = ref(false)
  const isDetailGray = ref(isSettled)

  useLoadUntilAnswered(async () => {
    const asked = isSettled ? [LIST_EXPERIMENT] : [LIST_EXPERIMENT, DETAIL_EXPERIMENT]
    const results = await getAbtExpResults(asked)
    isListGray.value = results[LIST_EXPERIMENT]
    // A settled page isn't asked about, so its missing answer must not switch the ref back.
    isDetailGray.value = isSettled || results[DETAIL_EXPERIMENT]
    return true
  })

  return { isListGray, isDetailGray }
}
