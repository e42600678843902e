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

/** An error code says that the service can't name its figures now. */
const isGood = (answer?: UnionRate | SlmBalance) => Boolean(answer) && !Number(answer!.retcode)

/** No later failure takes the place of a good answer. */
async function fill<Name extends 'unionRate' | 'cash'>(
  answers: Partial<Answers>,
  name: Name,
  ask: () => Promise<Answers[Name]>,
) {
  if (isGood(answers[name])) return true
  const answer = asRecord(await ask()) as Answers[Name]
  if (!isGood(answers[name])) answers[name] = answer
  return isGood(answers[name])
}

async function loadFigures(content: Content, answers: Partial<Answers>) {
  if (content.showOverPlus) {
    return fill(answers, 'unionRate', () => queryUnionElemRateInfo({ union_id: 1 }))
  }
  return (
    !asksForCash(content) || fill(answers, 'cash', () => querySlmBalance({ ignoreError: true }))
  )
}

/** A query that gets no answer ends it. Answers whether the card has all that it asks for. */
export async function load(content: Content, answers: Partial<Answers>) {
  const hasFigures = await loadFigures(content, answers)
  if (content.comments_from !== 1 || !content.comments_ids_pool) return hasFigures
  const drawn = answers.comment ?? (await drawComment(String(content.comments_ids_pool)))
  answers.comment ??= drawn
  return hasFigures && Boolean(answers.comment)
}
