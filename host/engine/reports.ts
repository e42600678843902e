type Fields = Record<string, any>

interface Report {
  text: string
  /** What sets it apart from other reports of its name, in a line. */
  gist?: string
  detail: Fields
}

/** Kinds of events whose names say little. */
const KINDS: Record<string, string | undefined> = { brow: 'exposure', timestay: 'stay time' }

/** What nearly all reports say of user, device and visit. */
const COMMON = new Set(
  `appid app_v brand brand_v dl_ch evt evt_p fch_fm fch_i fch_o ffrom fidx fos fpath fpgv fpt fscn
  fsskey fsvr_time ftime fu_v fuin fuser_id page_key refer scn sys_v up_type xcx_scn`.split(/\s+/),
)

function readFields(query: URLSearchParams, name: string): Fields {
  const text = query.get(name) ?? '{}'
  try {
    return JSON.parse(text)
  } catch {
    return { [name]: text }
  }
}

const write = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value))

/** Its own fields come first. */
function describe(text: string, fields: Fields): Report {
  const own = Object.entries(fields).filter(([name]) => !COMMON.has(name))
  const gist = own
    .filter(([, value]) => !['', '{}'].includes(write(value)))
    .map(([name, value]) => `${name}=${write(value)}`)
    .join('  ')
  return { text, gist, detail: { ...Object.fromEntries(own), ...fields } }
}

/** What a request tells the analytics or the error servers; nothing for any other request. */
export function readReport(url: string): Report | undefined {
  const { pathname, searchParams: query } = new URL(url, 'https://sample.example.com')
  const name = query.get('url')
  if (pathname === '/webview/pingd') {
    if (query.has('ext')) return describe(`page view: ${name}`, readFields(query, 'ext'))
    const event = readFields(query, 'r5')
    return describe(`${KINDS[event.evt] ?? event.evt ?? 'event'}: ${name}`, event)
  }
  if (pathname.endsWith('/report_acc_fcgi.fcgi')) {
    return { text: `error: ${query.get('cmdname')}`, detail: readFields(query, 'param') }
  }
}
