// The tools opened last, in the host's storage. All toolboxes share them.
import { DravoBridge } from '@/vrn-api/app/dravo-bridge'
import { parseJSON } from '@/vrn-api/utils/json'
import { wait } from '@/vrn-api/utils/timing'
import { KEYS } from '@/vrn-services/model/toolbox/names'
import type { ToolItem } from '@/vrn-services/model/toolbox/records'
import { askHost, isGoodAnswer, type HostAnswer } from './shell/host'
import { reportFailure } from './shell/reports'

const RETRY_DELAY = 50

const ask = (): Promise<HostAnswer | undefined> =>
  DravoBridge.invokeWithPromise('yg', 'getStorage', { key: KEYS.recent }).catch(() => undefined)

/** As the host's storage answers them. */
export async function readLatestTools(): Promise<unknown> {
  let answer = await ask()
  if (!isGoodAnswer(answer)) {
    await wait(RETRY_DELAY)
    answer = await ask()
  }
  if (!isGoodAnswer(answer)) {
    reportFailure('localDataReadFailed', `read data form native fail, ${answer?.retcode ?? ''}`)
    return
  }
  const stored = answer?.data
  // What is no JSON is still a text.
  if (stored && typeof parseJSON(stored) === 'string') {
    reportFailure('localDataReadFailed', `parse local data error, error: ${stored}`)
  }
  return stored
}

export const writeLatestTools = (data: ToolItem[]) =>
  askHost('setStorage', { key: KEYS.recent, data }, 'localDataWriteFailed')
