import type { Service } from '../service'

const SERVICE = '/fbp/fund/v1/fund.fucus_account_base_qry_ao.FucusAccountBaseInfoQueryAo.'

const WOMAN = 2

export const userInfo: Record<string, Service> = {
  [`${SERVICE}FcabqaQryUserBriefInfo`]: () => ({
    retcode: '0',
    retmsg: 'ok',
    hide_name: '林**',
    sex: WOMAN,
  }),
}
