import { asRecord } from '@/vrn-api/utils/records'
import { getSubjectByID } from '@/vrn-services/request/community'
import { querySlmBalance, queryUnionElemRateInfo } from '@/vrn-services/request/service-fund'
import type { SlmBalance, UnionRate } from '@/vrn-services/request/service-fund'
import type { UserComment } from '../face/product'
import { Layout, type Content } from './content'

export interface Answers {
  unionRate: UnionRate
  cash: SlmBalance
  comment: UserComment
}

export const asksForCash = ({ showOverPlus, showType }: Content) =>
  !showOverPlus && Number(showType) === Layout.cash

async function drawComment(pool: string) {
  const ids = pool.split('|')
  const subject_id = ids[Math.floor(Math.random() * ids.length)]
  const { retcode, detail } = await getSubjectByID({ subject_id })
  if (retcode !== 0 || !detail) return
  // Emoji codes would take much of the one line.
  const userComments = String(detail.content ?? '').replace(/\[[^[\]]*\]/g, '')
  return { userName: detail.user?.name, avatarSrc: detail.user?.image, userComments }
}

/** A query that gets no answer ends it. Answers whether the card has all that it asks for. */
export async function load(content: Content, answers: Partial<Answers>) {
  if (content.showOverPlus) {
    answers.unionRate = asRecord(await queryUnionElemRateInfo({ union_id: 1 }))
  }
  if (asksForCash(content)) answers.cash = asRecord(await querySlmBalance({ ignoreError: true }))
  if (content.comments_from !== 1 || !content.comments_ids_pool) return true
  answers.comment = await drawComment(String(content.comments_ids_pool))
  return Boolean(answers.comment)
}
