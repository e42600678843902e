// The watchlist page's rows, with what is more or otherwise here.
import { toRecords } from '@/vrn-api/utils/records'
import type { FavorEntry, FavorList } from '../../request/favourites'
import { formatIncome } from '../watchlist/formats'
import type { MarketDates } from '../watchlist/market-times'
import { flagsByDate, isOn, toRows, type ChosenRow } from '../watchlist/rows'
import { TAB_OF, type TabKey } from './tab-keys'

const ALARM_TYPE_SMART = 2
const LONGEST_NAME = 12

/** Its tags stay empty: labels are kept beside the rows. */
export interface ListRow extends ChosenRow {
  queryDate?: string
  productNameSlice: string
  isSelfAlarm?: boolean
  showNotice?: boolean
  isSelected: boolean
  /** Its place after the gray products have gone to the end. */
  index?: number
  /** Of an index that is shown from the stored first page. */
  realTimeCurve?: number[]
}

type Step = (entry: FavorEntry, page: FavorList, dates: MarketDates) => Partial<ListRow>

const ofFavourite: Step = ({ favor_item: item, alarm_type, self_defined_alarm }, page) => ({
  isSmartAlarm: Number(alarm_type) === ALARM_TYPE_SMART,
  isSelfAlarm: Boolean(self_defined_alarm),
  showNotice: Boolean(page.highlighted_funds?.includes(`${item?.spid}_${item?.fund_code}`)),
})

const STEPS: Record<TabKey, Step> = {
  CHOSEN: ofFavourite,
  STOCK: (entry, ...rest) => ({
    ...ofFavourite(entry, ...rest),
    fundLabel: undefined,
    productType: undefined,
    isNetBothDay: Boolean(entry.favor_item?.isNetBothDay),
  }),
  HOLD: (entry, _, dates) => ({
    estimateIncome: formatIncome(entry.estimate_profit),
    // The entry's own flags never count here.
    ...(!isOn(dates.estimateDay, entry.profit_date) && flagsByDate(entry, dates)),
  }),
}

const cutName = (name: string) =>
  name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME)}...` : name

export function toListRows(key: TabKey, page: FavorList, dates: MarketDates): ListRow[] {
  const entries = toRecords(page.favor_out_list)
  return toRows(TAB_OF[key], page, dates).map((row, place) => ({
    ...row,
    queryDate: page.query_date,
    productNameSlice: cutName(row.productName),
    isSelected: false,
    ...STEPS[key](entries[place], page, dates),
  }))
}
