import { fork } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import { build } from 'vite'
import { scriptConfig } from '../build/bundles'

// Apart, since pages go on running once they are started.
await once(fork(join(import.meta.dirname, 'bundles.ts')), 'exit')

const folder = mkdtempSync(join(tmpdir(), 'bench-'))
try {
  await build(scriptConfig('tools/bench/rendering.ts', 'bench.js', folder))
  await import(pathToFileURL(join(folder, 'bench.js')).href)
} finally {
  rmSync(folder, { recursive: true })
}
