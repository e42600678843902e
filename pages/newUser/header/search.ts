// What the visitors' search bar suggests, and where it leads.
import { onMounted, shallowReactive } from 'vue'
import { DEFAULT_SEARCH_TEXT, SEARCH_PAGE } from '@/components/search/hot-words'
import { isGray, isInGrayGroup } from '@/vrn-api/app/gray-release'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { HOT_WORDS, readHotWords } from '@/vrn-services/model/toufang/hot-words'
import { getDPList } from '@/vrn-services/model/toufang/traffic'

const OLDER_PAGE = '/mb/v4/fundlist/search.shtml'
const QUERY = '?nav=fund_search&stat_data=FMvrnW035050002'

/** As operators name the app, and this search bar. */
const APP = '1'
const HOME = '1'

const opensNewPage = async () => isInGrayGroup() || (await isGray('70'))

/** Loads what a `search-entry` is handed: `<search-entry v-bind="search" />`. */
export function useVisitorsSearch() {
  const search = shallowReactive({
    hotWords: [] as { sHotWord: string; link: string }[],
    defaultLink: '',
    /** Empty at first: it would show for a moment only. */
    defaultStr: '',
  })

  async function load() {
    search.defaultLink = ((await opensNewPage()) ? SEARCH_PAGE : OLDER_PAGE) + QUERY
    const { page: pageId, position } = HOT_WORDS
    const { dp_map } = await getDPList({ pageId, positionIds: [position] })
    search.defaultStr = DEFAULT_SEARCH_TEXT
    const rules = { platform: APP, keepsOrder: true }
    search.hotWords = readHotWords(dp_map?.[position], HOME, rules).map(({ sHotWord }) => ({
      sHotWord,
      link: `${search.defaultLink}&defaultTxt=${sHotWord}`,
    }))
  }

  onMounted(() => void load().catch(appErrorHandler))
  return search
}
