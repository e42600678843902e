import { getOrigin } from '../../common/environment'
import { getCookie, getLoginInfo } from '../../common/login-info'
import { AI_ASSISTANT_HOSTS } from '../../constants/settings'
import { hashSessionKey } from '../../utils/digest'
import { getHostMap } from '../host-map'

/** Session key and account leave for our own hosts only, and never unencrypted. */
export function mayGetLoginData(address: string): boolean {
  if (address.startsWith(`${getOrigin()}/`)) return true
  const host = /^https:\/\/([^/?#]+)/i.exec(address)?.[1].toLowerCase() ?? ''
  const { isVrnNgHost = false, isCdn = false } = getHostMap()[host] ?? {}
  return AI_ASSISTANT_HOSTS.includes(host) || (isVrnNgHost && !isCdn)
}

/** Shows servers that a call comes from the page that the user is logged in on. */
export function getToken(): string {
  const key = getCookie('vrskey')
  return key && String(hashSessionKey(key))
}

/** The login record as a cookie header. */
export const getCookiesAsStr = () =>
  Object.entries(getLoginInfo())
    .map(([name, value]) => `${name}=${value};`)
    .join(' ')
