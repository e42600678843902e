// What the page was opened with, and the tab that was open last.
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { getOpeningParam } from '@/vrn-api/common/page-life'
import { decodeOrKeep } from '@/vrn-api/utils/query'
import { isTab, type Tab } from '@/vrn-services/model/watchlist/tabs'
import { useTabStore } from '../stores/tab'

const LAST_TAB_KEY = 'CHOSEN_TAB'

/** Links of notices are encoded twice on their way. */
const getStartUrlParam = (name: string) => decodeOrKeep(decodeOrKeep(getOpeningParam(name)))

/** The rows that a notice points out, each by its fund code and spid. */
export const getNoticeRows = () =>
  getStartUrlParam('notice_fund')
    .split('|')
    .map((pair) => pair.split('_'))
    .filter(([a, b]) => a && b)

/** Shows a tab, now and at the next visit. */
export function openTab(tab: Tab) {
  useTabStore().setCurrentTab(tab)
  localStorageAlias.setItem(LAST_TAB_KEY, tab)
}

export function openStartTab() {
  const word = getStartUrlParam('tab') || getStartUrlParam('isChosenTab')
  const named = word === 'stock' ? 'index' : word
  if (named || getStartUrlParam('notice_fund')) return openTab(isTab(named) ? named : 'chosen')
  const last = localStorageAlias.getItem(LAST_TAB_KEY)
  if (isTab(last)) useTabStore().setCurrentTab(last)
}
