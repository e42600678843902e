/*
 * Derives the lookups between this screen's tab keys and the watchlist page's tabs from TABS, so
 * that TAB_KEYS alone sets the order.
 */
import { TAB_KEYS, TABS, type Tab, type TabFacts } from '../watchlist/tabs'

export type TabKey = TabFacts['isChosenTab']

/** The watchlist page's name of each tab. */
export const TAB_OF = Object.fromEntries(
  TAB_KEYS.map((tab) => [TABS[tab].isChosenTab, tab]),
) as Record<TabKey, Tab>

export const factsOf = (key: TabKey) => TABS[TAB_OF[key]]

const SHARE_NAMES = { CHOSEN: '基金', STOCK: '指数', HOLD: '持仓基金' }

export const CHOSE_TAB_LIST = TAB_KEYS.map((tab, place) => {
  // The third tab, for example, gets sort 3 but tabGrayIndex 2.
  const { isChosenTab: key, name } = TABS[tab]
  const tabIndex = key === 'HOLD' ? 1 : 0
  return { key, sort: place + 1, name, tabIndex, tabGrayIndex: place, shareName: SHARE_NAMES[key] }
})

/** In any letter case. */
export const toTabKey = (word: unknown) =>
  CHOSE_TAB_LIST.find(({ key }) => key === String(word).toUpperCase())?.key

/**
 * Calls create once for each key, so tabs don't share an object that create makes afresh.
 */
export const perTab = <T>(create: (key: TabKey) => T) =>
  Object.fromEntries(CHOSE_TAB_LIST.map(({ key }) => [key, create(key)])) as Record<TabKey, T>
