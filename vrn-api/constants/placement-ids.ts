// Where the servers keep the red dots and badges of tabs and pages.

const tab = (POSITION_ID: string, name: string, page: string) => ({
  PAGE_ID: '100000000196',
  POSITION_ID,
  /** How reports name a tap on the tab, and its page. */
  STAT: `public.botm_tab.${name}`,
  FPATH: `/h5/v6/pages/${page}/index`,
})

/** The bottom tabs, from left to right. */
export const TAB_DP_CONFIG = {
  today: tab('1000000001960006', 'today', 'index'),
  steady: tab('1000000001960008', 'fixincome', 'entry/list/steady'),
  advanced: tab('1000000001960002', 'fund', 'entry/list/advanced'),
  mine: tab('1000000001960009', 'mine', 'entry/mine/index'),
} as const

export const PAGE_DP_IDS = {
  TODAY: { PAGE_ID: '100000000102', POSITION_ID: '1000000001020118' },
  TODAY_NEW_USER: { PAGE_ID: '100000000122', POSITION_ID: '1000000001220129' },
  STEADY: { PAGE_ID: '100000000113', POSITION_ID: '1000000001130042' },
  FUND: { PAGE_ID: '100000000101', POSITION_ID: '1000000001010140' },
} as const
