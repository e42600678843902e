import { toVruin, USER_IDS, type User } from '../../../circumstances'
import type { HostStore } from '../../storage'
import { success, type HostModulePart } from '../module'

const LOGIN_INFO = 'vrn_login_info'

/**
 * Nobody types a password here: a user who is asked for a login has one, with a new session key.
 * A visitor declines.
 */
export const login: HostModulePart = ({ circumstances, store, tellApp }) => {
  function answer() {
    tellApp('login')
    const { user } = circumstances()
    if (user === 'visitor') return { retcode: -1, retmsg: 'cancelled' }
    logIn(store, USER_IDS[user])
    return success()
  }
  return { async: { login: answer, halfScreenLogin: answer } }
}

/** Makes the login record that of this user. Whatever else is stored stays. */
export function handOverTo(user: User, store: HostStore) {
  if (user === 'visitor') return store.remove(LOGIN_INFO)
  const record = String(store.get(LOGIN_INFO))
  if (!record.includes(toVruin(USER_IDS[user]))) logIn(store, USER_IDS[user])
}

function logIn(store: HostStore, id: string) {
  const info = {
    vrappid: 'vr0000sample',
    vrskey: `sample-${Date.now().toString(36)}-${Math.random().toString(36).slice(2)}`,
    vruin: toVruin(id),
    c_route: '1',
    user_id: id,
    scope: 'snsapi_base',
  }
  store.set(LOGIN_INFO, JSON.stringify(info))
}
