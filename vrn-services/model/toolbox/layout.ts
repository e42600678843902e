// Keeps the tab bar and the list in step. Where the cards stand is measured, and stored so that a tab
// leads to its card from the first moment of the next start.
import { throttle } from '@/vrn-api/utils/timing'
import { KEYS } from './names'
import type { ToolboxStorage, ToolboxStore } from './records'

/** What the screen does on request. */
export interface ToolboxScreen {
  /** The top of the list in the window. */
  measureList(): Promise<number>
  /** Each card answers with `onCardMeasured`. */
  measureCards(): void
  /** At once, or within so many ms. */
  scrollTo(offset: number, duration?: number): void
}

export interface LayoutOptions {
  storage: ToolboxStorage
  screen(): ToolboxScreen | undefined
  isIos: boolean
  windowHeight: number
  /** Has a list that rests at about this offset tell where exactly it is. */
  refreshOffset(offset: number): void
  onError(error: unknown): void
}

interface Frame {
  top: number
  height: number
}

/** A burst of layouts costs one measurement. */
export const MEASURE_DELAY = 300
/** The list tells of its offset no more often. */
export const SCROLL_INTERVAL = 50
const TAB_SCROLL_TIME = 500
/** Just above a card the tab stays as it is. */
const GAP = 20

const debounce = (action: () => void, wait: number) => throttle(action, wait, 2, true)

/** The card at a height `y` of the unscrolled window; none where the tab is to stay. */
function findIndex(y: number, cardTops: number[], maxScrollTop: number) {
  const last = cardTops.length - 1
  if (last < 1) return undefined
  if (y <= cardTops[1]) return 0
  if (maxScrollTop > 0 && y >= maxScrollTop) return last
  const index = cardTops.findIndex((top, n) => n > 0 && top < y && y < cardTops[n + 1] - GAP)
  return index < 0 ? undefined : index
}

export function createLayout(store: ToolboxStore, options: LayoutOptions) {
  const { isIos, screen, storage } = options
  /** In the window, while the list is at its top. */
  let cardTops: number[] = []
  let listTop = 0
  let listViewHeight = 0
  /** Within the list's content. */
  let tabTop = 0
  let contentBottom = 0
  let tabBarHeight = 0
  let lastScrollY = 0
  let tabScrollLock = false
  /** Where the last tab tap leads, until the list moves away from there. */
  let tapped: { index: number; offset: number } | undefined
  let pageVisible = true
  let hasMissedCards = false
  /** Window tops by card, which were measured in a scrolled list and wait for its offset. */
  const scrolledTops = new Map<number, number>()
  let offsetAtMeasure = 0

  const readNumber = (key: string) => Number(storage.getItem(key)) || 0
  const maxScrollTop = () => contentBottom - listViewHeight
  const measureCards = () => screen()?.measureCards()
  const unlockTabs = debounce(() => (tabScrollLock = false), TAB_SCROLL_TIME)
  /** On iOS rows are laid out too small in between. */
  const latest = (old: number, now: number) => (isIos ? Math.max(old, now) : now)

  const measureList = debounce(() => {
    screen()
      ?.measureList()
      .then((top) => (listTop = top))
      .catch(options.onError)
  }, MEASURE_DELAY)

  function setCardCount(count: number) {
    cardTops = Array.from({ length: count }, (_, index) => cardTops[index] ?? 0)
  }

  function keepCardTop(index: number, top: number) {
    if (index >= cardTops.length) setCardCount(index + 1)
    cardTops[index] = top
    storage.setItem(KEYS.cardTop(index), Math.round(top * 100) / 100)
  }

  const addOffset = debounce(() => {
    const tops = [...scrolledTops]
    scrolledTops.clear()
    // A moving list must not be stopped, and nobody knows where it was when its cards were measured.
    if (tabScrollLock || lastScrollY !== offsetAtMeasure) return measureCards()
    options.refreshOffset(lastScrollY)
    setTimeout(() => {
      for (const [index, top] of tops) keepCardTop(index, top + lastScrollY)
    }, SCROLL_INTERVAL)
  }, SCROLL_INTERVAL)

  function fade(offset: number) {
    const ratio = offset / tabTop
    // Nothing is laid out yet, and nothing has moved.
    if (Number.isNaN(ratio)) return
    const speed = store.latestUseMiniProgramList.length ? 6 : 3
    const limit = (factor: number) => Math.min(Math.max(factor, 0), 1)
    store.titleColorFactor = limit(1.2 * ratio)
    store.tabColorFactor = limit((ratio - 1) * speed)
  }

  function followWithTabs(offset: number, before: number) {
    // The last step of a tap's scroll comes after the lock, and ends right on the border of two cards.
    const distance = (from: number) => Math.abs(from - (tapped?.offset ?? NaN))
    if (tabScrollLock) return
    if (distance(offset) > Math.max(distance(before), 1)) tapped = undefined
    const index =
      distance(offset) <= 1
        ? tapped?.index
        : findIndex(offset + listTop + tabBarHeight, cardTops, maxScrollTop())
    store.chosenIndex = index ?? store.chosenIndex
  }

  return {
    /** Takes the figures of the last start, which showed so many cards. */
    restore(count: number) {
      listViewHeight = readNumber(KEYS.listHeight)
      contentBottom = readNumber(KEYS.contentBottom)
      cardTops = Array.from({ length: count }, (_, index) => readNumber(KEYS.cardTop(index)))
    },

    setCardCount,

    /** For when the tab bar really moves up: on iOS its next layout wouldn't be believed. */
    forgetTabTop() {
      tabTop = 0
    },

    setVisible(isVisible: boolean) {
      pageVisible = isVisible
      // The recent tools come while the page is hidden, and push the cards down.
      if (isVisible && hasMissedCards) measureCards()
      hasMissedCards = false
    },

    scrollToCard(index: number) {
      const wanted = index ? (cardTops[index] ?? 0) - listTop - tabBarHeight : 0
      const end = maxScrollTop() > 0 ? maxScrollTop() : Infinity
      tapped = { index, offset: Math.max(Math.min(wanted, end), 0) }
      store.chosenIndex = index
      tabScrollLock = true
      screen()?.scrollTo(tapped.offset, TAB_SCROLL_TIME)
      unlockTabs()
    },

    follow(offset: number) {
      fade(offset)
      if (offset === 0) measureCards()
      followWithTabs(offset, lastScrollY)
      lastScrollY = offset
    },

    listeners: {
      onListViewLayout({ height }: Frame) {
        if (!isIos || height <= options.windowHeight)
          listViewHeight = latest(listViewHeight, height)
        if (listViewHeight > 0) storage.setItem(KEYS.listHeight, listViewHeight)
        measureList()
      },

      onTabLayout({ top, height }: Frame) {
        tabTop = latest(tabTop, top)
        tabBarHeight = latest(tabBarHeight, height)
      },

      onDiscussViewLayout({ top, height }: Frame) {
        contentBottom = top + height
        if (contentBottom > 0) storage.setItem(KEYS.contentBottom, contentBottom)
      },

      onCardMeasured(index: number, top: number) {
        if (!pageVisible) hasMissedCards = true
        else if (lastScrollY <= 0) keepCardTop(index, top)
        else {
          if (!scrolledTops.size) offsetAtMeasure = lastScrollY
          scrolledTops.set(index, top)
          addOffset()
        }
      },
    },
  }
}
