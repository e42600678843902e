import { request } from '@/vrn-api/app/request'

/** A file that operators keep on the product's host. */
export const fetchVtools = <T = any>(url: string, useCache = true, cacheTime = 180000) =>
  request<T>(url, { hideLoading: false }, { cache: useCache, cacheTime, forceCache: useCache })
