import { spawnSync } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { scriptConfig } from '../build/bundles'

/** False when there is no such command. */
function run(command: string, ...args: string[]) {
  const { error, status } = spawnSync(command, args, { stdio: 'inherit' })
  if (!error && status !== 0) process.exitCode = 1
  return !error
}

// Apart, since pages go on running once they are started.
const bundles = join(import.meta.dirname, 'bundles.ts')
run(process.execPath, ...process.execArgv, bundles, ...process.argv.slice(2))

const folder = mkdtempSync(join(tmpdir(), 'bench-'))
try {
  const script = join(folder, 'bench.js')
  await build(scriptConfig('tools/bench/rendering.ts', 'bench.js', folder))
  run(process.execPath, script)
  // The shell of the engine that iOS has.
  const prelude = "console = { log: print, warn: print, error: print }; label = 'without JIT'"
  if (!run('jsc', '--useJIT=false', '-e', prelude, script)) {
    console.log("without JIT: not measured; JavaScriptCore's shell `jsc` is not on the path")
  }
} finally {
  rmSync(folder, { recursive: true })
}
