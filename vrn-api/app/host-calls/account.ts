import { getInitParams } from '../../common/environment'
import { parseJSON } from '../../utils/json'
import { wardel } from '../wardel'
import { askHost } from './ask'

export interface UserInfo {
  account_type?: number | string
  nick_name?: string
  /** Hosts name the picture in three ways. */
  head_url?: string
  img_url?: string
  imag_url?: string
}

export const getUserInfo = () => askHost<UserInfo>('getUserInfo')

async function askAccountType(): Promise<unknown> {
  const { data } = await getUserInfo()
  const accountType = parseJSON(data)?.account_type
  wardel.reportEvent({ name: 'userInfo', ext1: JSON.stringify({ account_type: accountType }) })
  return accountType
}

/** False for accounts of type 2. */
export async function checkAccountType(): Promise<boolean> {
  const known = getInitParams().vrn_user_info?.account_type
  return String(known ?? (await askAccountType())) !== '2'
}
