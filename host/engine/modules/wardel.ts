import type { HostModulePart } from './module'

const OPERATIONS = [
  'info',
  'reportEvent',
  'report',
  'error',
  'reportDuration',
  'setConfig',
  'infoAll',
]

/** What a report is about, in a line. */
function summarize(content: any): string {
  if (typeof content === 'string') return content
  const { logcode, name, desc, msg, message, duration } = content ?? {}
  if (duration !== undefined) return `${name} ${duration} ms`
  const words = [logcode || name, desc || msg || message].filter(Boolean)
  return words.join(' ') || JSON.stringify(content)
}

/** The monitoring SDK: here its reports are only listed. */
export const wardel: HostModulePart = ({ report }) => ({
  async: Object.fromEntries(
    OPERATIONS.map((operation) => [
      operation,
      (content: unknown) => report(`Wardel ${operation}: ${summarize(content)}`, content),
    ]),
  ),
})
