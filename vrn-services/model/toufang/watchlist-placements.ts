import { HOT_WORDS, readHotWords } from './hot-words'
import { getDpMessage } from './unifiedDpMessage'

const SEARCH_PAGE =
  '/h5/v6/pages/entry/search/index?app_navigationBarStyle=hidden&backgroundColor=ffededed&nav=float_search&stat_data=FMvrnW035050002&sceneType=16'

/** For the watchlist's search box; none when the service fails. */
export async function fetchSearchHotWords() {
  const { dp_map } = await getDpMessage({ dp_page: HOT_WORDS.page })
  return readHotWords(dp_map?.[HOT_WORDS.position], '1').map((word) => ({
    ...word,
    link: `${SEARCH_PAGE}&defaultTxt=${word.sHotWord}`,
  }))
}
