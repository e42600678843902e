// A page that begins anew lets go of what it was, and so of the amounts of whoever was there.
import { expect, test, vi } from 'vitest'
import { visitBuilt, visitors } from './fixtures/built-visits'
import { collectGarbage } from './fixtures/garbage'

const { setImmediate } = globalThis

const NIGHT = 9 * 3_600_000
/** In bytes a life; the engine's own growth is up to half of it. */
const MOST_KEPT = 500_000

test.each(visitors)('$page of the $user user keeps none of its former lives', async (visitor) => {
  // What waits for a measurement lives until the host answers.
  const frame = { x: 0, y: 100, width: 300, height: 50 }
  const visited = await visitBuilt({ ...visitor, frame })
  const { leave, messages, pass, pullDown, requests, tell } = visited

  async function beginAnew() {
    tell('onHide')
    await pass(1000)
    vi.setSystemTime(Date.now() + NIGHT)
    tell('onShow')
    await pass(5000)
    pullDown()
    await pass(5000)
  }
  async function weigh() {
    messages.length = requests.length = 0
    await new Promise((resolve) => setImmediate(resolve))
    collectGarbage()
    return process.memoryUsage().heapUsed
  }

  // The first lives compile much.
  for (let life = 0; life < 3; life++) await beginAnew()
  const growths: number[] = []
  for (let life = 0, before = await weigh(); life < 7; life++) {
    await beginAnew()
    const after = await weigh()
    growths.push(after - before)
    before = after
  }
  // The engine's own housekeeping falls into the others.
  const median = growths.sort((a, b) => a - b)[3]
  expect(median).toBeLessThan(MOST_KEPT)
  expect(await leave()).toEqual([])
})
