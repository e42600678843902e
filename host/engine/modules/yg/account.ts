import type { User } from '../../../circumstances'
import { PEOPLE } from '../../../server/services/community/people'
import { success, type HostModulePart } from '../module'

/** The new user has chosen neither a name nor a picture. */
const PROFILES: Partial<Record<User, object>> = {
  existing: { nick_name: '林间小鹿', head_url: PEOPLE.walker.image },
  second: { nick_name: '周末看盘', head_url: PEOPLE.cat.image },
}

/** An ordinary account. */
export const account: HostModulePart = ({ circumstances }) => ({
  async: { getUserInfo: () => success({ account_type: 1, ...PROFILES[circumstances().user] }) },
})
