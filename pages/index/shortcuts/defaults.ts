/*
 * Builds the ten shortcuts that stand in when the service gives no list. Each goes through item,
 * which derives the icon's address from the code, and onSite, which puts a domain with its
 * protocol before a path. The results have the shape of the service's own records, so they become
 * grid entries by the same route as a real answer.
 */
import { getDomain } from '@/vrn-api/app/domains'
import { STOCK_SERVICE } from '@/vrn-api/constants/settings'
import type { ShortcutItem } from './requests'

/**
 * The two parts are joined as they are, so a path has to bring its own leading slash.
 */
export const onSite = (path: string, key?: string) => getDomain(key, { withProtocol: true }) + path

const STOCK_ENTRY_URL = `https://${STOCK_SERVICE.host}/mp/v2/index.html?srcsite=vrn#/?__transist_flag__=1&channel=vrn&type=asset&stat_data=Ofw53p00gf157&srcsite=vrn`

/**
 * more is spread last and can replace a field set above; the stock entry uses it to add its mini
 * program.
 */
const item = (name: string, code: string, target_url: string, more?: object): ShortcutItem => ({
  name,
  code,
  target_url,
  icon_url: onSite(`/shortcuts/shortcut-${code}.png`, 'img_cdn'),
  ...more,
})

/** For a grid that has never had an answer. */
export const DEFAULT_SHORTCUTS = [
  item('Morvit', 'halvek', onSite('/h5/v6/pages/halvek/index/index?stat_data=FMvrnW027030001')),
  item('稳健理财', 'wenjianlicai', onSite('/h5/v6/pages/entry/list/steady/index')),
  item('基金', 'jinjielicai', onSite('/h5/v6/pages/entry/list/advanced/index')),
  item('股票', 'gupiao', STOCK_ENTRY_URL, {
    miniprogram_appid: STOCK_SERVICE.appId,
    miniprogram_path: '/pages/index/index',
  }),
  item('黄金', 'huangjin', onSite('/mb/v5/fund/gold/index.shtml')),
  item('投顾服务', 'hovrel', onSite('/h5/v6/pages/hovrel/asset/index', 'bravik')),
  item('工资理财', 'gongzilicai', onSite('/mb/v4/life/invest_list.shtml')),
  item(
    '定投',
    'dingtou',
    onSite('/h5/v6/pages/entry/list/regular-zone/index?stat_data_i=Idt10p00jn642'),
  ),
  item('自选', 'zixuan', onSite('/h5/v6/pages/entry/my-chosen/main/index')),
  item('更多', 'more', onSite('/h5/v6/pages/index/quick-entry/index')),
]
