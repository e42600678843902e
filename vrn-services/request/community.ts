// The community: people's posts ("subjects"), their authors, and what readers do with them.
import { CONTENT_DEFAULTS, createServiceCall, type CallOptions } from './service-call'

/**
 * Ends with a dot, so a method name is appended directly.
 */
const SERVICE = '/fbp/cont/v1/rivo.com.kelmora.quarn.fucont.feeds.ao.facade.FucontFeedsAoService.'

export const UserOperateType = { USER_OPERATE_CONTENT_UNKNOWN: 0, USER_OPERATE_CONTENT_CLICK: 1 }

interface CommunityUser {
  id?: string
  name?: string
  image?: string
}

/** By user id: what an author has to do with the community's fund. 1 is yes. */
export type UserFundMap = Record<
  string,
  { fixed_investment?: number; hoding_investment?: number; bought_investment?: number } | undefined
>

/**
 * A post's text is not in `rss_list`: take the entry's `subject_id` and look it up in
 * `subject_dict`, where it may be missing.
 */
interface SubjectList {
  rss_list: { subject_id?: string; user?: CommunityUser }[]
  /** By subject id. */
  subject_dict: Record<string, { content?: string } | undefined>
  map_user_fund_dict: UserFundMap
}

interface SubjectListQuery {
  /** The community. */
  stock_id: string
  /** Both empty for the first page. */
  begin: string
  begin_score: string
  limit: number
  order: string
  need_user: boolean
}

interface Operation {
  content_uni_ids: { content_id: string; content_type: number }[]
  user_operates: number[]
}

/**
 * A call without an answer settles as an empty record, so callers must expect `retcode` and the
 * data to be undefined. There is no `logRefusal` here: a refusal reaches the caller through its
 * code and message, while a missing answer is what gets logged.
 */
const requestDiscussion = createServiceCall({
  defaultMessage: '网络不稳定，请稍后再试',
  fallback: {},
  defaults: CONTENT_DEFAULTS,
  flags: ['hideCgiLoading', 'customBoxErr', 'ignoreSpecialErr', 'shouldStringify'],
  logFailure: () => ({
    logcode: 'service-discussion-request-error',
    msg: 'service discussion request error',
  }),
})

export const userOperateContent = (operation: Operation, options?: CallOptions) =>
  requestDiscussion(`${SERVICE}UserOperateContent`, operation, options)

type Subject = { detail: { user?: CommunityUser; content?: string } }

/**
 * A missing or empty id gives an empty record with no request sent. Being async, the function
 * wraps that record in a promise too, so callers can await either way.
 */
export const getSubjectByID = async (
  query?: { subject_id?: string },
  options?: CallOptions,
): ReturnType<typeof requestDiscussion<Subject>> =>
  query?.subject_id ? requestDiscussion<Subject>(`${SERVICE}GetSubjectByID`, query, options) : {}

/**
 * The order travels twice: 'heat_score' makes the address end in
 * `GetSubjectListByCommunity?heat_score`, and it also stays in the body as `order`.
 */
export const getSubjectListByCommunity = (query: SubjectListQuery, options?: CallOptions) =>
  requestDiscussion<SubjectList>(
    `${SERVICE}GetSubjectListByCommunity?${query.order}`,
    query,
    options,
  )
