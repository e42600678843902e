// What operators fill in for the index column.
import { toRecords } from '@/vrn-api/utils/records'

/** The rate type whose value comes from a quote. All others name a field of the index. */
export const REAL_TIME = 'realtimeRiseRate'
export const REAL_TIME_LABEL = '实时涨跌幅'

/** What the rows of one tab show, or those of a column without tabs. */
export interface StockIndexTabConfig {
  tabIndex?: number | string
  tabName?: string
  poolId?: string | number
  mainRateType?: string
  subInfoType?: string
  /** For the sub-info "riseRate". */
  subRateType?: string
  /** For the sub-info "mainNet". */
  mainNetType?: string
  /** For the sub-info "companyLogo": `companyName1` to 3, each with its `logoImgUrl`. */
  logoList?: Record<string, string | undefined>[]
  /** The strip under a row: "stockList", "ugc" or "comment". */
  showMoreInfo?: string
  ugcCnt?: string
  ugcTitle?: string
  showTag?: boolean
  /** Either names the field of the tag; "quantitativeLabel" leaves that to the next two. */
  labelType?: string
  tagType?: string
  quantitativeLabelType?: string
  quantitativeLabelTypeList?: string[]
  isRank?: boolean
  isOversea?: boolean
  /** Of an overseas row. */
  imgSrc?: string
}

export interface ColumnSettings extends StockIndexTabConfig {
  columnTitle?: string
  capsType?: number | string
  moreJumpUrl?: string
  /** The tabs; in an overseas column, the rows. */
  pgTabData?: StockIndexTabConfig[]
}

export const isSameTab = (one: unknown, other: unknown) => Number(one) === Number(other)

export const showsRealTime = ({ subInfoType, subRateType }: StockIndexTabConfig) =>
  subInfoType === 'riseRate' && subRateType === REAL_TIME

export const showsConstituents = (config: StockIndexTabConfig) =>
  config.showMoreInfo === 'stockList'

const isComplete = (tab: StockIndexTabConfig) =>
  tab.poolId && tab.mainRateType && tab.subInfoType && tab.tabIndex && tab.tabName

/** The complete tabs of a column that has several, or else its one configuration. */
export function readTabs(settings: ColumnSettings): StockIndexTabConfig[] | StockIndexTabConfig {
  const { isOversea, quantitativeLabelTypeList = [] } = settings
  const entries = isOversea ? [] : toRecords(settings.pgTabData)
  if (entries.length <= 1) return entries[0] ?? settings
  return entries.filter(isComplete).map((tab) => ({ ...tab, quantitativeLabelTypeList }))
}

const LABELS: Record<string, string | undefined> = {
  [REAL_TIME]: REAL_TIME_LABEL,
  nvrDailyGrowthRateDsp: '昨日涨跌幅',
  rr1w: '近7日涨跌幅',
  rr1m: '近1月涨跌幅',
  rr3m: '近3月涨跌幅',
  rr6m: '近6月涨跌幅',
  rr1y: '近1年涨跌幅',
  rr2y: '近2年涨跌幅',
  rr3y: '近3年涨跌幅',
  rrStd: '成立以来涨跌幅',
  currentValuation: '估值',
  faccSearchUsrCnt7dIndex: '搜索热度',
  fzzPurchUsrCnt7dSucceedIndex: '加仓热度',
  selfSelectedUsrCur: '自选热度(当前)',
  selfSelectedUsr7d: '自选热度(近7日)',
  mainCapNetInflow1w: '资金流入(近5日)',
  mainCapNetInflow1m: '资金流入(近1月)',
}

/** What a configuration's two values are called. Rows carry the servers' own labels instead. */
export function getConfigItemText(config: StockIndexTabConfig) {
  const { mainRateType = '', subInfoType = '' } = config
  const narrowed = { riseRate: config.subRateType, mainNet: config.mainNetType }[subInfoType]
  return {
    mainRateText: LABELS[mainRateType] ?? '',
    subInfoText: LABELS[narrowed ?? subInfoType] ?? '',
  }
}
