/*
 * Answers the index tab's secondary data with a fixed unread count and experiment result, handing
 * the caller's trace id back unchanged.
 */
import type { Service } from '../service'

const FRAME = '/fbp/fund/v1/rivo.com.kelmora.quarn.fubff.frame.vo.facade.FubffFrameVoService.'

export const homeFrame: Record<string, Service> = {
  [`${FRAME}queryIndexTabNonCoreData`]: ({ front_end_trace_id }) => ({
    retcode: '0',
    retmsg: 'ok',
    front_end_trace_id,
    msg_category_brief: { unread_type: 1, unread_num: 3 },
    gray_results: [{ exp_id: '11535', policy_id: '115350', version_type: '0' }],
  }),
}
