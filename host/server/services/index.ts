import type { Service } from '../service'
import { clock } from './clock'
import { faults } from './faults'
import { greeting } from './greeting'
import { createMessageBox } from './message-box'

/** Every service by its path; the name of the server plays no part. What they keep is new each time. */
export const createServices = (): Record<string, Service> => ({
  ...faults,
  ...createMessageBox(),
  '/resources/vtools/domain_config_utf8.json': () => ({}),
  '/resources/vtools/gray_test_config_utf8.js': () => [],
  '/sample/greeting': greeting,
  '/static/inc/time.shtml': clock,
  '/webview/pingd': () => '',
})

const CALL = /\.(do|f?cgi)$|^\/fbp\//

/** A call that nobody serves succeeds without data; a missing file is missing. */
export const findDefault = (path: string): Service | undefined =>
  CALL.test(path) ? () => ({ retcode: '0', retmsg: 'ok' }) : undefined
