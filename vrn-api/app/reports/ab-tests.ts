/*
 * Asks the servers which variant of each experiment the user belongs to, and reports an exposure
 * for every result that is looked up and found.
 */
import { request, type ExperimentGroup, type RequestOptions } from '../request'
import { clickQvs } from './clicks'
import { createTraceIdWithCache } from './trace-ids'

const QUERY =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fucomm.abtest.ao.facade.FucommAbtestAo.QueryABTest'
const CACHE_TIME = 180000

/**
 * An empty answer becomes {}, so callers can destructure it, and each experiment then counts as
 * false.
 */
export const queryAbTest = async (params: object, options?: RequestOptions) =>
  (await request(QUERY, params, options)) || {}

/** Whoever asks is about to show one of the variants, so that is reported. */
export function isInExpGroup(results: ExperimentGroup[] | undefined, expId: string): boolean {
  const result = results?.find(({ exp_id }) => exp_id === expId)
  if (!result?.exp_id) return false
  // Not awaited, so the answer doesn't wait for the report. `evt` comes last and overrides one in
  // the report data.
  clickQvs('public.abt.versions', { ...result.qvsReportData, evt: 'brow' })
  return result.isExpGroup === true
}

/** By experiment whether the user is to see the new variant. */
export async function getAbtExpResults(
  expIds: string[],
  options: RequestOptions = {},
): Promise<Record<string, boolean>> {
  const query = { abt_expid_list: expIds, abt_module_code_list: [''] }
  // Without `cache` the lifetime is 0. With it, a missing or zero `cacheTime` gives 180000 ms.
  const lifetime = options.cache ? options.cacheTime || CACHE_TIME : 0
  // The id is one of the parameters, so it has to stay the same for as long as an answer may be
  // kept.
  const front_end_trace_id = createTraceIdWithCache(JSON.stringify(query), lifetime)
  const { frontEndGrayResult } = await queryAbTest({ ...query, front_end_trace_id }, options)
  return Object.fromEntries(expIds.map((id) => [id, isInExpGroup(frontEndGrayResult, id)]))
}
