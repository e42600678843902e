import { DravoBridge, messageOf } from '../dravo-bridge'
import { toLogName, type RequestOptions } from './options'

const TIMEOUT = 35000
/** A busy script may hear so much later of an answer that came in time. In ms. */
const BUSY_TIME = 5000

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

type Patience = Pick<RequestOptions, 'timeout' | 'isEdit'>

async function fetchInTime(
  { url, ...options }: HttpRequest,
  { timeout = TIMEOUT, isEdit }: Patience,
) {
  let timer: unknown
  const sentAt = Date.now()
  const late = new Error(`timeout of ${timeout}ms exceeded`)
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(late), timeout)
  })
  try {
    const response = await Promise.race([DravoBridge.request(url, options), silence])
    // The timer stands still while the phone sleeps, and what was true then may be of another day.
    const age = Math.abs(Date.now() - sentAt)
    if (age > timeout + BUSY_TIME && !isEdit) throw late
    return response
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
export async function exchange(request: HttpRequest, patience: Patience): Promise<unknown> {
  const { status, body } = await fetchInTime(request, patience)
  const url = toLogName(request.url)
  console.log(status, url)
  if (status < 200 || status > 299) {
    throw new RequestError(`Request failed with status code ${status}`, status, { url })
  }
  return parseBody(body)
}
