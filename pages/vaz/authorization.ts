import sm3 from 'sm3'
import { requireLogin } from '@/vrn-api/app/request/login-gate'
import { currentAccount } from '@/vrn-api/common/account'
import { TOOL_PARTNERS } from '@/vrn-api/constants/settings'
import { isRecent } from '@/vrn-api/utils/timing'
import type { ToolItem } from '@/vrn-services/model/toolbox/records'
import { thirdAuthorize } from './requests'

type Authorization = Record<'OChannel' | 'token' | 'unique', string>

interface Known {
  params: Authorization
  givenAt: number
  lifetime: number
}

export function createAuthorization() {
  /** By account and the partner's app id. Nothing of it is stored or logged. */
  const known = new Map<string, Known>()

  /** What lets a partner's mini program know the user. Empty where it wants none, or none is given. */
  return async function authorize(tool: ToolItem): Promise<Partial<Authorization>> {
    const { tool_app_id: appId, third_bind_flag } = tool
    if (!appId || third_bind_flag !== 1) return {}
    // After a show the host may still be telling who is there.
    await requireLogin()
    const key = `${currentAccount.value} ${appId}`
    const kept = known.get(key)
    if (kept && isRecent(kept.givenAt, kept.lifetime)) return kept.params

    known.delete(key)
    const { authorize_token: token, expire_time } = (await thirdAuthorize(appId)) ?? {}
    if (!token) return {}
    const unique = sm3(`${token}-${TOOL_PARTNERS.applicationId}`)
    const params = { OChannel: TOOL_PARTNERS.channel, token, unique }
    known.set(key, { params, givenAt: Date.now(), lifetime: Number(expire_time) })
    return params
  }
}
