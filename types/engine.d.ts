// The script engine that runs the bundles: the language plus these few globals.
// Type-checking the bundles without DOM and Node types keeps everything else out.

interface Console {
  log(...args: unknown[]): void
  info(...args: unknown[]): void
  warn(...args: unknown[]): void
  error(...args: unknown[]): void
  debug(...args: unknown[]): void
}
declare var console: Console

declare function setTimeout(callback: (...args: any[]) => void, ms?: number, ...args: any[]): any
declare function clearTimeout(id: any): void
declare function setInterval(callback: (...args: any[]) => void, ms?: number, ...args: any[]): any
declare function clearInterval(id: any): void
