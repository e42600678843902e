/*
 * Fills the shortcut grid for the user type in the page store. loadEntries asks for the list and
 * the hidden codes at the same time and makes at most GRID_SIZE entries of them;
 * handleIndexNavInfo then decides whether they may replace what the store holds.
 */
import { createLoad } from '@/vrn-api/utils/loads'
import { useIndexPageStore } from '../stores/page'
import { DEFAULT_SHORTCUTS } from './defaults'
import { formatShortcutList } from './entries'
import { fetchShortcutList, getAppReviewHiddenCodes, GRID_SIZE } from './requests'

async function loadEntries(userType: string) {
  const [list, hidden] = await Promise.all([fetchShortcutList(userType), getAppReviewHiddenCodes()])
  // Only a missing list brings the defaults; an empty one stays empty and is turned down later.
  const { items, planId } = list ?? { items: DEFAULT_SHORTCUTS, planId: '' }
  // Hiding comes before cutting, so later entries move up: twelve with two hidden still fill ten
  // cells.
  const entries = formatShortcutList(items, userType === '1', planId)
    .filter(({ code }) => !hidden.includes(code))
    .slice(0, GRID_SIZE)
  return { userType, entries, isDefault: !list }
}

export function useShortcuts() {
  const page = useIndexPageStore()
  const { load } = createLoad(loadEntries, ({ isDefault }) => !isDefault)

  /** Loads those of the stored user type. A grid that has entries is never emptied. */
  async function handleIndexNavInfo() {
    const answer = await load(page.indexUserType)
    // The user type can change during the load; entries made for the former one are dropped.
    if (!answer?.entries.length || answer.userType !== page.indexUserType) return
    if (answer.isDefault && page.entryListIndex.length) return
    page.entryListIndex = answer.entries
  }
  return { handleIndexNavInfo }
}
