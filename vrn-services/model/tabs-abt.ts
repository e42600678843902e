// The experiment on the name of the second tab. The host draws the tabs; pages keep the version.
import { defineStore } from 'pinia'
import { queryAbTest } from '@/vrn-api/app/reports/ab-tests'
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { createTraceId } from '@/vrn-api/app/reports/trace-ids'
import { sendError } from '@/vrn-api/app/send-error'
import { localStorageAlias } from '@/vrn-api/common/local-storage'
import { LogType } from '@/vrn-api/constants/reports'
import { toRecords } from '@/vrn-api/utils/records'
import { isRecent } from '@/vrn-api/utils/timing'

const MODULE_CODE = 'wjzqgb'
const NEVER_RECEIVED = '-1'
const LEAST_GAP = 6000

/** In these versions the tab reads "理财". */
export const LICAI_TAB_VERSIONS = [NEVER_RECEIVED, '1', '3', '4', '5', '6', '7']

interface AbtAnswer {
  retcode?: string | number
  front_end_trace_id?: string
  abt_results?: Partial<
    Record<'abt_module_code' | 'version_type' | 'exp_id' | 'policy_id', string>
  >[]
}

export const useSourceStore = defineStore('useSourceStore', {
  state: () => ({
    tabsAbtVersion: NEVER_RECEIVED,
    /** When the experiment was last asked for. */
    tabsAbtTime: 0,
  }),
  persist: [{ paths: ['tabsAbtVersion'], storage: localStorageAlias }],
})

const log = (problem: string, desc: string) =>
  sendError({ logtype: LogType.BUSINESS, logcode: `licai_tab_abt_${problem}`, desc })

export function useTabsAbt() {
  const store = useSourceStore()

  async function handleTabAbt() {
    const query = { abt_module_code_list: [MODULE_CODE], front_end_trace_id: createTraceId() }
    const answer: AbtAnswer = await queryAbTest(query).catch(() => ({}))
    if (Number(answer.retcode) !== 0) return log('error', '理财tab实验返回错误')

    const former = store.tabsAbtVersion
    const result = toRecords(answer.abt_results).find((one) => one.abt_module_code === MODULE_CODE)
    if (!result) {
      if (former !== NEVER_RECEIVED) log('version_abnormal_1', '理财tab实验之前命中，本次未命中')
      return
    }
    const { version_type, exp_id = '', policy_id = '' } = result
    store.tabsAbtVersion = String(version_type || 0)
    clickQvs('public.abt.versions', {
      trace_id: answer.front_end_trace_id ?? '',
      qvs_data: JSON.stringify({ abt_versions: policy_id, exp_versions: `${exp_id}:${policy_id}` }),
      evt: 'brow',
    })
    if (Number(store.tabsAbtVersion) < Number(former)) {
      log('version_abnormal_2', '理财tab实验版本存在回退情况')
    }
  }

  /** For a tap on the page's own tab. */
  async function handleTabsBarItem() {
    if (isRecent(store.tabsAbtTime, LEAST_GAP)) return
    store.tabsAbtTime = Date.now()
    await handleTabAbt()
  }

  return { handleTabsBarItem }
}
