import { getCurrentApp } from '../../common/current-app'
import { getCookie } from '../../common/login-info'
import { getPageParam } from '../../common/page-param'
import { md5Hex } from '../../utils/digest'
import { parseJSON } from '../../utils/json'
import { decodeOrKeep } from '../../utils/query'
import { isPlainObject } from '../../utils/records'
import { getDomain } from '../domains'
import { clickQvs } from './clicks'

/** Only passes people on to another page, which reports for itself. */
const WEB_VIEW = '/pages/webview/index'

/** What somebody may have shared, by the parameters that name it. */
const SHARED = ['live_id', 'act_id', 'short_news_id', 'short_video_id', 'subject_id']

/** Who shared first, who shared last, who is here now. Others receive it: no account stands in it. */
export function createShareTraceId(): string {
  const [account] = getCookie('vruin').split('@')
  const here = `${account && md5Hex(account)}_${Date.now()}`
  const [first, , last = ''] = decodeOrKeep(getPageParam('share_trace_id')).split('|')
  return first ? `${first}|${last}|${here}` : `${here}||${here}`
}

const pathOf = (address: string) => /^[^/?#]*\/\/[^/?#]*(\/[^?#]+)/.exec(address)?.[1] ?? address

/** Reports that somebody came by a link that another person had shared. */
export function reportShareArrival() {
  const isPassedOn = getPageParam('nativegate_url') || getPageParam('navigate')
  if (!getPageParam('share_trace_id') || isPassedOn || getCurrentApp().getPath?.() === WEB_VIEW) {
    return
  }
  const shared = SHARED.map((name) => [`share_${name}`, getPageParam(name)])
  const others = parseJSON(decodeOrKeep(getPageParam('other_share_params')))
  const address = decodeOrKeep(getPageParam('url'))
  clickQvs('public.vrn.share_m2', {
    evt: 'brow',
    domain: getDomain('vrn_main', { withProtocol: true }),
    share_cont: {
      share_trace_id: createShareTraceId(),
      share_target: getPageParam('share_target'),
      ...Object.fromEntries(shared.filter(([, value]) => value)),
      ...(isPlainObject(others) && others),
    },
    share_way: getPageParam('vrnsharechannel'),
    share_sid: getPageParam('share_sid'),
    ...(address && { fpath: pathOf(address) }),
  })
}
