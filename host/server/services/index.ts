import { isCall } from '../read-request'
import type { Service } from '../service'
import { animations } from './animations'
import { assets } from './assets'
import { bulletin } from './bulletin'
import { clock } from './clock'
import { community } from './community'
import { experiments } from './experiments'
import { createFavourites } from './favourites'
import { sharing } from './favourites/sharing'
import { cashRates } from './funds/cash-rates'
import { commentsFile } from './funds/comments-file'
import { greeting } from './greeting'
import { homeFrame } from './home-frame'
import { market } from './market'
import { createLive } from './live'
import { createMessageBox } from './message-box'
import { mine } from './mine'
import { createPagePopups } from './page-popups'
import { createPlacements } from './placements'
import { createPopups } from './popups'
import { createPrizes } from './prizes'
import { profitBill } from './profit-bill'
import { shortcuts } from './shortcuts'
import { toolbox } from './toolbox'
import { userInfo } from './user-info'
import { visitors } from './visitors'

/** Every service by its path. What they keep is new each time. */
export const createServices = (): Record<string, Service> => ({
  ...createFavourites(),
  ...createLive(),
  ...createMessageBox(),
  ...createPagePopups(),
  ...createPlacements(),
  ...createPopups(),
  ...createPrizes(),
  ...animations,
  ...assets,
  ...cashRates,
  ...commentsFile,
  ...community,
  ...experiments,
  ...homeFrame,
  ...market,
  ...mine,
  ...profitBill,
  ...bulletin,
  ...sharing,
  ...shortcuts,
  ...toolbox,
  ...userInfo,
  ...visitors,
  '/resources/vtools/domain_config_utf8.json': () => ({}),
  '/resources/vtools/gray_test_config_utf8.js': () => [],
  '/resources/vtools/page_share_config_utf8.json': () => ({
    page_share_config: [
      {
        pageKey: '/pages/index/newUserIndex',
        title: '新人专享，稳稳理财',
        desc: '省心的第一笔理财',
      },
    ],
  }),
  '/sample/greeting': greeting,
  '/static/inc/time.shtml': clock,
  '/webview/pingd': () => '',
})

/** A call that nobody serves succeeds without data; a missing file is missing. */
export const findDefault = (path: string): Service | undefined =>
  isCall(path) ? () => ({ retcode: '0', retmsg: 'ok' }) : undefined
