import { DravoBridge } from '../dravo-bridge'

/** For host calls that the page doesn't depend on. */
export async function askAndLog(method: string, params: object, label = method): SafePromise {
  try {
    console.log(`${label} success:`, await DravoBridge.invokeWithPromise('yg', method, params))
  } catch (error) {
    console.log(`${label} failed:`, error)
  }
}
