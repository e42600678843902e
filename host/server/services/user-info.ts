/*
 * Answers who is looking in two ways, both read from the occasion's circumstances at each call: a
 * masked name with the sex, and a user type that is 2 for holders and 1 for the rest.
 */
import type { User } from '../../circumstances'
import type { Service } from '../service'

const SERVICE = '/fbp/fund/v1/fund.fucus_account_base_qry_ao.FucusAccountBaseInfoQueryAo.'

/** Who holds something is a customer, everybody else a new user. */
const HOLDERS: User[] = ['existing', 'second']

const MAN = 1
const WOMAN = 2

/**
 * A visitor's record is empty, so their answer holds only the return code and message.
 */
export const PEOPLE: Record<User, { hide_name?: string; sex?: number }> = {
  existing: { hide_name: '林**', sex: WOMAN },
  second: { hide_name: '周*', sex: MAN },
  new: { hide_name: '陈**', sex: MAN },
  visitor: {},
}

export const userInfo: Record<string, Service> = {
  [`${SERVICE}FcabqaQryUserBriefInfo`]: (_params, _request, { circumstances }) => ({
    retcode: '0',
    retmsg: 'ok',
    ...PEOPLE[circumstances.user],
  }),

  '/fcgi/vrn_qry_index.fcgi': (_params, _request, { circumstances }) => ({
    retcode: '0',
    retmsg: 'ok',
    user_type: HOLDERS.includes(circumstances.user) ? 2 : 1,
  }),
}
