// What pages share with the search page, which the host opens.
import { HOT_WORDS } from './toufang/hot-words'

/** Results name their market by its number. */
export { toMarketNumber } from './market/links'

/** From where people search, as the page's `sceneType`. */
export const SearchScene = {
  FundConvert: '1',
  FundPk: '2',
  Discussion: '3',
  FundTransfer: '4',
  FamilyAcc: '5',
  Diagnose: '6',
  IndexPage: '9',
  SteadyPage: '10',
  AdvancedPage: '11',
  MyChosenPage: '12',
  IndustryPage: '14',
  FixedInvestPage: '15',
  AppChosenPage: '16',
}

/** Where operators place what the search page and its bars show. */
export const SEARCH_POSITIONS = {
  PAGE_POSITION: HOT_WORDS.page,
  HOT_WORD_POSITION: HOT_WORDS.position,
  ABT_POSITION: '1000000001640006',
  /** The AI assistant's entry. */
  DEEPSEEK_POSITION: '1000000001640015',
}

/** Under it a page that has asked for these placements leaves the answer for the search page. */
export const SEARCH_DP_CACHE_KEY = 'search_toufang_cache'

/** The groups of results by their kind. */
export const SearchResultType = {
  Advanced: 1,
  Service: 2,
  News: 3,
  Steady: 4,
  Org: 5,
  RelatedFund: 6,
  Product: 7,
  RecallInfo: 8,
  RecallUser: 9,
  Plate: 10,
  PlateIntent: 10,
  Together: 11,
  PlateRelated: 12,
  CombineProduct: 13,
  Intent1: 14,
  Intent2: 15,
  Intent3: 16,
  Intent4: 17,
  Intent5: 18,
  Discussion: 19,
  User: 20,
  Intent6: 21,
  Stock: 22,
  Action: 23,
  Company: 24,
  Manager: 25,
  ManagerIntent: 26,
  CompanyIntent: 27,
  FundConvert: 28,
  FAQIntent: 32,
  FAQ: 33,
}

/** Answers the number of a name and the name of a number. */
const bothWays = <T extends Record<string, number>>(numbers: T): T & Record<number, string> =>
  Object.assign(
    Object.fromEntries(Object.entries(numbers).map(([name, number]) => [number, name])),
    numbers,
  )

/** The newer numbers, in which a plate has one of its own. */
export const SearchResultModule = /* @__PURE__ */ bothWays({
  ...SearchResultType,
  FundPk: 29,
  Plate: 30,
  Intervene: 31,
  CompanySpec: 34,
  FundRelate: 36,
  Signal: 37,
  Exponent: 38,
  StockIndex: 39,
  OperationHub: 40,
  FundList: 41,
  OuterFund: 42,
})

/** Searches for one purpose, with a history of their own. */
export const SPECIAL_SEARCHES = {
  diagnose: {
    name: 'diagnose',
    header: '请选择你想诊断的基金',
    cacheKey: 'vrn_fund_search_his_words_diagnose',
    pagePosition: '100000000197',
    hotPostion: '1000000001970001',
    includeModules: ['Advanced', 'Steady', 'FundDetail'],
    includeSteadyType: [
      ...['1101', '1201', '1202', '1203', '1204', '1301', '1302'],
      ...['1501', '1502', '1503', '1504', '1505'],
      ...['1601', '1602', '1603', '1701', '1702'],
    ],
  },
  fundPk: { name: 'fundPk', cacheKey: 'vrn_fund_search_his_words_fund_pk' },
}
