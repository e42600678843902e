import { success, type HostModulePart } from '../module'
import type { HostStore } from '../../storage'

const LOGIN_INFO = 'vrn_login_info'

/** Nobody types a password here: whoever asks for a login has one, with a new session key. */
export const login: HostModulePart = ({ store }) => {
  if (store.get(LOGIN_INFO) === undefined) logIn(store)
  const answer = () => {
    logIn(store)
    return success()
  }
  return { async: { login: answer, halfScreenLogin: answer } }
}

function logIn(store: HostStore) {
  const info = {
    vrappid: 'vr0000sample',
    vrskey: `sample-${Date.now().toString(36)}-${Math.random().toString(36).slice(2)}`,
    vruin: '100200300@pay.yaxle.example.com',
    c_route: '1',
    user_id: '100200300',
    scope: 'snsapi_base',
  }
  store.set(LOGIN_INFO, JSON.stringify(info))
}
