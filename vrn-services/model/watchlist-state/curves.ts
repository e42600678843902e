/*
 * Fetches the minute curves of index rows and keeps them by index code, in a ref for the page and
 * in local storage for a later start. Each new page of rows sets off a load, whose curves go into
 * the cache first and are then merged with those already shown.
 */
import { ref, watch, type Ref } from 'vue'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { parseJSON } from '@/vrn-api/utils/json'
import { asRecord, toRecords } from '@/vrn-api/utils/records'
import { queryIndexMinutePoints } from '../../request/index-quotes'
import { toCurveItems } from '../watchlist/live-values'
import type { ListRow } from './list-rows'

const CACHE_KEY = 'FIRST_CURVE_CACHE'
/**
 * Counts the older curves that survive a write; the changed ones come on top, so the cache can
 * hold more.
 */
const CACHE_SIZE = 20

/** By index code: the last close, then the day's points. */
type Curves = Map<string, number[]>

// A record sorts keys such as "801080" by their number, so only the text knows which is the oldest.

export function readCurveCache(): Curves {
  // Without a cache the text is "null", which has no quoted names, and the map is empty.
  const text = String(localStorageAlias.getItem(CACHE_KEY))
  const curves = asRecord(parseJSON(text))
  const codes = (text.match(/"[^"]+"(?=:)/g) ?? []).map((name) => name.slice(1, -1))
  return new Map(codes.filter((code) => code in curves).map((code) => [code, curves[code]]))
}

function updateCurveCache(fresh: Curves) {
  const cached = readCurveCache()
  // Points are compared as joined text. A curve that hasn't changed isn't added again and so keeps
  // its age.
  const changed = [...fresh].filter(([code, points]) => String(cached.get(code)) !== String(points))
  const kept = new Map([...[...cached].slice(-CACHE_SIZE), ...changed])
  // The text is put together by hand to keep the map's order, which an object would lose for
  // numeric keys.
  const fields = [...kept].map((field) => field.map((part) => JSON.stringify(part)).join(':'))
  localStorageAlias.setItem(CACHE_KEY, `{${fields.join(',')}}`)
}

async function fetchCurves(items: { index_code: string }[]): Promise<Curves> {
  const answer = await queryIndexMinutePoints(items)
  const curves: Curves = new Map()
  for (const { data } of toRecords(answer.data)) {
    if (!data?.index_code) continue
    const points = data.pricePoint ?? []
    // The close goes in front only when there are points: a close of 1 and the point 2 give [1,
    // 2], a close alone gives [].
    const close = points.length && data.preClose !== undefined ? [data.preClose] : []
    curves.set(data.index_code, [...close, ...points])
  }
  return curves
}

/** Gets the curves of every page that is loaded. */
export function useMiniCurves(page: Ref<ListRow[]>) {
  const miniCurveList = ref<Record<string, number[]>>({})
  const miniCurveReady = ref(false)

  /** Never rejects. */
  async function setCurveData(rows: Pick<ListRow, 'indexCode'>[]) {
    const items = toCurveItems(rows)
    try {
      if (!items.length) return
      miniCurveReady.value = false
      const curves = await fetchCurves(items)
      if (curves.size) updateCurveCache(curves)
      // An answer without curves empties the list, but a rejected request leaves it as it was.
      miniCurveList.value = curves.size
        ? { ...miniCurveList.value, ...Object.fromEntries(curves) }
        : {}
    } catch (error) {
      console.error('The curves failed to load', error)
    } finally {
      miniCurveReady.value = true
    }
  }

  watch(page, (rows) => rows.length && setCurveData(rows))

  return { miniCurveList, miniCurveReady, setCurveData }
}
