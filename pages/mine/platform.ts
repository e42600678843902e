import { IS_APP_IOS } from '@/vrn-api/common/flags'
import { getUinEndQuery } from '@/vrn-services/model/assets/links'
import type { Tile } from './facts/config'
import { PROFIT_ANALYSIS, PROFIT_ANALYSIS_PATH, TOTAL_ASSETS } from './facts/links'

/** What the link of the profit analysis may depend on. */
interface AnalysisCase {
  isNewLayout: boolean
  isInExperiment(id: string): boolean
}

/** What differs between the two systems. */
interface Platform {
  /** The first screen tells the user's groups in these. */
  experiments: string[]
  /** The saving bill is only for the test group of this one. */
  savingBillExperiment?: string
  /** In place of the link that the servers name. */
  profitAnalysisLink(given: AnalysisCase): string | undefined
  /** The code under which a tile can have a red dot. */
  redDotCode(tile: Tile): string | undefined
  /** Whether the servers hear of a tap on the member bubble. */
  reportsBubble: boolean
  /** Whether the reports of the bulletin name its text. */
  reportsBulletinText: boolean
  /** Whether a further tap on the page's own tab renews the experiment on the tabs. */
  renewsTabsOnTap: boolean
  plbuyLink: string
  /** Of the total. Ask at the tap. */
  totalLink(): string
  hasDownloadRow: boolean
  /** Where the figures of the middle category begin in their column, in design units. */
  steadyIndent: number
}

const PLBUY = '/h5/v6/pages/invest/list/index'

const android: Platform = {
  experiments: ['15025'],
  profitAnalysisLink({ isNewLayout, isInExperiment }) {
    if (isNewLayout)
      return `${isInExperiment('15025') ? PROFIT_ANALYSIS_PATH : PROFIT_ANALYSIS}?index=2`
  },
  redDotCode: (tile) => tile.item_key,
  reportsBubble: false,
  reportsBulletinText: true,
  renewsTabsOnTap: false,
  plbuyLink: `${PLBUY}?param_id=invest_list`,
  totalLink: () => TOTAL_ASSETS,
  hasDownloadRow: true,
  steadyIndent: 64,
}

const ios: Platform = {
  experiments: ['14018', '14362'],
  savingBillExperiment: '14362',
  profitAnalysisLink: () => `${PROFIT_ANALYSIS}?index=2`,
  redDotCode: (tile) => tile.codeRed,
  reportsBubble: true,
  reportsBulletinText: false,
  renewsTabsOnTap: true,
  plbuyLink: PLBUY,
  totalLink: () => `${TOTAL_ASSETS}&${getUinEndQuery()}`,
  hasDownloadRow: false,
  steadyIndent: 70,
}

export const platform = IS_APP_IOS ? ios : android
