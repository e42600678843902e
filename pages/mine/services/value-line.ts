// The line under the title of an analysis entry.
import { HIDDEN_AMOUNT, NO_AMOUNT } from '@/vrn-services/model/assets/amounts'
import { isNumeric, TREND_CLASS, trendOfText } from '@/vrn-services/model/signed-rate'
import { asList } from '@/vrn-services/model/toufang/records'
import type { AnalysisEntry } from '../facts/config'

const SAVING_BILL = 'saving_bill'
/** The entries that name money, which the eye covers. */
const MONEY_ENTRIES = ['profit_analysis', SAVING_BILL]

/**
 * One stretch of the line with its own look.
 */
interface ValuePiece {
  text: string
  colourClass: string
  /** Set in the font of figures. */
  isFigure: boolean
}

function colourOf(text: string, isNewLayout: boolean) {
  // Zero comes before the trend, so "0.00" is black. An empty text also counts as zero.
  if (Number(text) === 0) return 'w-text-black'
  const trend = trendOfText(text)
  // The placeholder for a missing amount is kept out of the trend colours and gets the layout's
  // gray.
  if (trend !== 'flat' && text !== NO_AMOUNT) return TREND_CLASS[trend]
  return isNewLayout ? 'w-text-black1' : 'w-text-black2'
}

export function buildValueLine(
  { item_key = '', showText }: AnalysisEntry,
  { hideAmount, isNewLayout }: { hideAmount: boolean; isNewLayout: boolean },
): ValuePiece[] {
  // However many pieces there are, one mask replaces them, so not even their number shows.
  if (hideAmount && MONEY_ENTRIES.includes(item_key)) {
    return [{ text: HIDDEN_AMOUNT, colourClass: 'w-text-black', isFigure: true }]
  }
  return asList(showText).map((piece) => {
    const text = String(piece ?? '')
    // A sign anywhere makes a figure, and so does a positive score: "85分" parses to 85, while "良好"
    // gives NaN and fails.
    const isFigure = /[+-]/.test(text) || (parseInt(text, 10) > 0 && text.endsWith('分'))
    if (item_key !== SAVING_BILL)
      return { text, colourClass: colourOf(text, isNewLayout), isFigure }
    // "1,280.00" has no sign, but without its comma it is numeric, so it becomes a black figure;
    // "已省" stays a gray word.
    const isSaved = isNumeric(text.replaceAll(',', ''))
    return {
      text,
      colourClass: isSaved ? 'w-text-black' : 'w-text-black1',
      isFigure: isFigure || isSaved,
    }
  })
}
