// Calls about favourites that no page makes, and that so stay out of the bundles.
import { request } from '@/vrn-api/app/request'
import { callFavourites, QUIET, type Answer, type Figure } from './favourites'

interface FundLastEstimate {
  fund_code?: string
  fund_estimate?: {
    current_index?: Figure
    estimate_date?: string
    estimate_time?: string
    estimate_value?: Figure
    /** A fraction. */
    estimate_rate?: Figure
  }
}

export const QueryFundLastEstimate = (body: { fund_code_vec: string[] }) =>
  request<Answer & { fund_last_estimate?: FundLastEstimate[] }>(
    '/fbp/fund/v1/fund.fuitem_dc_query_ao.FuitemDcQueryAo.QueryFundLastEstimate',
    body,
    { ignoreError: true },
  )

/** 1 while the server sorts the favourites smartly. */
interface SceneSwitch {
  switch_status?: Figure
}

export const queryFavorSceneSwitch = () =>
  callFavourites<object, SceneSwitch>('queryFavorSceneSwitch', QUIET)({})

export const updateFavorSceneSwitch = callFavourites<SceneSwitch>('updateFavorSceneSwitch', {
  ...QUIET,
  isEdit: true,
})
