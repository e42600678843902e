import { getCurrentApp } from '../../common/current-app'
import { getCookie } from '../../common/login-info'
import { md5Hex } from '../../utils/digest'
import { parseJSON } from '../../utils/json'
import { decodeOrKeep } from '../../utils/query'
import { isPlainObject } from '../../utils/records'
import { getDomain } from '../domains'
import { clickQvs } from './clicks'
import { getPageQuery } from './fields'

/** Only passes people on to another page, which reports for itself. */
const WEB_VIEW = '/pages/webview/index'

/** What somebody may have shared, by the parameters that name it. */
const SHARED = ['live_id', 'act_id', 'short_news_id', 'short_video_id', 'subject_id']

/** Who shared first, who shared last, who is here now. Others receive it: no account stands in it. */
export function createShareTraceId(): string {
  const [account] = getCookie('vruin').split('@')
  const here = `${account && md5Hex(account)}_${Date.now()}`
  const [first = '', , last = ''] = (getPageQuery().share_trace_id ?? '').split('|')
  return first ? `${first}|${last}|${here}` : `${here}||${here}`
}

const pathOf = (address: string) => /^[^/?#]*\/\/[^/?#]*(\/[^?#]+)/.exec(address)?.[1] ?? address

/** Reports that somebody came by a link that another person had shared. */
export function reportShareArrival() {
  const query = getPageQuery()
  const isPassedOn = query.nativegate_url || query.navigate
  if (!query.share_trace_id || isPassedOn || getCurrentApp().getPath?.() === WEB_VIEW) return

  const shared = SHARED.filter((name) => query[name]).map((name) => [`share_${name}`, query[name]])
  const others = parseJSON(decodeOrKeep(query.other_share_params))
  clickQvs('public.vrn.share_m2', {
    evt: 'brow',
    domain: getDomain('vrn_main', { withProtocol: true }),
    share_cont: {
      share_trace_id: createShareTraceId(),
      share_target: query.share_target,
      ...Object.fromEntries(shared),
      ...(isPlainObject(others) && others),
    },
    share_way: query.vrnsharechannel,
    share_sid: query.share_sid,
    ...(query.url && { fpath: pathOf(decodeOrKeep(query.url)) }),
  })
}
