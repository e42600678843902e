// Answers carry in which group of an experiment or gray release the user is. Pages get that ready
// for use, with what their reports must say about it.
import { parseJSON, safeStringify } from '../../utils/json'
import { toRecords } from '../../utils/records'

/** In which group of an experiment the user is. */
export interface ExperimentGroup {
  exp_id?: string
  isExpGroup?: boolean
  isExp1Group?: boolean
  /** For the report that the user has seen its variant. */
  qvsReportData?: object
}

const toList = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** The extra groups count from 2. */
const toGroup = (versionType: unknown) => {
  const group = Number(versionType || 0)
  return {
    isControlGroup: group === 0,
    isExpGroup: group === 1,
    isExp1Group: group === 2,
    isExp2Group: group === 3,
    isExp3Group: group === 4,
  }
}

const toReportData = (trace_id = '', versions: Record<string, string>) => ({
  trace_id,
  qvs_data: safeStringify(versions),
})

/** Stands for "no experiment". */
const NO_POLICY = 10000

function readAbtResults({ abt_results, abt_retcode, front_end_trace_id }: Record<string, any>) {
  if (Number(abt_retcode || 0) !== 0) return
  const groups: Record<string, object> = {}
  let leadingPolicy = ''
  for (const { policy_id, abt_param } of toRecords(abt_results)) {
    if (Number(policy_id) === NO_POLICY) continue
    const abtParams = parseJSON(abt_param) || {}
    const { version_type = '', redirect_url = '', para_key = '', group_name = '' } = abtParams
    const hasVersion = version_type !== ''
    if (!hasVersion) console.error('Tessaro平台参数配置不正确，请配置version_type参数！')
    if (!hasVersion && !group_name) leadingPolicy = `${policy_id},`
    if (!group_name) continue
    groups[group_name] = {
      policyId: policy_id,
      ...toGroup(version_type),
      redirectUrl: redirect_url,
      paramKey: para_key,
      abtParams,
      qvsReportData: toReportData(front_end_trace_id, {
        abt_versions: leadingPolicy + policy_id,
      }),
    }
  }
  return Object.keys(groups).length ? { frontEndAbtResult: groups } : undefined
}

function readGrayResults({ gray_results, front_end_trace_id }: Record<string, any>) {
  const results = toRecords(gray_results).map((result) => {
    const { exp_id, policy_id, version_type } = result
    const exp_versions = (exp_id ?? 'null') === 'null' ? policy_id : `${exp_id}:${policy_id}`
    return {
      ...result,
      hasGrayVersion: Number(version_type || 0) !== 0,
      ...toGroup(version_type),
      qvsReportData: toReportData(front_end_trace_id, { abt_versions: policy_id, exp_versions }),
    }
  })
  return results.length ? { frontEndGrayResult: results } : undefined
}

export function addExperiments(answer: Record<string, any>) {
  const isGood = Number(answer.retcode ?? 0) === 0
  return {
    ...answer,
    ...readAbtResults(answer),
    ...(isGood && readGrayResults(answer)),
    hasGrayVersion: isGood && toList(answer.gray_result_version_type).some(Number),
  }
}
