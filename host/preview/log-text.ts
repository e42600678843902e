import type { HttpResponse } from '../http'
import type { ToView } from '../protocol'

export type Trace = Omit<Extract<ToView, { type: 'trace' }>, 'type'>
export type Outcome = Omit<Extract<ToView, { type: 'outcome' }>, 'type'>

/** More has no room in a line. */
const GLANCE = 200

/** JSON with indentation, also where it comes as a text; nothing where there is nothing to see. */
function write(value: unknown): string {
  if (typeof value !== 'string') return JSON.stringify(value, null, 2) ?? ''
  if (!/^\s*[{[]/.test(value)) return value
  try {
    return JSON.stringify(JSON.parse(value), null, 2)
  } catch {
    return value
  }
}

/** A record in one line, as far as there is room. */
const writeShort = (value: unknown) =>
  write(value)
    .slice(0, GLANCE)
    .replace(/^\{|\}$/g, '')
    .replace(/\s+/g, ' ')
    .replace(/"(\w+)":/g, '$1:')

/** A call's only argument stands for itself. */
const given = ({ detail }: Trace) =>
  Array.isArray(detail) && detail.length < 2 ? detail[0] : detail

/** What the page did, and what it was about. */
export function summarize(trace: Trace): [name: string, about?: string] {
  const { kind, text } = trace
  if (kind === 'console') return [text.replace(/^\w+: /, '')]
  if (kind === 'report') return text.split(/: (.*)/s) as [string, string]
  if (kind === 'request') {
    const [method, address] = text.split(' ')
    return [method, address.replace(/^(https?:)?\/\/[^/]*|\?.*/g, '')]
  }
  return [text, writeShort(given(trace))]
}

/** What was sent, and what came back. */
export function spellOut(trace: Trace, outcome?: Outcome): string[] {
  const answer = outcome && (readResponse(trace, outcome)?.body ?? outcome.result)
  const address = trace.kind === 'request' ? trace.text.replace(/^\w+ /, '') : ''
  return [address, given(trace), answer].map(write).filter(Boolean)
}

export const readResponse = ({ kind }: Trace, { result, hasFailed }: Outcome) =>
  kind === 'request' && !hasFailed ? (result as HttpResponse) : undefined
