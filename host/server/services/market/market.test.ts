/*
 * Checks the sample market at fixed moments: where its clock stands outside trading hours, how far
 * quotes move, and that the board's prices agree with quoteOf. Each moment is read at +08:00, so
 * the results don't depend on the machine's time zone.
 */
import { expect, test } from 'vitest'
import { board } from './board'
import { marketTimeAt, momentOf } from './hours'
import { quoteOf } from './prices'

const at = (time: string) => Date.parse(`2026-12-${time}+08:00`)
const quoteAt = (time: string) => quoteOf('000701', at(time))

test.each([
  ['25T10:30', '25T10:30'],
  ['25T12:15', '25T11:30'],
  ['25T14:00', '25T14:00'],
  ['25T09:29', '24T15:00'],
  ['26T10:30', '25T15:00'],
  ['28T08:00', '25T15:00'],
])('at %s the market stands at %s', (time, last) => {
  expect(momentOf(marketTimeAt(at(time)))).toBe(at(last))
})

// While the market is closed it stands at its last close, so the price quoted on 26 at 10:30 is
// the close that the next session counts from.
test('quotes move a little while it is open, and count from the last close', () => {
  const step = Math.abs(quoteAt('25T10:30:05').percent - quoteAt('25T10:30:00').percent)
  expect(step).toBeGreaterThan(0)
  expect(step).toBeLessThan(0.1)
  expect(quoteAt('28T10:30').close).toBe(quoteAt('26T10:30').price)
})

test("the benchmarks are quoted under the watchlist's codes, at the market's prices", () => {
  // Takes the board's second service by its place, so their order matters here.
  const [, refresh] = Object.values(board)
  const stock_code_list = ['sh000001', 'sz399001', 'sz399006', 'hkHSI']
  const context = { now: () => at('25T10:30'), circumstances: {} }
  const { stock_quote_list }: any = refresh({ stock_code_list }, {} as any, context as any)
  expect(stock_quote_list).toMatchObject(stock_code_list.map((stock_code) => ({ stock_code })))
  expect(Number(stock_quote_list[0].price)).toBe(quoteAt('25T10:30').price)
})
