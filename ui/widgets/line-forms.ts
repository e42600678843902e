// Servers and reports tell apart who shows the line of a fund.
import { upx2px } from '@/compat/uni/units'
import { sendError } from '@/vrn-api/app/send-error'
import { loadServerTime } from '@/vrn-api/app/server-time'
import { LogType } from '@/vrn-api/constants/reports'

export interface LineForm {
  /** The end of the picture's address, after so many failed loads. */
  getFile(width: number, failures: number): string | Promise<string>
  /** After each failed load: their number, and the address. */
  reportFailure(fields: { v1: number; v2: string }): void
  /** After the last one. */
  reportEnd?(desc: string): void
}

const SMALL = 50

export const IMAGE_ERROR = { logcode: 'imgerror', info: '图片加载错误' }

/** In the size that is drawn, and under a new address every ten minutes. */
export async function getTimedFile(width: number, failures: number, useCache?: boolean) {
  const { SERVER_TIME_STR } = await loadServerTime(useCache)
  const size = upx2px(width) <= SMALL ? 150 : 300
  return `${size}_${size}_default.png?_t=${failures}_${SERVER_TIME_STR.slice(0, 11)}`
}

const report = (logcode: string, fields: object) =>
  sendError({ logtype: LogType.BUSINESS, logcode, msg: JSON.stringify(fields) })

export const WATCHLIST_LINE: LineForm = {
  getFile: (width, failures) => getTimedFile(width, failures, false),
  reportFailure: (fields) => report('public-error-lineretry', fields),
  reportEnd: (desc) =>
    report(IMAGE_ERROR.logcode, { logtype: LogType.ONERROR, ...IMAGE_ERROR, desc }),
}
