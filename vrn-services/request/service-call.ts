import { request, type RequestOptions } from '@/vrn-api/app/request'
import { sendError } from '@/vrn-api/app/send-error'
import { hideLoading, showLoading, showModal } from '@/vrn-api/common/notices'
import { LogType } from '@/vrn-api/constants/reports'
import { isPlainObject } from '@/vrn-api/utils/records'

interface ServiceAnswer {
  /** 0 is success; -1 stands in for a missing code, NaN for one that can't be read. */
  retcode: number
  retmsg: string
}

export interface CallOptions extends RequestOptions {
  /** False shows that the call is under way. */
  hideCgiLoading?: boolean
  /** False tells people when no answer comes, where the service has dialogs. */
  customBoxErr?: boolean
  ignoreSpecialErr?: boolean
}

interface Log {
  logcode: string
  msg: string
}

/** All in which the clients of the services differ. */
interface Service {
  /** For an answer without a message. */
  defaultMessage: string
  /** What callers get when no answer comes. */
  fallback: Partial<ServiceAnswer>
  defaults?: CallOptions
  /** The options that the service also wants in the body. */
  flags?: (keyof CallOptions)[]
  /** Whether an unreadable code, and a failure that the caller doesn't handle, open a dialog. */
  hasDialogs?: boolean
  logRefusal?(path: string, answer: ServiceAnswer): Log | undefined
  logFailure(path: string, error: unknown): Log | undefined
}

/** The content services' calls are quiet and never cached, unless a caller says otherwise. */
export const CONTENT_DEFAULTS: CallOptions = {
  cache: false,
  cacheTime: 60_000,
  hideCgiLoading: true,
  customBoxErr: true,
  ignoreSpecialErr: true,
}

export const NO_ANSWER = { retcode: -1, customcode: 500, retmsg: '网络异常，请稍后重试' }

const log = (entry?: Log) => entry && sendError({ logtype: LogType.BUSINESS, ...entry })
const tell = (content: string) => showModal({ title: '提示', content })

/**
 * Makes the call of one service. It never rejects, so its callers only look at `retcode`. `origin`
 * sends a call to another host than the page's.
 */
export const createServiceCall = (service: Service) =>
  async function call<Fields>(
    path: string,
    params?: object,
    { origin = '', ...given }: CallOptions & { origin?: string } = {},
  ): Promise<Partial<Fields & ServiceAnswer>> {
    const options = { method: 'post', ...service.defaults, ...given }
    const flags = Object.fromEntries((service.flags ?? []).map((flag) => [flag, options[flag]]))
    const showsLoading = options.hideCgiLoading === false
    if (showsLoading) showLoading({ type: 'logo', content: '加载中...' })
    try {
      const received = (await request(origin + path, { ...flags, ...params }, options)) || {}
      if (!isPlainObject(received)) throw new TypeError('The answer is no record')
      const answer = {
        ...(received as Fields),
        retcode: parseInt(String(received.retcode ?? -1), 10),
        retmsg: String(received.retmsg || service.defaultMessage),
      }
      if (service.hasDialogs && Number.isNaN(answer.retcode)) {
        tell(`[${received.retcode}]${answer.retmsg}`)
      } else if (answer.retcode !== 0) log(service.logRefusal?.(path, answer))
      return answer
    } catch (error) {
      log(service.logFailure(path, error))
      if (service.hasDialogs && options.customBoxErr === false) tell(NO_ANSWER.retmsg)
      return { ...service.fallback } as Partial<Fields & ServiceAnswer>
    } finally {
      if (showsLoading) hideLoading()
    }
  }
