// The index rows' levels and curves. They are written into the rows, so that nothing else changes.
import {
  getIndexCurveData,
  getIndexQuoteList,
  readQuote,
} from '@/vrn-services/model/watchlist/live-values'
import type { ChosenRow } from '@/vrn-services/model/watchlist/rows'
import { describeSmallLine } from '../charts/small-line'

/** Rows in one request. */
const CHUNK = 40

function drawCurves(rows: ChosenRow[], curves: Map<unknown, number[]>) {
  rows.forEach((row, place) => {
    const points = curves.get(row.indexCode) ?? []
    const line = describeSmallLine(`f2Chart${row.key}${place}`, points, row.sDayRiseRateClass)
    if (line) row.lineData = line
  })
}

export const addCurves = async (rows: ChosenRow[]) =>
  drawCurves(rows, await getIndexCurveData(rows))

/** Rows that have been loaded again show their former curves until the new ones come. */
export function keepCurves(rows: ChosenRow[], former: ChosenRow[]) {
  const curves = new Map(former.map(({ key, lineData }) => [key, lineData]))
  for (const row of rows) row.lineData = curves.get(row.key)
}

/**
 * Asks for the rows a chunk at a time, and writes into those that the list has kept by then. Rows
 * that are loaded meanwhile are newer, and in another list.
 */
export async function runCurveRound(rows: ChosenRow[], goesOn = () => true) {
  const waiting = [...rows]
  while (waiting.length && goesOn()) {
    const chunk = waiting.splice(0, CHUNK)
    const [quotes, curves] = await Promise.all([
      getIndexQuoteList(chunk.map((row) => row.fundCode)),
      getIndexCurveData(chunk),
    ])
    const quoteOf = new Map(quotes.map((quote) => [quote.index_code, quote]))
    for (const row of rows) {
      const quote = quoteOf.get(row.fundCode)
      if (quote) Object.assign(row, readQuote(quote))
    }
    // After the quotes: a curve has the colour of its rate.
    drawCurves(rows, curves)
  }
}
