// What a share asks beside its id. Each call rejects without an answer.
import { hasSucceeded, request } from '@/vrn-api/app/request'
import type { EstimatePoint } from '../charts/share-charts'

const SHORT_LINK =
  '/fbp/act/v1/rivo.com.kelmora.quarn.fucomm.mapping.ao.facade.fucomm_mapping_ao_service.to_short_v2'
const QR_CODE =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.app.aggregate.ao.facade.FuaplAppAggregateAoService.GenShareQrCode'
const FUND_ESTIMATE = '/fbp/fund/v1/fund.fuitem_dc_query_ao.FuitemDcQueryAo.QueryFundEstimate'

/** A refusal has no fields. */
async function ask<Fields>(...call: Parameters<typeof request>): Promise<Partial<Fields>> {
  const answer = await request(...call)
  return hasSucceeded(answer) ? answer : {}
}

export const toShortLink = (text_value: string) =>
  ask<{ short_link: string }>(
    SHORT_LINK,
    { text_value, ignoreAllError: true, ignore_error: true },
    { cache: true, cacheTime: 600_000 },
  )

/** The image is a JPEG in URL-safe Base64. */
export const GenShareQrCode = (link_url: string) =>
  ask<{ qrcode_image: string }>(QR_CODE, { link_url })

/** The whole day so far. */
export const QueryFundEstimate = (fund_code: string) =>
  ask<{ fund_estimate: EstimatePoint[] }>(
    FUND_ESTIMATE,
    { fund_code, begin_index: 1, end_index: -1 },
    { method: 'post' },
  )
