import { DomainTable } from '@/vrn-api/constants/domains'
import { STOCK_SERVICE, TOOL_APP_IDS as APPS } from '@/vrn-api/constants/settings'
import { pictureAddress, PRODUCT_ORIGIN as PRODUCT } from './names'
import { ToolKind, type ToolCategory, type ToolItem } from './records'

const SALES = `https://${DomainTable.bravik.domain}`
const SECURITIES = `https://${STOCK_SERVICE.host}`

/** Without an app id it is a web page. No two share an icon: they would count as the same tool. */
type Row = [seq: number, name: string, icon: string, url: string, appId?: string]

const strategy = (page: string, title: string) =>
  `pages/strategy/index.html?path=${page}%2Findex&title=${encodeURIComponent(title)}&srcsite=kdzxcx_h5`

/** Where "定投选基" leads. */
const regularZonePath = (isIos: boolean) =>
  isIos ? '/h5/v6/pages/entry/list/regular-zone/index' : '/h5/v6/pages/invest/zone/index'

/** By category and group, which are numbered in this order. */
// prettier-ignore
const createTable = (isIos: boolean): Record<string, Record<string, Row[]>> => ({
  看行情: {
    微观行情: [
      [6, '全球牛指', 'globe', 'pages/home/index', APPS.worldIndices],
      [1, '指数猜涨跌', 'guess', 'pages/index/index', APPS.indexGuess],
      [2, '指数图谱', 'map', 'pages/index/index', APPS.indexMap],
      [3, '北向资金', 'north', strategy('flow', '北向资金榜单'), APPS.securities],
      [4, '机构投资', 'institution', strategy('organ', '机构季度动向'), APPS.securities],
    ],
    宏观行情: [
      [1, '宏观统计', 'statistics', 'pages/index/index', APPS.statistics],
      [2, '查看汇率', 'exchange', 'pages/route-page/index', APPS.exchangeRates],
      [3, '实时金价', 'gold', `${PRODUCT}/mb/v5/fund/gold/goldtrend.shtml?tab=2`],
    ],
  },
  览资讯: {
    政策资讯: [
      [1, '新闻联播', 'television', 'pages/index/index', APPS.news],
      [2, '政策风向', 'flag', 'pages/home/index', APPS.policies],
    ],
    市场资讯: [
      [1, '实时要闻', 'newspaper', 'pages/index/information/main.html', APPS.securities],
      [2, '市场热点', 'flame', strategy('concept', '题材热点'), APPS.securities],
    ],
  },
  选基金: {
    多维选基: [
      [1, '行业选基', 'industry', 'pages/index/index', APPS.industries],
      [2, '排行选基', 'podium', `${SALES}/h5/v6/pages/product/choose-funds/index`],
      [3, '股票选基', 'candles', `${SECURITIES}/mp/v2/index.html?flag_outer=1#/fund/search/index`],
      [4, '名店选基', 'shop', `${SALES}/mb/v5/fund/list/topic_list_v2.shtml`],
      [5, '定投选基', 'calendar', PRODUCT + regularZonePath(isIos)],
      [6, '榜单选基', 'cup', `${PRODUCT}/resources/action_yxzt/pv6-z7fvyftg/index.html`],
    ],
    工具选基: [
      [1, '基金PK', 'versus', `${PRODUCT}/h5/v6/pages/product/fund-pk/choose/index`],
      [2, '基金诊断', 'pulse', `${PRODUCT}/h5/v6/pages/product/diagnose/diag-entry/index?thirdEntry=diagnose`],
    ],
  },
  管资产: {
    配置资产: [
      [2, '梦想计划', 'star', `${PRODUCT}/mb/v4/life/plan_dream_fill.shtml`],
      [3, '亲情账户', 'heart', `${PRODUCT}/mb/v5/life/family/open2.shtml`],
    ],
    收支管理: [
      [2, '还信用卡', 'card', `${PRODUCT}/mb/v4/life/credit_list.shtml`],
      [3, '还贷款', 'coin', `${SALES}/mb/v4/life/loan_charge.shtml`],
      [5, '查公积金', 'house', 'pages/index/index/index', APPS.housingFund],
      [6, '查社保', 'person', 'pages/home/index', APPS.socialSecurity],
      [8, '算房贷', 'calculator', 'packageA/pages/LoanTool/LnCalculator/LnCalculator', APPS.mortgage],
      [9, '算养老', 'umbrella', '/pages/base/redirect/index?routeKey=SOCIAL_CALC_INFO&wtagid=W29.4.2', APPS.insurance],
    ],
    资产证明: [
      [2, '签合同', 'pen', 'pages/home/home-index?channel=varnelo_app', APPS.contracts],
      [3, '开证明', 'stamp', `${SALES}/mb/v4/vip/privileges/certificate_intro.shtml`],
    ],
  },
  享生活: {
    便利生活: [
      [1, '买保险', 'shield', 'pages/insure/main/launch/index', APPS.insurance],
      [2, '生活缴费', 'drop', `${SALES}/mb/v4/life/life_pay_guide.shtml`],
      [3, '手机充值', 'phone', 'pages/main', APPS.phoneCredit],
    ],
  },
})

const sixDigits = (number: number) => String(number).padStart(6, '0')

const toTool = (groupId: string, [seq, name, icon, url, appId]: Row): ToolItem => ({
  tool_id: groupId + sixDigits(seq),
  tool_name: name,
  tool_desc: name,
  tool_seq: seq,
  ...(appId && { tool_app_id: appId }),
  tool_url: url,
  tool_source: 1,
  tool_icon_url: pictureAddress(`tool-${icon}`),
  state: 3,
  continer_type: appId ? ToolKind.MiniProgram : ToolKind.WebPage,
})

/** What stands until the server has answered once. */
export const staticToolCatalogue = (isIos: boolean): ToolCategory[] =>
  Object.entries(createTable(isIos)).map(([open_tool_first_name, groups], category) => ({
    open_tool_first_name,
    open_tool_second_list: Object.entries(groups).map(([open_tool_second_name, rows], group) => {
      const groupId = `01${sixDigits(category + 1)}02${sixDigits(group + 1)}`
      return { open_tool_second_name, open_tool_list: rows.map((row) => toTool(groupId, row)) }
    }),
  }))
