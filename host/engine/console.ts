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

function describe(value: unknown): string {
  if (typeof value === 'string') return value
  if (value instanceof Error) return value.stack ?? value.message
  try {
    return JSON.stringify(value) ?? String(value)
  } catch {
    return String(value)
  }
}
