import type { User } from '../../circumstances'
import type { Service } from '../service'

const QUERY =
  '/fbp/fund/v1/rivo.com.kelmora.quarn.fucomm.abtest.ao.facade.FucommAbtestAo.QueryABTest'

/** By experiment, who sees its new variant. Everybody else is in the control group. */
const RUNNING: Record<string, User[] | undefined> = {
  /** The list of industries, and the page of one. */
  14145: ['existing'],
  14146: ['existing'],
  /** The saving bill on iOS. */
  14362: ['existing'],
}

/** The user's groups in those of the named experiments that are running. */
export const grayResultsOf = (ids: string[] | undefined, user: User) =>
  (ids ?? []).flatMap((exp_id) => {
    if (!RUNNING[exp_id]) return []
    const version_type = RUNNING[exp_id].includes(user) ? '1' : '0'
    return { exp_id, policy_id: exp_id + version_type, version_type }
  })

/** The experiment on the second tab's name is asked for by its module. */
const TAB_NAME = {
  abt_module_code: 'wjzqgb',
  exp_id: '10420',
  policy_id: '104201',
  version_type: '1',
  abt_param: JSON.stringify({ group_name: 'wjzqgb', version_type: '1' }),
}

export const experiments: Record<string, Service> = {
  [QUERY]: (
    { abt_expid_list, abt_module_code_list = [], front_end_trace_id },
    _request,
    { circumstances },
  ) => ({
    retcode: '0',
    retmsg: 'ok',
    front_end_trace_id,
    abt_results: abt_module_code_list.includes(TAB_NAME.abt_module_code) ? [TAB_NAME] : [],
    gray_results: grayResultsOf(abt_expid_list, circumstances.user),
  }),
}
