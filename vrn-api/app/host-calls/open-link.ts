import { OPEN_LINK_SIGNING_KEY } from '../../constants/settings'
import { toBeijingTime } from '../../utils/dates'
import { sha1Hex } from '../../utils/digest'
import { request } from '../request'
import { loadServerTime } from '../server-time'

const OPEN_LINK = '/app/v2.0/ygh5_fund_qry_openlink.cgi'

interface OpenLinkAnswer {
  retcode?: string | number
  /** Opens the messenger, such as "yaxle://dl/business/?t=..." */
  openlink?: string
}

/** The server's time as a moment. Its clock shows Beijing's hours, wherever the device is. */
async function getServerSeconds() {
  const { SERVER_TIME, LOAD_SERVER_TIME_CURTIME: deviceTime } = await loadServerTime()
  const shift = toBeijingTime(new Date(deviceTime)).getTime() - deviceTime
  return (SERVER_TIME.getTime() - shift) / 1000
}

/** Asks the server for a link with which the messenger opens one of its mini programs. */
export async function queryOpenLink({ url }: { url?: string }): Promise<OpenLinkAnswer> {
  if (!url) return {}
  const timestamp = String(await getServerSeconds())
  const signature = sha1Hex(encodeURI(url) + timestamp + OPEN_LINK_SIGNING_KEY)
  return request(OPEN_LINK, { timestamp, signature, url }, { method: 'post' })
}
