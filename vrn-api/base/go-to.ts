import { touristLogin } from '../app/login'
import { shouldSkipLogin } from '../common/pages'
import { navigate, type NavigateOptions } from './url'

let mayGo: (options: NavigateOptions) => boolean = () => true

/** Lets a page refuse where its links lead. */
export const SetGoToBefore = (guard: typeof mayGo) => {
  mayGo = guard
}

/** Follows a link. On the visitors' home page it leads to the login. */
export function goTo(options: NavigateOptions = {}, replace = false) {
  const type = replace ? 'replace' : options.type || 'push'
  const target = { ...options, type, path: options.path?.trim() ?? '' }
  const isAllowed = mayGo(target)
  if (shouldSkipLogin()) touristLogin()
  else if (isAllowed) navigate(target)
}

export const back = (delta = 1) => goTo({ type: 'back', delta })
export const jumpToMini = (options: NavigateOptions) => goTo({ ...options, type: 'jumpToMini' })
export const jumpToOtherMini = (options: NavigateOptions) =>
  goTo({ ...options, type: 'app.openMiniApp' })
