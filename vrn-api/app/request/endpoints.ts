import { traits } from '../../common/traits'

const GATEWAY = 'fbp/(?:fund|act|dp|cont|servhub)/v1'
const CGI = new RegExp(`\\.(?:do|f?cgi|json|js)\\s*(?:\\?|$)|${GATEWAY}`, 'i')
const RPC = new RegExp(`/${GATEWAY}`)

/** Answers of these carry a return code. */
export const isCgiUrl = (url: string) => CGI.test(url)

const OLDER_LOGINS = /\.(?:f?cgi|json|js)\s*(?:\?|$)|fbp\/(?:fund|act|dp)\/v1/i

/** Answers of these may say that the login has expired. Older clients take it from fewer. */
export const tellsOfLogin = (url: string) =>
  (traits.hasOlderRequests ? OLDER_LOGINS : CGI).test(url)

/** Calls of the gateway, which takes posted JSON. */
export const isRpcUrl = (url: string) => RPC.test(url)
