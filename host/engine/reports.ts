/** Kinds of events whose names say little. */
const KINDS: Record<string, string | undefined> = { brow: 'exposure', timestay: 'stay time' }

function readFields(query: URLSearchParams, name: string): Record<string, any> {
  const text = query.get(name) ?? '{}'
  try {
    return JSON.parse(text)
  } catch {
    return { [name]: text }
  }
}

/** What a request tells the analytics or the error servers; nothing for any other request. */
export function readReport(url: string): { text: string; detail: object } | undefined {
  const { pathname, searchParams: query } = new URL(url, 'https://sample.example.com')
  const name = query.get('url')
  if (pathname === '/webview/pingd') {
    if (query.has('ext')) return { text: `page view: ${name}`, detail: readFields(query, 'ext') }
    const event = readFields(query, 'r5')
    return { text: `${KINDS[event.evt] ?? event.evt ?? 'event'}: ${name}`, detail: event }
  }
  if (pathname.endsWith('/report_acc_fcgi.fcgi')) {
    return { text: `error: ${query.get('cmdname')}`, detail: readFields(query, 'param') }
  }
}
