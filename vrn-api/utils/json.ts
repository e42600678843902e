import { readLiteral } from './literal'

/** Older servers escape their texts twice or in the way of scripts; this undoes what JSON refuses. */
const repairEscapes = (text: string) =>
  text
    .replace(/\\x([\da-f]{2})/gi, (_, code: string) =>
      code === '22' ? '\\"' : String.fromCharCode(parseInt(code, 16)),
    )
    .replace(/[\r\n]+/g, ' ')
    .replace(/\\n|\ufeff/g, '')
    .replace(/\\{2,}"/g, '“')

const withoutBlanks = (text: string) => text.replace(/ /g, '')

function* repairs(text: string) {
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

/** Reads what servers call JSON. A text that is none is answered as it is. */
export function parseJSON(value: unknown): any {
  if (!value || typeof value !== 'string') return value
  const text = value.replace(/\\\\t/g, '').replace(/\\t/g, '')
  try {
    return JSON.parse(text)
  } catch {
    return /^\s*[{["'\\]/.test(text) ? readRepaired(text) : text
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
