import { useIndexPageStore } from '../stores/page'
import { DEFAULT_SHORTCUTS } from './defaults'
import { formatShortcutList } from './entries'
import { fetchShortcutList, getAppReviewHiddenCodes, GRID_SIZE } from './requests'

/** Loads the shortcuts of the stored user type. A grid that has entries is never emptied. */
export async function handleIndexNavInfo() {
  const page = useIndexPageStore()
  const userType = page.indexUserType
  const [list, hidden] = await Promise.all([fetchShortcutList(userType), getAppReviewHiddenCodes()])
  if (userType !== page.indexUserType) return
  if (!list && page.entryListIndex.length) return
  const { items, planId } = list ?? { items: DEFAULT_SHORTCUTS, planId: '' }
  const entries = formatShortcutList(items, userType === '1', planId)
    .filter(({ code }) => !hidden.includes(code))
    .slice(0, GRID_SIZE)
  if (entries.length) page.entryListIndex = entries
}
