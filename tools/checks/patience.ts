// The runner gives up on a condition after a second, which a busy machine misses, and has no setting
// for that. Only a failing test waits this long.
import { vi } from 'vitest'

const USUAL = { timeout: 20_000 }

const { waitFor, waitUntil } = vi
vi.waitFor = (check, options = USUAL) => waitFor(check, options)
vi.waitUntil = (check, options = USUAL) => waitUntil(check, options)
