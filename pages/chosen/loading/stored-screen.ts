// What the next visit shows before any answer.
import { currentAccount, isOwnAccount } from '@/vrn-api/common/account'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { asRecord, isPlainObject, plainFields, toRecords } from '@/vrn-api/utils/records'
import type { ListPage } from '@/vrn-services/model/watchlist/list-page'
import { TABS, type Tab } from '@/vrn-services/model/watchlist/tabs'
import type { SearchWord } from '../header/search'
import { useListStore } from '../stores/lists'

const HEADER_KEY = 'ChosenTab'

/** The same for everybody. */
export function readStoredHeader() {
  const { stock, hotwords } = asRecord(localStorageAlias.getItem(HEADER_KEY))
  const words = toRecords<SearchWord>(hotwords).map((word) => plainFields(word))
  return { stock, hotwords: words.filter((word) => word.sHotWord) }
}

export const storeHeader = (stock: unknown, hotwords: SearchWord[]) =>
  localStorageAlias.setItemAsync(HEADER_KEY, { stock, hotwords })

const storePage = (tab: Tab, page: ListPage) =>
  localStorageAlias.setItemAsync(TABS[tab].storageKey, { ...page, vruin: currentAccount.value })

/** Keeps what a tab shows now, unless it is sorted or filtered. */
export function keepScreen(tab: Tab) {
  const page = useListStore(tab).getFirstPage()
  if (page) storePage(tab, page)
}

const isPlain = (value: unknown) => typeof value !== 'object' || value === null
const arePlain = (record: unknown) => isPlainObject(record) && Object.values(record).every(isPlain)

function isRow(row: unknown) {
  const { shortTags, longTags, ...fields } = asRecord(row)
  return (
    arePlain(fields) &&
    [shortTags, longTags].every((tags) => Array.isArray(tags) && tags.every(arePlain))
  )
}

/** A page that names no account is this one's from now on, and another one's is gone. */
export function takeStoredPage(tab: Tab): ListPage | undefined {
  const key = TABS[tab].storageKey
  const { vruin, ...page } = asRecord(localStorageAlias.getItem(key))
  const { list, ...facts } = page
  if (!(arePlain(facts) && Array.isArray(list) && list.every(isRow))) return
  if (!isOwnAccount(vruin)) return void localStorageAlias.removeItem(key)
  if (!vruin) storePage(tab, page as ListPage)
  // An empty list may have been filled elsewhere since.
  return list.length ? (page as ListPage) : undefined
}
