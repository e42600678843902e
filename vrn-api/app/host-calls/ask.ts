import { DravoBridge } from '../dravo-bridge'

/** Any field may be missing. */
export interface HostAnswer<Data = unknown> {
  /** 0, or -1 for a failure. */
  retcode?: number
  retmsg?: string
  data?: Data
}

/** Rejects when the call fails. Android never answers one that it doesn't know: see `askSafely`. */
export async function askHost<Data>(
  method: string,
  params: object = {},
): Promise<HostAnswer<Data>> {
  return (await DravoBridge.invokeWithPromise('yg', method, params)) ?? {}
}

/** For calls that not every host has. Never rejects: without an answer the code is -1. */
export async function askSafely<Data>(
  method: string,
  params: object = {},
): SafePromise<HostAnswer<Data>> {
  return (await DravoBridge.safeInvokeWithPromise('yg', method, params)) ?? {}
}

/** For calls that have no answer. */
export const tellHost = (method: string, params: object = {}) =>
  DravoBridge.invokeWithoutResult('yg', method, params)

/** For calls that the page doesn't depend on. */
export async function askAndLog(method: string, params: object, label = method): SafePromise {
  try {
    console.log(`${label} success:`, await askHost(method, params))
  } catch (error) {
    console.log(`${label} failed:`, error)
  }
}
