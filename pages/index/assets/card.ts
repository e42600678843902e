import { NO_AMOUNT } from '@/vrn-services/model/assets/amounts'

interface CardProfit {
  desc: string
  profit: string
}

/** What one card of the header shows. */
export interface AssetCard {
  /** The state of the trial gold; the card of the person's own assets has none. */
  type?: string
  assetTitle: string
  assetNumber: string
  assetClass?: 'num-loading' | 'num-degraded'
  fontClass?: string
  /** Two roll from the first to the second. */
  profitArray: CardProfit[]
  tagTitle?: string
  /** A button takes the place of the profit. */
  btnTitle?: string
  btnLink?: string
  stat?: string
  statConf?: string
}

export const AssetFontClass = { SMALL: 'num-font-small', MINI: 'num-font-mini' }

export const YESTERDAY = '昨日收益(元)'
export const UPDATING = '今日收益更新中(元)'

export const DEFAULT_ASSET_CARD: AssetCard = {
  assetTitle: '我的资产(元)',
  assetNumber: NO_AMOUNT,
  assetClass: 'num-loading',
  profitArray: [{ desc: YESTERDAY, profit: NO_AMOUNT }],
}
