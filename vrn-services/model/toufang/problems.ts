import { sendError } from '@/vrn-api/app/send-error'
import { LogType } from '@/vrn-api/constants/reports'

/** What goes wrong with placements never reaches a page; the monitoring hears of it instead. */
export const reportProblem = (logcode: string, msg: string, more?: object) =>
  sendError({ logtype: LogType.BUSINESS, logcode, msg, ...more })
