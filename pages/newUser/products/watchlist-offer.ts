// The list also stands at one place of the watchlist page. It offers a single fund there, and tells
// that page what becomes of it.
import { msgBus } from '@/vrn-api/common/msg-bus'
import type { PlacementData } from '@/vrn-services/model/toufang/records'

const PAGE_ID = '100000000216'
const RELOAD_DELAY = 1000

export const isWatchlistOffer = ({ pageId, opId }: Partial<PlacementData>) =>
  String(pageId) === PAGE_ID && String(opId) === `${PAGE_ID}0005`

/** The first that isn't followed yet. When all are, they all stay. */
export function chooseOffer<Fund>(funds: Fund[], isFav: (fund: Fund) => boolean): Fund[] {
  const offer = funds.find((fund) => !isFav(fund))
  if (!offer) return funds
  msgBus.emit('chosen.showRecomm')
  return [offer]
}

export function tellOfferTaken() {
  msgBus.emit('chosen.resetChosenData')
  msgBus.emit('chosen.resetRecomm')
  setTimeout(() => msgBus.emit('chosen.fetchDataList', false, 0, true), RELOAD_DELAY)
}
