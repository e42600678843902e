import { continueVisit, type UserPath } from '@/vrn-api/app/reports/user-path'
import { USER_PATH_KEY } from '@/vrn-api/constants/storage-keys'
import { onceALife } from './page'
import { hostAsyncStore } from './storage'

const isWhole = ({ key, path }: Partial<UserPath> = {}) =>
  Boolean(key && Array.isArray(path) && path[path.length - 1]?.index)

async function addStep(): Promise<UserPath> {
  const stored = await hostAsyncStore.getItem(USER_PATH_KEY).catch(() => null)
  const visit = continueVisit(isWhole(stored?.v) ? stored.v : undefined)
  hostAsyncStore.setItem(USER_PATH_KEY, { v: visit, t: Date.now() })
  return visit
}

/** The person's way through the app. Each start of this page adds one step to it. */
export const getVisit = onceALife(addStep)
