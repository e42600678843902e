import { DravoBridge, messageOf } from '../dravo-bridge'
import { toLogName } from './options'

const TIMEOUT = 35000

/** The servers gave no answer, or one that says that they can't. */
export class RequestError extends Error {
  constructor(
    message: string,
    /** The HTTP status, 0 without an answer. */
    readonly status: number,
    /** The address, without its query. */
    readonly request: { url: string },
  ) {
    super(message)
  }
}

export interface HttpRequest {
  url: string
  method: string
  headers: Record<string, string>
  body: string
}

async function fetchInTime({ url, ...options }: HttpRequest, timeout: number) {
  let timer: unknown
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error(`timeout of ${timeout}ms exceeded`)), timeout)
  })
  try {
    return await Promise.race([DravoBridge.request(url, options), silence])
  } catch (error) {
    // The host may name the whole address, and what pages catch ends in logs.
    throw new RequestError(toLogName(messageOf(error)), 0, { url: toLogName(url) })
  } finally {
    clearTimeout(timer)
  }
}

function parseBody(body: string): unknown {
  try {
    return JSON.parse(body)
  } catch {
    return body
  }
}

/** Answers the body, as a value when it is JSON. */
export async function exchange(request: HttpRequest, timeout = TIMEOUT): Promise<unknown> {
  const { status, body } = await fetchInTime(request, timeout)
  const url = toLogName(request.url)
  console.log(status, url)
  if (status < 200 || status > 299) {
    throw new RequestError(`Request failed with status code ${status}`, status, { url })
  }
  return parseBody(body)
}
