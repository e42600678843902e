// What the host says of app and device, which all reports carry.
import { parseJSON } from '../../utils/json'
import { wait } from '../../utils/timing'
import { askHost } from '../host-calls/ask'
import type { Fields } from './beacon'

async function getAppSystemInfo(): Promise<Fields> {
  try {
    const { data } = await askHost('getSystemInfo')
    if (!data) return {}
    const { channel = '', version = '', brand = '', model = '', system = '' } = parseJSON(data)
    return { dl_ch: channel, app_v: version, brand, brand_v: model, sys_v: system }
  } catch {
    return {}
  }
}

/** Some hosts lose a call. The reports that wait for it then go without. In ms. */
const HOST_PATIENCE = 5000

let appFields: Fields | undefined
let loading: Promise<Fields> | undefined

export const initAppSystemInfo = (): SafePromise<Fields> =>
  (loading ??= Promise.race([
    getAppSystemInfo().then((fields) => (appFields = fields)),
    wait(HOST_PATIENCE).then(() => ({})),
  ]))

/** Sends at once if they are known: the report of a tap must be out before its link leads away. */
export const withAppFields = (send: (fields: Fields) => Promise<void>) =>
  appFields ? send(appFields) : initAppSystemInfo().then(send)
