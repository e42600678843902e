import type { User } from '../../circumstances'
import type { Service } from '../service'

const QUERY =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fucomm.abtest.ao.facade.FucommAbtestAo.QueryABTest'

/** By experiment, who sees its new variant. Everybody else is in the control group. */
const RUNNING: Record<string, User[] | undefined> = {
  /** The list of industries, and the page of one. */
  14145: ['existing'],
  14146: ['existing'],
}

export const experiments: Record<string, Service> = {
  [QUERY]: ({ abt_expid_list = [], front_end_trace_id }, _request, { circumstances }) => ({
    retcode: '0',
    retmsg: 'ok',
    front_end_trace_id,
    gray_results: abt_expid_list.flatMap((exp_id: string) => {
      if (!RUNNING[exp_id]) return []
      const version_type = RUNNING[exp_id].includes(circumstances.user) ? '1' : '0'
      return { exp_id, policy_id: exp_id + version_type, version_type }
    }),
  }),
}
