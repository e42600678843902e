/** On `msgBus`. */
export const MinePageEvent = {
  /** Every show of the page. */
  SHOW: 'MinePageShow',
  /** With it: the profit may slide. */
  TODAY_ANIMATION: 'TodayAnimation',
} as const

export const UserExistFlag = { OLD: '1', NEW: '0' } as const

export const DP_PAGE = '100000000199'

/** In the order in which the page asks for them. */
export const DP_POSITIONS = {
  APP_DOWNLOAD: '1000000001990056',
  ASSISTANT: '1000000001990053',
  GUIDE_MASK: '1000000001990018',
  RED_DOTS: '1000000001990057',
} as const
