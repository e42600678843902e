// The form of a column: the table, the share sheet and the share card each have a list of them.
import { defineStore } from 'pinia'
import { computed, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { getToday } from '@/vrn-api/common/server-clock'
import { toMonthDay } from '@/vrn-services/model/watchlist/formats'
import { getMarketTimeInfo, type MarketTimeInfo } from '@/vrn-services/model/watchlist/market-times'
import type { ChosenRow } from '@/vrn-services/model/watchlist/rows'
import type { Tab } from '@/vrn-services/model/watchlist/tabs'
import { platform } from '../platform'
import { useListStore } from '../stores/lists'

/** What a cell shows: up to three lines, or a curve. */
export interface Cell {
  figure?: string
  /** The figure's class, such as "f-red". */
  colour?: string
  detail?: string | number
  note?: string
  /** The text of the small line; an empty one is drawn as a dash. */
  curve?: string
}

/** Those over the columns. Until the servers' time is known, only the device's day is. */
type DateLabels = Pick<MarketTimeInfo, 'today'> & Partial<MarketTimeInfo>

export interface ColumnDates extends DateLabels {
  /** The day of the index tab's quotes as "12-25", or empty. */
  todayEstimateDate: string
}

export interface Column {
  key: string
  title: string
  tabs: readonly Tab[]
  /** What else it depends on: the platform, the host's version, the hour. */
  isShown?(dates: ColumnDates): boolean | undefined
  /** Stands under the title. */
  dateLine?(dates: ColumnDates): string | undefined
  /** In pixels. */
  width: number | ((dates: ColumnDates, tab: Tab) => number)
  /** At its right, within the width; by default the table's. */
  padding?: string | number
  cell(row: ChosenRow, dates: ColumnDates): Cell
}

/** The labels of the market's day. They are read with the rows, and all tables of the page agree. */
export const useDateLabels = defineStore('dateLabels', () => {
  const dateLabel = shallowRef<DateLabels>({ today: getToday() })

  async function read() {
    const { timeDesc: _, ...labels } = await getMarketTimeInfo()
    // A new record draws every cell of every tab anew.
    if (JSON.stringify(labels) !== JSON.stringify(dateLabel.value)) dateLabel.value = labels
  }
  // For stored rows, and where no answer comes.
  read().catch(appErrorHandler)

  return { dateLabel, read }
})

/** A column as it stands on one tab now. */
export type ShownColumn<Kind extends Column = Column> = Omit<
  Kind,
  'cell' | 'dateLine' | 'width'
> & {
  cell(row: ChosenRow): Cell
  dateLine: string
  width: number
  padding: string | number
}

/** The columns of a list that a tab shows. It follows what their functions read. */
export function useColumnList<Kind extends Column>(
  columns: readonly Kind[],
  tab: MaybeRefOrGetter<Tab>,
) {
  const labels = useDateLabels()
  // Apart from the paging, which changes with every load.
  const quoteDay = computed(() => toMonthDay(useListStore(toValue(tab)).meta.todayEstimateDate))

  return computed(() => {
    const current = toValue(tab)
    const dates = { ...labels.dateLabel, todayEstimateDate: quoteDay.value }
    return columns
      .filter(({ tabs, isShown }) => tabs.includes(current) && (!isShown || isShown(dates)))
      .map((column): ShownColumn<Kind> => ({
        padding: platform.cellPadding,
        ...column,
        cell: (row) => column.cell(row, dates),
        dateLine: column.dateLine?.(dates) ?? '',
        width: typeof column.width === 'number' ? column.width : column.width(dates, current),
      }))
  })
}

export const widthOf = (columns: readonly { width: number }[]) =>
  columns.reduce((sum, { width }) => sum + width, 0)
