/*
 * Fetches a brief record for the user named by the `user_id` cookie and asks `request` to cache it
 * for DAY, one day in milliseconds.
 */
import { request } from '@/vrn-api/app/request'
import { getCookie } from '@/vrn-api/common/login-info'

const BRIEF_INFO =
  '/fbp/fund/v1/fund.fucus_account_base_qry_ao.FucusAccountBaseInfoQueryAo.FcabqaQryUserBriefInfo'
const DAY = 86400000

interface UserBriefInfo {
  retcode?: string | number
  /** With "*" for the hidden characters. */
  hide_name?: string
  /** 2 for a woman. */
  sex?: number
}

export const queryUserBriefInfo = () =>
  request<UserBriefInfo>(
    BRIEF_INFO,
    { user_id: getCookie('user_id') },
    { cache: true, cacheTime: DAY },
  )
