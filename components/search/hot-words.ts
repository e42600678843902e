/*
 * Feeds a search bar with hot words and the links behind them. `useSuggestions` decides when to
 * load and when the default text appears; the loader given to it here fetches the placement, keeps
 * the answer in session storage and picks the words for the given page. Links are computed from
 * the words, so they follow once an answer arrives.
 */
import { computed, reactive } from 'vue'
import { sessionStorageAlias } from '@/vrn-api/common/session-storage'
import { toQueryValue } from '@/vrn-api/utils/query'
import { SEARCH_DP_CACHE_KEY, SearchScene } from '@/vrn-services/model/search-constants'
import { HOT_WORDS, readHotWords } from '@/vrn-services/model/toufang/hot-words'
import { getDpMessage } from '@/vrn-services/model/toufang/unifiedDpMessage'
import { isSuccess } from '@/vrn-services/request/service-furecom'
import { useSuggestions } from './suggestions'

export const SEARCH_PAGE = '/h5/v6/pages/entry/search/index'
const SOURCE = 'stat_data=FMvrnW035050002'
const FULL_SCREEN = 'app_navigationBarStyle=fullscreen&backgroundColor=ffededed'

/** How the search page knows the page of a search bar: home, advanced and steady products. */
const SCENES = {
  1: SearchScene.IndexPage,
  2: SearchScene.AdvancedPage,
  3: SearchScene.SteadyPage,
}

/** Loads what a `search-entry` is handed: `<search-entry v-bind="search" />`. */
export function useHotWords(nav: string, from: `${keyof typeof SCENES}`) {
  const scene = `sceneType=${SCENES[from]}`
  // Ends in an open `defaultTxt=`, so the encoded word has to be appended directly and nothing may
  // be added after it.
  const wordLink = `${SEARCH_PAGE}?nav=${nav}&${scene}&${FULL_SCREEN}&${SOURCE}&defaultTxt=`

  const { words, defaultStr } = useSuggestions(async () => {
    const answer = await getDpMessage({ dp_page: HOT_WORDS.page })
    // Returning nothing marks the attempt as failed, and the cached answer stays as it was.
    if (!isSuccess(answer.ret)) return
    sessionStorageAlias.setItem(SEARCH_DP_CACHE_KEY, answer)
    return readHotWords(answer.dp_map?.[HOT_WORDS.position], from)
  })

  // `reactive` unwraps the refs, so binding the object hands over plain values that stay current.
  return reactive({
    defaultStr,
    defaultLink: `${SEARCH_PAGE}?nav=${nav}&${SOURCE}&${scene}`,
    hotWords: computed(() =>
      words.value.map(({ sHotWord }) => ({
        sHotWord,
        link: wordLink + toQueryValue(sHotWord),
      })),
    ),
  })
}
