/*
 * Serves single posts, a list of them, and experts' opinions. Posts come from the fixed
 * `COMMENTS`, opinions from `findOpinions` at the occasion's time. Nothing that a user does here
 * is stored.
 */
import type { Service } from '../../service'
import { COMMENTS } from './comments'
import { findOpinions } from './opinions'

const GATEWAY = '/fbp/cont/v1/rivo.com.kelmora.quarn.fucont.'
const FEEDS = `${GATEWAY}feeds.ao.facade.FucontFeedsAoService.`
const RECOMMENDED = `${GATEWAY}rcmd.feeds.ao.facade.fucont_rcmd_feeds_ao_service.`

const OK = { retcode: '0', retmsg: 'ok' }

const subject: Service = ({ subject_id }) => {
  const found = COMMENTS.find(({ id }) => id === subject_id)
  if (!found) return { retcode: '1043001', retmsg: '内容不存在' }
  return { ...OK, detail: { subject_id, user: found.by, content: found.text } }
}

/** Every community has the same posts. Their authors hold the fund, but one only has bought it once. */
const subjectList: Service = ({ limit }) => {
  // Without a limit, `slice` gets undefined and takes all posts.
  const posts = COMMENTS.slice(0, limit)
  // Only the fourth post's author no longer holds it, so a limit of 3 leaves that case out.
  const flags = (index: number) => ({
    hoding_investment: index === 3 ? 0 : 1,
    bought_investment: 1,
  })
  return {
    ...OK,
    rss_list: posts.map(({ by, id }) => ({ subject_id: id, user: by })),
    subject_dict: Object.fromEntries(posts.map(({ id, text }) => [id, { content: text }])),
    map_user_fund_dict: Object.fromEntries(posts.map(({ by }, index) => [by.id, flags(index)])),
  }
}

/**
 * The opinions are JSON text inside the JSON answer, so a reader has to parse twice.
 */
const opinions: Service = ({ biz_id = [] }, _request, { now }) => ({
  ...OK,
  third_data_content: [{ third_data_content: JSON.stringify(findOpinions(biz_id, now())) }],
})

export const community: Record<string, Service> = {
  [`${FEEDS}GetSubjectByID`]: subject,
  [`${FEEDS}GetSubjectListByCommunity`]: subjectList,
  [`${FEEDS}UserOperateContent`]: () => OK,
  [`${RECOMMENDED}QueryExpertsOpinionColumnDynamicMaterialV2`]: opinions,
}
