import { readLiteral } from './literal'

// What is read here may be long, and written to be slow to read. So no pattern begins anew within a
// run of backslashes.

/** Also those that are escaped twice. A backslash that is escaped itself belongs to no mark. */
const dropTabMarks = (text: string) => text.replace(/(\\\\)(?!t)|\\{1,2}t/g, '$1')

/** Older servers escape their texts twice or in the way of scripts; this undoes what JSON refuses. */
const repairEscapes = (text: string) =>
  text
    .replace(/\\x([\da-f]{2})/gi, (_, code: string) =>
      code === '22' ? '\\"' : String.fromCharCode(parseInt(code, 16)),
    )
    .replace(/[\r\n]+/g, ' ')
    .replace(/\\n|\ufeff/g, '')
    .replace(/\\+"?/g, (run) => (run.length > 2 && run.endsWith('"') ? '“' : run))

const withoutBlanks = (text: string) => text.replace(/ /g, '')

function* repairs(given: string) {
  const text = dropTabMarks(given)
  yield text
  const repaired = repairEscapes(text)
  yield repaired
  yield withoutBlanks(repaired)
  // The whole text may be the inside of a JSON text, its quotes still escaped.
  const unescaped = repairEscapes(text.replace(/“|\\x22/g, '\\"'))
    .replace(/\\\\/g, '\\')
    .replace(/\\"/g, '"')
  yield unescaped
  yield withoutBlanks(unescaped)
}

/** For what people write: JSON, or else a text that stays as it is. */
export function readPlainJSON(value: unknown): any {
  if (typeof value !== 'string') return value
  try {
    return JSON.parse(value)
  } catch {
    return value
  }
}

const dropTabs = (_name: string, value: unknown) =>
  typeof value === 'string' ? value.replace(/\t/g, '') : value

/**
 * Reads what servers call JSON. Tabs go from the texts that it holds, never from the JSON itself,
 * where that could end a text early. What can't be read is answered as it is.
 */
export function parseJSON(value: unknown): any {
  if (!value || typeof value !== 'string') return value
  try {
    return JSON.parse(value, value.includes('\\t') ? dropTabs : undefined)
  } catch {
    return /^\s*[{["'\\]/.test(value) ? readRepaired(value) : value
  }
}

function readRepaired(text: string): unknown {
  for (const repaired of repairs(text)) {
    try {
      return readLiteral(repaired)
    } catch {
      // On to the next repair.
    }
  }
  console.log('parseJSON 解析失败')
  return text
}

/** JSON text for reports and storage: a value that can't be written gives the empty text. */
export function safeStringify(value: unknown): string {
  try {
    return JSON.stringify(value)
  } catch (error) {
    console.warn('stringify 处理错误', value, error)
    return ''
  }
}
