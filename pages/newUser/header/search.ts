// What the visitors' search bar suggests, and where it leads.
import { computed, onMounted, reactive, ref } from 'vue'
import { SEARCH_PAGE } from '@/components/search/hot-words'
import { useSuggestions } from '@/components/search/suggestions'
import { isGray, isInGrayGroup } from '@/vrn-api/app/gray-release'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { toQueryValue } from '@/vrn-api/utils/query'
import { HOT_WORDS, readHotWords } from '@/vrn-services/model/toufang/hot-words'
import { getDPList } from '@/vrn-services/model/toufang/traffic'
import { isSuccess } from '@/vrn-services/request/service-furecom'

const OLDER_PAGE = '/mb/v4/fundlist/search.shtml'
const QUERY = '?nav=fund_search&stat_data=FMvrnW035050002'

/** As operators name the app, and this search bar. */
const APP = '1'
const HOME = '1'

/** Loads what a `search-entry` is handed: `<search-entry v-bind="search" />`. */
export function useVisitorsSearch() {
  const defaultLink = ref(OLDER_PAGE + QUERY)

  const { words, defaultStr } = useSuggestions(async () => {
    const { page: pageId, position } = HOT_WORDS
    const { ret, dp_map } = await getDPList({ pageId, positionIds: [position] })
    if (!isSuccess(ret)) return
    return readHotWords(dp_map?.[position], HOME, { platform: APP, keepsOrder: true })
  })

  // Nothing waits for it: the bar looks the same with either page.
  async function choosePage() {
    if (isInGrayGroup() || (await isGray('70'))) defaultLink.value = SEARCH_PAGE + QUERY
  }
  onMounted(() => void choosePage().catch(appErrorHandler))

  return reactive({
    defaultStr,
    defaultLink,
    hotWords: computed(() =>
      words.value.map(({ sHotWord }) => ({
        sHotWord,
        link: `${defaultLink.value}&defaultTxt=${toQueryValue(sHotWord)}`,
      })),
    ),
  })
}
