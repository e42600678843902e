import type { ComponentPublicInstance } from 'vue'
import type { DravoEvent } from '@/renderer'
import { clickQvs } from '../app/reports/clicks'
import { sendError } from '../app/send-error'
import { traits } from '../common/traits'
import { LogType } from '../constants/reports'
import { parseStatConf } from '../utils/stat-conf'
import { goTo } from './go-to'

const nameOf = ({ $options }: ComponentPublicInstance): string =>
  $options.name ?? $options.__name ?? ''

/** How reports name a component, as JSON. The basic ones of the UI kit stay unnamed. */
export function describeComponent(component: ComponentPublicInstance): string {
  const comp_name = nameOf(component)
  let parent = component.$parent
  if (!parent || comp_name.startsWith('u-')) return ''
  while (parent && nameOf(parent) === 'AsyncComponentWrapper') parent = parent.$parent
  const place = traits.describePlace?.(component)
  return JSON.stringify({ comp_name, ...place, comp_fname: parent ? nameOf(parent) : '' })
}

const reportFault = (msg: string) =>
  sendError({ logtype: LogType.ONERROR, logcode: 'proxyEventHandler', msg })

function reportTap(name: string, conf: string, defaults?: string) {
  if (conf && typeof conf !== 'string') {
    const fault = `埋点字段${name}, data-stat_conf参数应为字符串或JSON字符串`
    console.error(fault)
    reportFault(`埋点上报错误${fault}`)
  }
  clickQvs(name, parseStatConf(conf, defaults))
}

/**
 * Takes the taps on elements with statistics or a link: first the report, then the element's own
 * handler, then the link. What throws on the way ends it.
 */
export function proxyEventHandler(
  this: ComponentPublicInstance,
  event: DravoEvent,
  handler?: (event: DravoEvent) => unknown,
) {
  const read = (name: string) => event.currentTarget?.getAttribute(`data-${name}`)
  const [name, conf, domainName] = ['stat', 'stat_conf', 'link-domain'].map(read)
  const path = read('link') || read('local-link')
  try {
    if (name && typeof name === 'string') reportTap(name, conf, this.statConfigDefault)
    const answer = handler?.(event)
    if (path) goTo({ path, domainName })
    return answer
  } catch (error) {
    const { message = error, stack = '' } = (error ?? {}) as Partial<Error>
    reportFault(`${message}${stack}`)
    console.warn(error)
  }
}
