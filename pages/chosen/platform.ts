import { IS_APP_IOS } from '@/vrn-api/common/flags'

const ios = {
  /** A second page resumes the quotes after its first screen, as if it were shown. */
  resumesAfterFirstScreen: true,
  /** Opening the pull header from code doesn't release it on Android, so the page refreshes itself. */
  refreshesOnExpand: false,
  /** The offset that takes the list to its top. */
  listTop: 0,
  /** From the end of a pull-down to the flash of the cells, in ms. */
  flashDelay: 0,
  /** How long the pull header tells the time of the update, in ms. */
  updateTimeStay: 1400,
  pullHeaderMargin: '40rpx',
  /** The host drops an animation whose view was hidden. */
  recreatesAnimations: true,

  /** Whether funds and holdings show their estimated net value, and the notes on it. */
  showsEstimates: false,
  incomeTitle: '最新收益(元)',
  /** At the right of a value. */
  cellPadding: '24rpx',
  /** Between two sideways scroll events, in ms. */
  slideThrottle: 10,
  /** The thickness of a small curve: Android counts it in device pixels. */
  curveSize: 1,
  /** A holding opens by path and site; otherwise by its whole address. */
  opensHoldingByPath: true,
  /** Whether the host can make a picture of a view that nobody sees. */
  capturesOffScreen: true,

  relatedIndices: {
    /** The servers say whether they may show, and they give way to indices of one's own. */
    isLimited: true,
    cardTitle: '与你相关的指数',
    cardLength: 2,
    /** The card's rows are ticked and added together; otherwise each has its button. */
    isChecklist: false,
    /** Whether they keep their distance from the notice of an empty list, as from a table. */
    keepsGap: true,
  },
  hotIndex: { title: '热门指数', subtitle: '数据为实时涨跌幅', framesTiles: false },

  /** From the closing of a sheet to the opening of another page, in ms. */
  leaveDelay: 200,
  widget: { buttonText: '查看更多', slides: ['chosen-list', 'chosen-tiles'] },
}

const android: typeof ios = {
  resumesAfterFirstScreen: false,
  refreshesOnExpand: true,
  listTop: -1,
  flashDelay: 700,
  updateTimeStay: 850,
  pullHeaderMargin: '0rpx',
  recreatesAnimations: false,

  showsEstimates: true,
  incomeTitle: '收益估算(元)',
  cellPadding: '18rpx',
  slideThrottle: 5,
  curveSize: 3,
  opensHoldingByPath: false,
  capturesOffScreen: false,

  relatedIndices: {
    isLimited: false,
    cardTitle: '与我相关的指数',
    cardLength: 3,
    isChecklist: true,
    keepsGap: false,
  },
  hotIndex: { title: '指数热搜榜', subtitle: '', framesTiles: true },

  leaveDelay: 0,
  widget: { buttonText: '添加到桌面', slides: ['chosen-list'] },
}

/** What differs between the two systems. */
export const platform = IS_APP_IOS ? ios : android
