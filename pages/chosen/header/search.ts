import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { goTo } from '@/vrn-api/base/go-to'
import { toQueryValue } from '@/vrn-api/utils/query'
import { SEARCH_PAGE } from '@/vrn-services/model/toufang/watchlist-placements'

/** How reports name the search box. */
export const SEARCH_POSITION = '1000000001010056'

export interface SearchWord {
  sHotWord: string
  link?: string
}

/** Opens the search page: with a word in its field, or, with `isSought`, with that word's results. */
export function openSearch(word?: SearchWord, isSought = false) {
  clickQvs('index.top_search', { sub_type2: SEARCH_POSITION, ...(word && { v1: word.sHotWord }) })
  const link = word?.link || SEARCH_PAGE
  goTo({ path: word && isSought ? `${link}&w=${toQueryValue(word.sHotWord)}` : link })
}
