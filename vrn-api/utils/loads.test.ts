/*
 * Settles requests by hand to check which answers count when they arrive out of order. The helper
 * begins three loads at once and keeps one ending function per request, in the order asked. A
 * request that is asked again therefore takes the next free index, not its old one.
 */
import { expect, it } from 'vitest'
import { createLoad } from './loads'

/** Loads that end when the test says so; the text "bad" is a failure. */
function start() {
  const ends: ((answer: string | Error) => void)[] = []
  const ask = () =>
    new Promise<string>((resolve, reject) => {
      ends.push((answer) => (answer instanceof Error ? reject(answer) : resolve(answer)))
    })
  const { load, noteChange } = createLoad(ask, (answer) => answer !== 'bad')
  const loads = [load(), load(), load()]
  return { ends, loads, noteChange, load }
}

it('takes answers while they get newer, and no older one or failure after them', async () => {
  const { ends, loads } = start()
  ends[0]('first')
  expect(await loads[0]).toBe('first')
  ends[2]('third')
  expect(await loads[2]).toBe('third')
  ends[1]('second')
  expect(await loads[1]).toBeUndefined()
})

it.each(['bad', new Error('no network')])(
  'takes the good answer that comes after a newer load has ended with %s',
  async (failure) => {
    const { ends, loads } = start()
    ends[1](failure)
    // Load 3 has begun since, so the failure of load 2 is swallowed; that of load 3, the newest,
    // reaches its caller.
    expect(await loads[1]).toBeUndefined()
    ends[2](failure)
    if (failure === 'bad') expect(await loads[2]).toBe('bad')
    else await expect(loads[2]).rejects.toBe(failure)
    ends[0]('first')
    expect(await loads[0]).toBe('first')
  },
)

it('asks again for what was changed since it was asked', async () => {
  const { ends, loads, noteChange } = start()
  noteChange()
  ends[2]('with the deleted row')
  // The second request goes out only once the awaited answer has been handled, so `ends[3]`
  // doesn't exist before the microtasks have run.
  await Promise.resolve()
  await Promise.resolve()
  ends[3]('without it')
  expect(await loads[2]).toBe('without it')
})

it.each(['newer', 'bad'])(
  'leaves a load that is asked again behind the one that has begun since, which ends with "%s"',
  async (end) => {
    const { ends, load, loads, noteChange } = start()
    noteChange()
    const newer = load()
    ends[0]('with the deleted row')
    await Promise.resolve()
    await Promise.resolve()
    ends[3](end)
    expect(await newer).toBe(end)
    ends[4]('older')
    // The repeated load keeps number 1. A good answer to load 4 has raised the mark to 4, which
    // shuts it out; a bad one leaves the mark at 0.
    expect(await loads[0]).toBe(end === 'bad' ? 'older' : undefined)
  },
)
