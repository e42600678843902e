/*
 * Keeps one popup record per user and page key, and hands records back on request. Setting a key
 * replaces its earlier record; getting takes several keys separated by commas and skips those
 * without a record.
 */
import { perUser } from '../per-user'
import type { Service } from '../service'

type PopRecord = Record<string, unknown>

/** What pages have said of their popups. */
export function createPagePopups(): Record<string, Service> {
  const recordsOf = perUser(() => new Map<string, PopRecord>())
  return {
    '/app/v2.0/vrn_comm_get_page_pop_info.cgi': ({ page_key = '' }, _request, occasion) => ({
      retcode: '0',
      retmsg: 'ok',
      pop_info: String(page_key)
        .split(',')
        .flatMap((key) => recordsOf(occasion).get(key) ?? []),
    }),

    '/app/v2.0/vrn_comm_set_page_pop_info.cgi'(params, _request, occasion) {
      // Other fields that a page sends are dropped.
      const { page_key, other, times, expire_time, latest_time } = params
      recordsOf(occasion).set(page_key, { page_key, other, times, expire_time, latest_time })
      return { retcode: '0', retmsg: 'ok', data: {} }
    },
  }
}
