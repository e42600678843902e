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

/** Asks for the rows that stand now, a chunk at a time, and writes into those that stand then. */
export async function runCurveRound(currentRows: () => ChosenRow[], goesOn = () => true) {
  const waiting = [...currentRows()]
  while (waiting.length && goesOn()) {
    const chunk = waiting.splice(0, CHUNK)
    const [quotes, curves] = await Promise.all([
      getIndexQuoteList(chunk.map((row) => row.fundCode)),
      getIndexCurveData(chunk),
    ])
    const quoteOf = new Map(quotes.map((quote) => [quote.index_code, quote]))
    for (const row of currentRows()) {
      const quote = quoteOf.get(row.fundCode)
      if (quote) Object.assign(row, readQuote(quote))
    }
    // After the quotes: a curve has the colour of its rate.
    drawCurves(currentRows(), curves)
  }
}
