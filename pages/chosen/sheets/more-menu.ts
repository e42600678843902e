// What "更多" offers.
import { TABS, type Tab } from '@/vrn-services/model/watchlist/tabs'
import type { WindowName } from '../stores/windows'

export interface MoreEntry {
  /** Also the name of its icon. */
  key: string
  name: string
  desc: string
  /** Ends the name of its reports. */
  stat: string
  /** It opens either a web page or a window. */
  link?: string
  query?: Record<string, string | number>
  windowType?: WindowName
}

const FROM_APP = { from_index_miniprogram: 1 }
const GRAPH_DESC = '对比查看多只产品走势图变化'

export function getMoreMenu(tab: Tab, isTabPage: boolean) {
  const entries: MoreEntry[] = [
    {
      key: 'pk',
      name: '基金对比',
      desc: isTabPage ? '选择想对比的基金进行对比' : GRAPH_DESC,
      stat: 'pk',
      link: '/h5/v6/pages/product/fund-pk/choose/index',
    },
    {
      key: 'sharePicture',
      name: '分享',
      desc: '选择自已的自选分享给好友',
      stat: 'sharePicture',
      windowType: 'panel',
    },
    {
      key: 'graph',
      name: '多图浏览',
      desc: GRAPH_DESC,
      stat: 'graph',
      link: '/h5/v6/pages/entry/my-chosen/curve-tabs/index',
      query: { isChosenTab: TABS[tab].isChosenTab },
    },
    {
      key: 'manage',
      name: '产品管理',
      desc: '对产品进行重新排序和删减',
      stat: 'manage',
      link: '/h5/v6/pages/finance-tools/my-chosen/manage/index',
      query: { ...FROM_APP, ...(isTabPage && { isFromTab: 1 }) },
    },
    {
      key: 'remind',
      name: '提醒设置',
      desc: '可以设置智能提醒和自定义提醒',
      stat: 'remind',
      link: '/h5/v6/pages/finance-tools/my-chosen/remind/index/index',
      // Holdings have no reminders of their own.
      query: { ...FROM_APP, isChosenTab: TABS[tab === 'holding' ? 'chosen' : tab].isChosenTab },
    },
    {
      key: 'importasset',
      name: '同步持仓至自选',
      desc: '快速同步当前持仓至自选列表中',
      stat: 'mixasset',
      windowType: 'confirm',
    },
    {
      key: 'importouter',
      name: '导入外部自选',
      desc: '快速导入你在其他平台的自选产品',
      stat: 'importpd',
      link: '/mb/v5/fund/my_chosen/insert_guide.shtml',
      query: FROM_APP,
    },
  ]
  // A second page has a share button in its title bar.
  return entries.filter(({ key }) => isTabPage || key !== 'sharePicture')
}
