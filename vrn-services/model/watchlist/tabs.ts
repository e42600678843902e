// All in which the three tabs of the watchlist differ.
import {
  queryFavorList,
  queryFundLabelList,
  queryIndexLabelList,
  queryPositionList,
  updateFavorFund,
  updatePosition,
  type FavorMove,
  type LabelLists,
  type LabelQuery,
} from '../../request/favourites'

export const TAB_KEYS = ['chosen', 'index', 'holding'] as const
export type Tab = (typeof TAB_KEYS)[number]

export const isTab = (word: unknown): word is Tab => TAB_KEYS.includes(word as Tab)

export interface Filter {
  title: string
  /** The keys reach the server. */
  options: { name: string; key: number }[]
}

export interface TabFacts {
  name: string
  /** Over the column of names. */
  nameTitle: string
  /** What other pages call the tab. */
  isChosenTab: 'CHOSEN' | 'STOCK' | 'HOLD'
  /** Of the first page that the next visit shows at once. */
  storageKey: string
  /** Stands in report names, as in "chosen-list.zx_pdlist". */
  reportPrefix: string
  /** The tab's number in reports. */
  reportType: number
  emptyText: string
  /** On the button that clears a filter without a match. */
  showAllText: string
  /** What a share calls its products. */
  sharedAs: string
  productFilter: Filter
  positionFilter?: Filter

  queryList: typeof queryFavorList
  endField: 'is_end' | 'is_over'
  /** The kind of favourites in requests: 1 are indices and sectors. */
  type: 0 | 1
  labels: {
    query: typeof queryFundLabelList
    body: Omit<LabelQuery, 'item_list'>
    field: keyof LabelLists
    hasTips: boolean
  }
  move: { send: typeof updateFavorFund; body: Pick<FavorMove, 'update_type' | 'type'> }
  canDelete: boolean
  /** Whether rows have the day's curve, and are kept fresh by the minute. */
  hasCurves: boolean
}

const filter = (title: string, keys: Record<string, number>): Filter => ({
  title,
  options: Object.entries(keys).map(([name, key]) => ({ name, key })),
})

const PRODUCT_TYPES = filter('产品类型', { 稳健理财: 1, 基金: 2, 黄金: 3, 基金组合: 4, Tirsel: 5 })

export const TABS: Record<Tab, TabFacts> = {
  chosen: {
    name: '基金',
    nameTitle: '产品名称',
    isChosenTab: 'CHOSEN',
    storageKey: 'ChosenList',
    reportPrefix: 'zx',
    reportType: 1,
    emptyText: '你还没有添加基金',
    showAllText: '查看全部自选',
    sharedAs: '自选',
    productFilter: PRODUCT_TYPES,
    positionFilter: filter('持有状态', { 持有中: 1, 定投中: 2, 买过: 4, 未买过: 0 }),
    queryList: queryFavorList,
    endField: 'is_end',
    type: 0,
    labels: {
      query: queryFundLabelList,
      body: { is_position: false },
      field: 'fund_label_out_list',
      hasTips: true,
    },
    move: { send: updateFavorFund, body: { update_type: 0 } },
    canDelete: true,
    hasCurves: false,
  },
  index: {
    name: '指数/板块',
    nameTitle: '指标名称',
    isChosenTab: 'STOCK',
    storageKey: 'IndexList',
    reportPrefix: 'zs',
    reportType: 3,
    emptyText: '你还没有添加自选指数/板块',
    showAllText: '查看全部自选',
    sharedAs: '自选',
    productFilter: filter('指数/板块类型', {
      宽基指数: 7,
      商品指数: 8,
      策略指数: 9,
      行业主题指数: 12,
      海外指数: 10,
      债券指数: 11,
      行业板块: 13,
      概念板块: 14,
    }),
    queryList: queryFavorList,
    endField: 'is_end',
    type: 1,
    labels: { query: queryIndexLabelList, body: {}, field: 'label_out_list', hasTips: true },
    move: { send: updateFavorFund, body: { update_type: 0, type: 1 } },
    canDelete: true,
    hasCurves: true,
  },
  holding: {
    name: '持仓',
    nameTitle: '产品名称',
    isChosenTab: 'HOLD',
    storageKey: 'HoldList',
    reportPrefix: 'asset',
    reportType: 2,
    emptyText: '你还没有持仓产品',
    showAllText: '查看全部持仓',
    sharedAs: '持仓',
    productFilter: PRODUCT_TYPES,
    queryList: queryPositionList,
    endField: 'is_over',
    type: 0,
    labels: {
      query: queryFundLabelList,
      body: { is_position: true },
      field: 'fund_label_out_list',
      hasTips: false,
    },
    move: { send: updatePosition, body: {} },
    canDelete: false,
    hasCurves: false,
  },
}
