import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { goTo } from '@/vrn-api/base/go-to'
import { HOT_WORDS, readHotWords } from '@/vrn-services/model/toufang/hot-words'
import { getDpMessage } from '@/vrn-services/model/toufang/unifiedDpMessage'

const SEARCH_PAGE =
  '/h5/v6/pages/entry/search/index?app_navigationBarStyle=hidden&backgroundColor=ffededed&nav=float_search&stat_data=FMvrnW035050002&sceneType=16'

/** How reports name the search box. */
export const SEARCH_POSITION = '1000000001010056'

export interface SearchWord {
  sHotWord: string
  link?: string
}

/** Never rejects. */
export async function fetchSearchHotWords(): Promise<SearchWord[]> {
  const answer = await getDpMessage({ dp_page: HOT_WORDS.page })
  return readHotWords(answer.dp_map?.[HOT_WORDS.position], '1').map(({ sHotWord }) => ({
    sHotWord,
    link: `${SEARCH_PAGE}&defaultTxt=${sHotWord}`,
  }))
}

/** Opens the search page: with a word in its field, or, with `isSought`, with that word's results. */
export function openSearch(word?: SearchWord, isSought = false) {
  clickQvs('index.top_search', { sub_type2: SEARCH_POSITION, ...(word && { v1: word.sHotWord }) })
  const link = word?.link ?? SEARCH_PAGE
  goTo({ path: word && isSought ? `${link}&w=${word.sHotWord}` : link })
}
