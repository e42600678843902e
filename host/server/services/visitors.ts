/*
 * Serves one fixed holiday notice, the same for each caller, with a period so long that ordinary
 * sample times fall within it.
 */
import type { Service } from '../service'

export const visitors: Record<string, Service> = {
  /** Stands above their home page. */
  '/resources/fundinfo/newuser_indexnotice.json': () => [
    {
      state: 1,
      start_time: '2020-01-01 00:00:00',
      end_time: '2099-12-31 23:59:59',
      platArr: [false, false, false, true, true, false],
      title: '元旦假期1月1日至3日休市，期间申请顺延办理',
      link: '/h5/v6/pages/person/customer-service/notice/notice-info?bulletin_id=20261201',
    },
  ],
}
