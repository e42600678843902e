import { parseJSON } from './json'
import { parsePairs } from './query'
import { asRecord } from './records'

type StatFields = Record<string, any>

/**
 * The report fields of an element: `defaults`, then `extra`, then its own configuration on top,
 * which is a record, a JSON text or pairs such as "a=1&b=2". Without one the defaults stand alone.
 */
export function parseStatConf(
  conf?: string | StatFields,
  defaults?: string | StatFields,
  extra: StatFields = { evt: 'click' },
): StatFields {
  const base = readFields(defaults)
  return conf ? { ...base, ...extra, ...readFields(conf) } : base
}

function readFields(conf: string | StatFields = {}): StatFields {
  if (typeof conf === 'string' && !conf.trim().startsWith('{')) return parsePairs(conf)
  return asRecord(parseJSON(conf))
}
