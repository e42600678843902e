/** The engine's console: every line goes on to the real one and to `trace`. */
export function createConsole(trace: (text: string) => void): Console {
  const { console } = globalThis
  const tracing =
    (level: 'log' | 'info' | 'warn' | 'error' | 'debug') =>
    (...args: unknown[]) => {
      console[level](...args)
      trace(`${level}: ${args.map(describe).join(' ')}`)
    }
  return {
    ...console,
    log: tracing('log'),
    info: tracing('info'),
    warn: tracing('warn'),
    error: tracing('error'),
    debug: tracing('debug'),
  }
}

/** Also one of the script's own realm, which is no instance of this one's class. */
const isError = (value: unknown): value is Error =>
  Object.prototype.toString.call(value) === '[object Error]'

function describe(value: unknown): string {
  if (typeof value === 'string') return value
  if (isError(value)) return value.stack ?? value.message
  try {
    return JSON.stringify(value) ?? String(value)
  } catch {
    return String(value)
  }
}
