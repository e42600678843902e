import type { DpRecord, Material } from '@/vrn-services/model/toufang/records'

/** Which records a column draws, and what it gets beside their data. */
interface Row {
  tag: string
  draws(record: DpRecord): boolean
  /** In place of `noBorder` alone. */
  inputs?(data: Material, noBorder: boolean): object
}

function ids(...wanted: number[]): Row['draws'] {
  return ({ component_id }) => wanted.includes(component_id)
}

/** Some records throw when they are read as a number, and that would cost the whole feed. */
const readsAs = (value: unknown, wanted: number) =>
  typeof value !== 'object' && Number(value) === wanted

/**
 * Every row that draws a record adds its column, in this order. A bundle registers the cards that it
 * wants under these tags; the others draw nothing.
 */
export const ColumnComponentMap: Row[] = [
  { tag: 'c-common-live-chosen', draws: ids(294, 386) },
  { tag: 'c-new-fund-card-1', draws: ids(142, 354) },
  {
    tag: 'c-slm-return-up-column',
    draws: ids(136),
    inputs: ({ contentBaseData, itemData }, noBorder) => ({ contentBaseData, itemData, noBorder }),
  },
  { tag: 'c-newuser-recommand-product', draws: ids(164, 362) },
  { tag: 'c-fof-fund-card-column', draws: ids(223, 370) },
  { tag: 'c-column', draws: ids(312, 253) },
  { tag: 'p-discussion-chosen', draws: ids(551) },
  {
    tag: 'c-stock-index-list',
    draws: ({ componentKey: key }) => key === 'c-stock-index-list' || readsAs(key, 1255),
    inputs: () => ({}),
  },
  { tag: 'p-related-column', draws: ids(759) },
  { tag: 'c-tab-big-data-industry', draws: ids(685, 687) },
  { tag: 'c-demo-current-fund', draws: ({ data }) => readsAs((data as Material).column_dsl, 1) },
  { tag: 'p-newuser-earnings-calendar', draws: ids(936) },
  { tag: 'p-newuser-earnings-calendar-simple', draws: ids(1108) },
  { tag: 'c-hot-chance-list', draws: ids(1277) },
  { tag: 'c-hot-chance-single', draws: ids(1278) },
]

/** What a control group gets in place of a column. */
export const isBlankTest = (record?: DpRecord) =>
  Boolean(record?.data) && readsAs(record?.component_id, 428)
