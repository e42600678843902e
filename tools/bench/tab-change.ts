// A process that opens another tab of the watchlist once: it reads a `WatchlistVisit` and writes the
// ms that the page, its host and their server take for it.
import { readFileSync, writeSync } from 'node:fs'
import { visitWatchlist } from './watchlist'

// Node's `Response` loads a script that wants this. Nothing here asks a network.
Object.assign(globalThis, { WebAssembly: { compile: () => new Promise(() => {}) } })
Object.assign(console, { debug() {}, log() {}, info() {}, warn() {}, error() {} })

const time = await visitWatchlist(JSON.parse(readFileSync(0, 'utf8')), async ({ tap, pass }) => {
  // Whatever runs for the first time takes longer.
  tap('指数/板块')
  await pass(3000)
  const begin = performance.now()
  tap('持仓')
  await pass(3000)
  return performance.now() - begin
})
writeSync(1, JSON.stringify(time))
process.exit()
