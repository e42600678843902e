import { getCurrentApp } from '../../common/current-app'
import { getInitParams } from '../../common/environment'
import { getCookie } from '../../common/login-info'
import { sessionStorageAlias } from '../../common/session-storage'
import { USER_PATH_KEY } from '../../constants/storage-keys'
import { md5Hex } from '../../utils/digest'

/** One page view. */
interface Step {
  index: number
  time: number
  /** How long the page before was on, in ms. */
  stayTime?: number
}

/** A person's way through the app, which all reports of one visit name by its key. */
export interface UserPath {
  key: string
  path: Step[]
}

const FIRST = 10001
const MOST_STEPS = 50

const randomDigits = () => String(Math.random()).slice(2)

function createKey() {
  const [account] = getCookie('vruin').split('@')
  return md5Hex((account || randomDigits()) + Date.now() + randomDigits())
}

const begin = (key: string): UserPath => ({ key, path: [{ index: FIRST, time: Date.now() }] })

export const lastStepOf = ({ path }: UserPath) => path[path.length - 1]

/** A full path keeps its first steps, and its last one moves on. */
function extend(userPath: UserPath): UserPath {
  const { index, time } = lastStepOf(userPath)
  const now = Date.now()
  const step = { index: index + 1, time: now, stayTime: now - time }
  return { ...userPath, path: [...userPath.path.slice(0, MOST_STEPS - 1), step] }
}

/** The next page view of a visit that is known, or the first one of a new visit. */
export const continueVisit = (known?: UserPath) => (known ? extend(known) : begin(createKey()))

export const findUserPath = (): UserPath | undefined =>
  sessionStorageAlias.getItem(USER_PATH_KEY) || undefined

/** The host hands over the key of a visit that began on another page. */
function addStep(): UserPath {
  const { vrnsessionkey } = getInitParams()
  const known = findUserPath() ?? (vrnsessionkey ? begin(vrnsessionkey) : undefined)
  const userPath = continueVisit(known)
  sessionStorageAlias.setItem(USER_PATH_KEY, userPath)
  return userPath
}

export const getBIUserPathSession = () => findUserPath() ?? addStep()

let nextClick = FIRST

/**
 * Clicks are counted from one page view to the next. Page code finds the visit on its page component.
 * Answers the index of the new view.
 */
export function startPageView(): number {
  nextClick = FIRST
  const userPath = addStep()
  const [page = {}] = getCurrentApp().getCurrentPages?.() ?? []
  Object.assign(page, { BIUserPathReportSession: userPath, accountInfo: {} })
  return lastStepOf(userPath).index
}

/** The place in the visit that the next click will have: page view and click, "10002.10001". */
export const getQvsClickItemIdx = () => `${lastStepOf(getBIUserPathSession()).index}.${nextClick}`

export function takeClickIndex() {
  const index = getQvsClickItemIdx()
  nextClick++
  return index
}
