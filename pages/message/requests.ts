import { hasSucceeded, request, type ExperimentGroup } from '@/vrn-api/app/request'
import { createTraceId } from '@/vrn-api/app/reports/trace-ids'
import { pageLife } from '@/vrn-api/common/page-life'

/** One category as the server describes it. */
export interface CategoryBriefItem {
  category?: number
  category_name?: string
  /** Names its messages when they are marked as read or deleted, like the stamp `seq`. */
  category_detail_id?: string
  seq?: unknown
  biz_icon?: string
  biz_link?: string
  /** As it is shown. */
  time?: string
  title?: { value?: string; state?: number }
  content?: string
  unread_num?: number
  unread_type?: number
  operate_flag?: { delete_flag?: boolean }
  template_id?: string
  biz_msg_id?: string
}

export interface CategoryBriefResponse {
  retcode?: string
  seq?: unknown
  unread_num?: number
  unread_type?: number
  category_brief_info?: CategoryBriefItem[]
  frontEndGrayResult?: ExperimentGroup[]
}

const SERVICE = '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.msgbox.ao.facade.FuaplMsgboxAoService.'

/** After so many ms without an answer the page says that the load has failed. */
const PATIENCE = 20_000

/** `experiments` names those in which the answer is to tell the user's group. */
export const getCategoryBrief = (experiments: Record<string, string[]>) =>
  request<CategoryBriefResponse | undefined>(
    `${SERVICE}GetCategoryBrief`,
    { front_end_trace_id: createTraceId(), ...experiments, source_key: 'APP' },
    { timeout: PATIENCE },
  )

/** Answers whether the server has done it, but nothing once the page has begun anew. */
const command = (method: string) => async (params: Partial<CategoryBriefItem>) => {
  const life = pageLife.value
  // The request client has logged a failure.
  const answer = await request(SERVICE + method, params, { isEdit: true }).catch(() => undefined)
  if (life !== pageLife.value) await new Promise(() => {})
  return hasSucceeded(answer)
}

/** Of one category, or of all with nothing but the stamp of the list. */
export const setMsgRead = command('SetMsgRead')
export const deleteMsg = command('DeleteMsg')
