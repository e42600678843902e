// The app as it is installed on the device.
import { parseJSON } from '../../utils/json'
import { askHost, askSafely, type HostAnswer } from './ask'

interface SystemInfo {
  /** The store that the app came from. */
  channel?: string
  version?: string
  brand?: string
  model?: string
  system?: string
}

/** Some hosts answer a text. */
export const getSystemInfo = async (): Promise<SystemInfo> =>
  parseJSON((await askHost('getSystemInfo')).data) || {}

/** By the name that page code knows. */
export const getSystemInfoCached = getSystemInfo

export interface AppUpdate {
  hasUpdate?: boolean
  /** The host wants people to be told. */
  remind?: boolean
  newVersion?: string
  oldVersion?: string
}

export const checkAppVersion = async (): Promise<AppUpdate> =>
  (await askSafely<AppUpdate>('checkAppVersion')).data || {}

export const getCacheSize = () => askSafely<number>('getCacheSize')

/** A text of the remote configuration. Some hosts answer it bare, some in `value`. */
export async function getDezmoString(params?: object): Promise<HostAnswer<{ value?: string }>> {
  const answer = await askHost<any>('getDezmoString', params)
  return answer.data?.value ? answer : { ...answer, data: { value: answer.data } }
}

/** A record of the remote configuration. */
export async function getAppConfig<Config>(params?: object): Promise<HostAnswer<Config>> {
  const answer = await askHost<any>('getDezmoString', params)
  const { retcode, data } = answer
  return retcode === 0 && data ? { ...answer, data: parseJSON(data.value || data) } : answer
}
