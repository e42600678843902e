import { LogType } from '../../constants/reports'
import { reportMonitorInfo } from '../monitor-info'
import { askAndLog, tellHost } from './ask'

/** Has the host open an address, but not twice for a double tap: a repeat within `pause` ms is dropped. */
function createJump(logcode: string, pause: number) {
  let last: string | undefined
  let timer: unknown

  return async (url: string) => {
    if (url === last) return
    last = url
    clearTimeout(timer)
    timer = setTimeout(() => {
      last = undefined
    }, pause)

    const address = encodeURI(url)
    console.log('urlJump:', url, address)
    reportMonitorInfo({ logtype: LogType.BUSINESS, logcode, msg: `url: ${address}` })
    await askAndLog('navigateTo', { url: address }, 'urlJump')
  }
}

export const jumpUrl = createJump('dravo-jump-url', 500)
export const replaceUrl = createJump('dravo-urlReplaceTo-url', 1500)

export const navigateBack = (params?: object) => tellHost('navigateBack', params)

/** Has the host fetch what another page will ask for, while that opens. */
export function prefetch(params: {
  url: string
  method?: string
  params?: object
  /** In ms. */
  expire?: number
}) {
  askAndLog('prefetch', params)
}
