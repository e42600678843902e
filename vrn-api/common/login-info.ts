import { LOGIN_INFO_KEY } from '../constants/storage-keys'
import { sessionStorageAlias } from './session-storage'

/** The page's copy of the host's login record. */
export interface LoginInfo {
  vrappid: string
  /** The session key. Never log it. */
  vrskey: string
  /** The account id with the suffix of its payment service. */
  vruin: string
  c_route: string
  user_id: string
  scope: string
  /** Where and when the record was read. */
  page_url?: string
  time: number
}

export const getLoginInfo = (): Partial<LoginInfo> =>
  sessionStorageAlias.getItem(LOGIN_INFO_KEY) || {}

export function isLogin(): boolean {
  const { vrskey, vruin } = getLoginInfo()
  return Boolean(vrskey && vruin)
}

/** One field of the login record, the empty text without a login. */
export const getCookie = (name: string): string =>
  (getLoginInfo() as Record<string, string>)[name] || ''
