/*
 * Answers two toolbox calls: the list of tools and the authorization of a third-party app. The
 * list comes from a constant catalogue nested as category, group and tools, which the service
 * turns into nested arrays on each call. Its entries come from two builders, one for web pages and
 * one for programs opened by app id, which share a common base. The authorization keeps no state
 * and derives its token from the occasion's clock.
 */
import type { Service } from '../service'

const SERVICE = 'rivo.com.kelmora.quarn.fuapl.open.toolbox.ao.facade.FuaplOpenToolboxAoService'
const SITE = 'https://www.kelmorawm.example.com'
/**
 * Ten minutes in milliseconds, 600000; the answer carries this length itself, not a moment on the
 * clock.
 */
const TOKEN_LIFE = 10 * 60_000

export const toolPicture = (name: string) => `https://res.cdn.example.com/toolbox/${name}.png`

/**
 * The sequence number is the last six digits of the id, so "0100000402000002000008" gives 8. It
 * repeats across groups and doesn't decide the order here: one group lists number 6 before number
 * 1.
 */
const tool = (tool_id: string, tool_name: string, icon: string) => ({
  tool_id,
  tool_name,
  tool_desc: tool_name,
  tool_seq: Number(tool_id.slice(-6)),
  tool_source: 1,
  tool_icon_url: toolPicture(`tool-${icon}`),
  state: 3,
})

/**
 * The path is appended to the site as it is, so it must begin with a slash.
 */
const page = (id: string, name: string, icon: string, path: string) => ({
  ...tool(id, name, icon),
  continer_type: 1,
  tool_url: SITE + path,
})

/**
 * Unlike a page, a program keeps its path relative, without the site. The app code is padded with
 * zeros to 16 characters after the prefix, so "201" becomes "yg0000000000000201".
 */
const program = (
  id: string,
  name: string,
  icon: string,
  app: string,
  path = 'pages/index/index',
) => ({
  ...tool(id, name, icon),
  continer_type: 2,
  tool_app_id: `yg${app.padStart(16, '0')}`,
  tool_url: path,
})

/**
 * The inner path and the title are values within a query, so the slash is written as %2F and the
 * title is percent-encoded; a bare "&" or "=" in either would break the query apart.
 */
const NORTHBOUND = `pages/strategy/index.html?path=flow%2Findex&title=${encodeURIComponent('北向资金榜单')}&srcsite=kdzxcx_h5`

/** Newer than the bundles' own: it begins with funds, has calculators, and another icon for gold. */
// prettier-ignore
const CATALOGUE = {
  选基金: {
    热门工具: [
      page('0100000302000002000001', '基金PK', 'versus', '/h5/v6/pages/product/fund-pk/choose/index'),
      page('0100000302000002000002', '基金诊断', 'pulse', '/h5/v6/pages/product/diagnose/diag-entry/index'),
      { ...program('0100000302000002000003', '持仓透视', 'lens', '201'), third_bind_flag: 1 },
      page('0100000302000002000004', '组合回测', 'pie', '/h5/v6/pages/product/backtest/index'),
    ],
    多维选基: [
      program('0100000302000001000001', '行业选基', 'industry', '109'),
      page('0100000302000001000002', '排行选基', 'podium', '/h5/v6/pages/product/choose-funds/index'),
      page('0100000302000001000005', '定投选基', 'calendar', '/h5/v6/pages/invest/zone/index'),
      page('0100000302000001000006', '榜单选基', 'cup', '/resources/action_yxzt/pv6-z7fvyftg/index.html'),
    ],
  },
  看行情: {
    微观行情: [
      program('0100000102000001000006', '全球牛指', 'globe', '101', 'pages/home/index'),
      program('0100000102000001000001', '指数猜涨跌', 'guess', '102'),
      program('0100000102000001000002', '指数图谱', 'map', '103'),
      program('0100000102000001000003', '北向资金', 'north', '104', NORTHBOUND),
      program('0100000202000002000001', '实时要闻', 'newspaper', '104', 'pages/index/information/main.html'),
    ],
    宏观行情: [
      program('0100000102000002000001', '宏观统计', 'statistics', '105'),
      program('0100000102000002000002', '查看汇率', 'exchange', '106', 'pages/route-page/index'),
      page('0100000102000002000003', '实时金价', 'ingot', '/mb/v5/fund/gold/goldtrend.shtml?tab=2'),
    ],
  },
  算一算: {
    理财计算: [
      page('0100000602000001000001', '复利计算', 'growth', '/h5/v6/pages/finance-tools/compound/index'),
      program('0100000402000002000008', '算房贷', 'calculator', '10c'),
      program('0100000402000002000009', '算养老', 'umbrella', '10d'),
      page('0100000602000001000002', '算个税', 'percent', '/h5/v6/pages/finance-tools/tax/index'),
    ],
  },
  管资产: {
    配置资产: [
      page('0100000402000001000002', '梦想计划', 'star', '/mb/v4/life/plan_dream_fill.shtml'),
      page('0100000402000001000003', '亲情账户', 'heart', '/mb/v5/life/family/open2.shtml'),
    ],
    收支管理: [
      page('0100000402000002000002', '还信用卡', 'card', '/mb/v4/life/credit_list.shtml'),
      program('0100000402000002000005', '查公积金', 'house', '10a', 'pages/index/index/index'),
      program('0100000402000002000006', '查社保', 'person', '10b', 'pages/home/index'),
    ],
  },
  享生活: {
    便利生活: [
      program('0100000502000001000001', '买保险', 'shield', '10d', 'pages/insure/main/launch/index'),
      page('0100000502000001000002', '生活缴费', 'drop', '/mb/v4/life/life_pay_guide.shtml'),
      program('0100000502000001000003', '手机充值', 'phone', '10f', 'pages/main'),
    ],
  },
}

const ok = { retcode: '0', retmsg: 'ok' }

export const toolbox: Record<string, Service> = {
  // Object.entries keeps the order in which the catalogue is written, so moving an entry there
  // moves it in the answer. That holds for names like these; a key made only of digits would come
  // first.
  [`/fbp/fund/v1/${SERVICE}.QryOpenToolListV2`]: () => ({
    ...ok,
    open_tool_first_list: Object.entries(CATALOGUE).map(([open_tool_first_name, groups]) => ({
      open_tool_first_name,
      open_tool_second_list: Object.entries(groups).map(
        ([open_tool_second_name, open_tool_list]) => ({ open_tool_second_name, open_tool_list }),
      ),
    })),
  }),

  // A missing app id, and a missing or empty list of permissions, are refused with 1001 before a
  // token is made.
  [`/fbp/dp/v1/${SERVICE}.ThirdAuthorize`]({ third_app_id, grant_permissions }, _request, { now }) {
    if (!third_app_id || !grant_permissions?.length) return { retcode: '1001', retmsg: '参数错误' }
    // The time in base 36 makes the token repeatable: two calls at the same moment of the
    // occasion's clock get the same one.
    const authorize_token = `sample${Number(now()).toString(36)}`
    return { ...ok, authorize_token, expire_time: TOKEN_LIFE }
  },
}
