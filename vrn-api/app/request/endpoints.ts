const GATEWAY = 'fbp/(?:fund|act|dp|cont|servhub)/v1'
const CGI = new RegExp(`\\.(?:do|f?cgi|json|js)\\s*(?:\\?|$)|${GATEWAY}`, 'i')
const RPC = new RegExp(`/${GATEWAY}`)

/** Answers of these carry a return code. */
export const isCgiUrl = (url: string) => CGI.test(url)

/** Calls of the gateway, which takes posted JSON. */
export const isRpcUrl = (url: string) => RPC.test(url)
