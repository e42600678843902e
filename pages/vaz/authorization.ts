import sm3 from 'sm3'
import { onAnotherAccount } from '@/vrn-api/common/account'
import { TOOL_PARTNERS } from '@/vrn-api/constants/settings'
import type { ToolItem } from '@/vrn-services/model/toolbox/records'
import { thirdAuthorize } from './requests'

type Authorization = Record<'OChannel' | 'token' | 'unique', string>

/** By the partner's app id. Nothing of it is stored or logged. */
const thirdAuthorizeCache = new Map<string, { params: Authorization; expireTime: number }>()

onAnotherAccount(() => thirdAuthorizeCache.clear())

/** What lets a partner's mini program know the user. Empty where it wants none, or none is given. */
export async function authorize(tool: ToolItem): Promise<Partial<Authorization>> {
  const { tool_app_id: appId, third_bind_flag } = tool
  if (!appId || third_bind_flag !== 1) return {}
  const kept = thirdAuthorizeCache.get(appId)
  if (kept && kept.expireTime > Date.now()) return kept.params

  thirdAuthorizeCache.delete(appId)
  const { authorize_token: token, expire_time } = (await thirdAuthorize(appId)) ?? {}
  if (!token) return {}
  const unique = sm3(`${token}-${TOOL_PARTNERS.applicationId}`)
  const params = { OChannel: TOOL_PARTNERS.channel, token, unique }
  thirdAuthorizeCache.set(appId, { params, expireTime: Date.now() + Number(expire_time) })
  return params
}
