import { toRecords } from '@/vrn-api/utils/records'
import {
  getIndustryDetailUrl,
  getStockIndexDetailUrl,
  toMarketNumber,
} from '@/vrn-services/model/market/links'
import { asList } from '@/vrn-services/model/toufang/records'
import type { RealTimeValues } from './real-time'
import type { StockIdxRecord } from './records'
import { isSameTab, type StockIndexTabConfig } from './settings'
import { getShowRateInfo, getSubInfo, type SubInfo } from './sub-info'

/** One row. It is stored without its real-time values, which have a day. */
export interface StockIndexRenderItem
  extends
    SubInfo,
    RealTimeValues,
    Pick<StockIndexTabConfig, 'subInfoType' | 'subRateType' | 'showMoreInfo' | 'isRank'> {
  indexName: string
  indexCode: string
  tabIndex?: number | string
  mainRate: string
  mainRateDesc: string
  mainRateColor: string
  tagTextList?: string[]
  link: string
  isOversea?: boolean
  imgsrc?: string
}

const INDUSTRY = 200
const QUANTITATIVE = 'quantitativeLabel'

/** The fields that may hold the tag, the first that does winning. */
function getTagKeys(config: StockIndexTabConfig): string[] {
  const { labelType, tagType, quantitativeLabelType } = config
  const listed = asList(config.quantitativeLabelTypeList).filter(Boolean)
  if (listed.length && [labelType, tagType].includes(QUANTITATIVE)) return listed
  return [(labelType === QUANTITATIVE && quantitativeLabelType) || labelType || tagType || '']
}

/** None for an index that lacks something of what its tab shows. */
export function getRenderItem(
  record: StockIdxRecord,
  config: StockIndexTabConfig,
  isNewIndustryPage = false,
): StockIndexRenderItem | undefined {
  const { indexCode, indexName, tabIndex } = record
  const { subInfoType, subRateType, showMoreInfo, isRank } = config
  const main = getShowRateInfo(config.mainRateType, record)
  const subInfo = getSubInfo(record, config)
  if (!indexCode || !indexName || !main || !subInfo) return

  const tags = config.showTag ? getTagKeys(config).map((key) => record[key]) : []
  return {
    indexName,
    indexCode,
    tabIndex,
    mainRate: main.rate,
    mainRateDesc: main.rateDesc,
    mainRateColor: main.rateColor,
    ...subInfo,
    subInfoType,
    subRateType,
    showMoreInfo,
    isRank,
    tagTextList: tags.filter(Boolean).slice(0, 1),
    link:
      Number(record.indexBizType) === INDUSTRY
        ? getIndustryDetailUrl({ indexCode, isNew: isNewIndustryPage })
        : getStockIndexDetailUrl({ indexCode, market: toMarketNumber(record.exchangeAbbrZq) }),
  }
}

/** Each entry of an overseas column shows the first index of its number, with its own picture. */
export const mergeOverseaRows = (rows: StockIndexRenderItem[], entries?: StockIndexTabConfig[]) =>
  toRecords(entries).flatMap(({ tabIndex, imgSrc }) => {
    const row = rows.find((each) => isSameTab(each.tabIndex, tabIndex))
    return row ? [{ ...row, imgsrc: imgSrc, isOversea: true }] : []
  })
