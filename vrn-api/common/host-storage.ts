import { getTurboFunction } from '@/compat/uni/turbo'
import { IS_APP_ANDROID } from './flags'

type Method =
  'getStorageSync' | 'setStorageSync' | 'removeStorageSync' | 'getGlobalData' | 'setGlobalData'

/** Calls the host's storage. A page goes on without it: a failure reads as nothing. */
export function callStorage(method: Method, argument: unknown, read = (answer: any) => answer) {
  try {
    return read(getTurboFunction(method)(argument))
  } catch (error) {
    console.error(`>>> ${method} err`, error)
  }
}

/** Synchronous host methods take a map on Android where they take a record on iOS. */
export const toHostRecord = (record: Record<string, unknown>) =>
  IS_APP_ANDROID ? new Map(Object.entries(record)) : record
