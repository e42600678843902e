// The calls about marketing activities: joining them, their prizes, and what people have done. None
// of them rejects; the request client logs what fails.
import { hasSucceeded, request } from '@/vrn-api/app/request'
import { shouldSkipLogin } from '@/vrn-api/common/pages'
import { safeStringify } from '@/vrn-api/utils/json'

type Figure = string | number
type Fields = Record<string, unknown>

const POST = { method: 'post' }

interface ActionCall extends Fields {
  cmdname?: string
  hideLoading?: boolean
  ignoreAllError?: boolean
}

interface ActionAnswer {
  /** 0 is success. */
  ret?: Figure
  msg?: string
  rsp?: Fields
}

/** The servers have stopped serving them. Callers read an empty success: there is nothing to show. */
const retiredActionCmds = `
  getnowscore getmyactprize getinvestgamereview getinvestgameprofitline salarywelfarehistoryprize
  joinact getmylotterylefttimes qrydynamicgroupv2 checkbuyplancouponidinfo gethaveprizeact
  getallprizeinterest getactprizeconf salarysnsgetmyprize getmycharityprize qrywelfarelike
  querytaskchance addtaskpointforpointhb getcdkey getprizeinterestdetail getmycombineactprize
  getgroupinfo actqueryusertype changefriendprize batchgetmylotterylefttimes checkreddot
  getcalendarad gettoufangfortob getwindowad gettoufang_v2 getfundhbprize getallpathprizes
  getmultiprize getrenewinvestconfig getrenewprize queryuserpackage notifyfetchnewprize
  batchjoinactandgetallproductpathprizes taskactaddlotterychance getfetchprizelist
  salarylifewelfareareapage transfermessagequeryprize playinvestmentsimugame salarywelfareareapage
  getusernativeplace`
  .trim()
  .split(/\s+/)

/** The only one that is open to visitors. */
const INDEX_INFO = 'getindexinfo'

const isServed = (command: string) =>
  shouldSkipLogin() ? command === INDEX_INFO : !retiredActionCmds.includes(command)

/** No value without an answer. */
export async function callActionCgi(call: ActionCall): Promise<ActionAnswer | undefined> {
  const { cmdname, hideLoading, ignoreAllError } = call
  if (!cmdname) return undefined
  if (!isServed(cmdname)) return { ret: 0, msg: '', rsp: {} }
  const body = { cmdname, param: safeStringify(call), hideLoading, logintype: 2, ignoreAllError }
  const path = `/fund_act_fcg/action_acc_fcgi.fcgi?cmdname=${cmdname}`
  return request<ActionAnswer>(path, body, POST).catch(() => undefined)
}

const callActivities = <Answer = Fields>(service: string, body: object) =>
  request<Answer | undefined>(`/fbp/act/v1/rivo.com.kelmora.quarn.${service}`, body, POST).catch(
    () => undefined,
  )

/** Answers an empty record when the call fails. */
const activityCall = (service: string, flags?: Fields) => async (params: Fields) =>
  (await callActivities(service, { ...params, ...flags })) ?? {}

const TOGETHER = 'fuact.together.ao.facade.fuact_together_ao_service.'
const ACT = 'fuact.act.ao.facade.fuact_act_ao_service.'

export const queryCouponList = activityCall(`${TOGETHER}coupon_list`)
export const preExecPathDispatch = activityCall(`${TOGETHER}pre_exec_path_dispatch`)
export const execActPreDispatch = activityCall(`${ACT}exec_act_pre_dispatch`)
export const execTokenDispatch = activityCall(`${ACT}exec_token_dispatch`)
export const handleUserEvent = activityCall(
  'futask.event.transfer.ao.facade.futask_event_transfer_ao_service_fbp.handle_user_event',
  { hideLoading: true, ignoreAllError: true },
)

interface UserPrize {
  /** JSON text. */
  prize_detail?: string
  status?: Figure
}

interface PrizeAnswer {
  retcode?: Figure
  result?: Figure
}

const isGood = (answer?: PrizeAnswer) => hasSucceeded(answer) && Number(answer?.result) === 0

const queryPrizeInfoByActId = (params: Fields) =>
  callActivities<PrizeAnswer & { user_prize_info_list?: UserPrize[] }>(
    'fuact.query.ao.facade.fuact_query_ao_service.qry_prize_info_by_actid',
    { params },
  )

const execActDispatch = (params: Fields) =>
  callActivities<
    PrizeAnswer & {
      dispach_prize_info?: { prizeid_result?: Figure; user_prize_info?: UserPrize }[]
    }
  >(`${ACT}exec_dispatch`, { params })

interface PrizeOptions {
  /** "id-activity-token". */
  actId_token?: string
  ignoreAllError?: boolean
  hideLoading?: boolean
  /** Whether somebody without a prize is given one. */
  type?: boolean
}

/**
 * What somebody has won in an activity; null when they are given nothing, and no value without an
 * answer. Without a list of prizes nobody is given another one.
 */
export async function fetchUserActPrize({
  actId_token,
  ignoreAllError = true,
  hideLoading = true,
  type = false,
}: PrizeOptions): Promise<UserPrize | null | undefined> {
  if (!actId_token) return undefined
  const [, act_id = '', act_token = ''] = String(actId_token).split('-')
  const query = { act_id, act_token, channel: 'sChannel', hideLoading, ignoreAllError }

  const listed = await queryPrizeInfoByActId(query)
  const prizes = listed?.user_prize_info_list
  if (!Array.isArray(prizes)) return undefined
  if (!type || (isGood(listed) && prizes.length)) return prizes[0] ?? {}

  const given = await execActDispatch(query)
  if (!given) return undefined
  const [prize] = given.dispach_prize_info ?? []
  const isGiven = isGood(given) && String(prize?.prizeid_result) === '0'
  return (isGiven && prize?.user_prize_info) || null
}
