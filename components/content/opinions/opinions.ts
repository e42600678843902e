// From the operators' items and the community's material to the rows of the column.
import { DEFAULT_PHOTO } from '@/vrn-api/constants/settings'
import { strToDate } from '@/vrn-api/utils/dates'
import { plainFields, toRecords } from '@/vrn-api/utils/records'
import { getNickname } from '@/vrn-services/model/community/authors'
import { contentStat } from '@/vrn-services/model/community/content-stat'
import { getPostLink, getTopicLink, type LinkedContent } from '@/vrn-services/model/community/links'
import {
  addThumbnailQuery,
  normalizeArticleImageUrl,
} from '@/vrn-services/model/community/pictures'
import { formatPlainPost, formatPostText } from '@/vrn-services/model/community/post-text'
import { cutTextByWidth, shorten } from '@/vrn-services/model/community/text-width'
import { readMaterial } from '@/vrn-services/model/toufang/read-content'
import { asList, type PlacementData, type StatFields } from '@/vrn-services/model/toufang/records'
import { ContentType, type OpinionMaterial, type Subject, type Vote } from './material'

/**
 * Values of `ctype`, which comes as a number or as text and is turned into a number before it is
 * compared.
 */
const POST = 1
const TOPIC = 2

const TITLE_WIDTH = 34
const TEXT_WIDTH = 100

/** Has the links of this column say where people came from. */
const FROM_HERE = { fromDrgd: 1 }

export type Post = NonNullable<ReturnType<typeof formatPost>>
export type Topic = ReturnType<typeof formatTopic>

/** With neither a post nor a topic its row is empty. */
export interface ExpertsOpinionItem extends LinkedContent {
  /**
   * Also absent when the post is of a kind without a layout; `link` is set even then.
   */
  post?: Post
  topic?: Topic
  statConf: StatFields
}

/** Nothing for a kind of post that has no layout here. */
function formatPost(subject: Subject, followed: string[]) {
  const { content, image, image_list, live_id, thumbnail, time, title, user_image } = subject
  const { live, pureNormal, pureWidthImg, richNews, richNormal } = ContentType
  // The kind may come as the number 1, while `ContentType` holds texts.
  const type = String(subject.subType)
  const isArticle = [richNormal, richNews].includes(type)
  const isPlain = [pureNormal, pureWidthImg].includes(type) || (type === live && live_id)
  if (!isArticle && !isPlain) return undefined

  const published = strToDate(time, '%Y-%M-%d %h:%m:%s')
  return {
    isArticle,
    title: isArticle ? shorten(String(title ?? ''), TITLE_WIDTH) : '',
    text: (isArticle ? formatPostText : formatPlainPost)(content, TEXT_WIDTH),
    picture: normalizeArticleImageUrl(thumbnail || image || image_list?.[0]?.origin),
    avatar: user_image ? addThumbnailQuery(user_image, 50) : DEFAULT_PHOTO,
    name: getNickname(subject.user_name),
    isFocus: followed.some((id) => id === subject.user_id),
    // A time that can't be read gives a day in 1899.
    published: published && published.getTime() > 0 ? published : undefined,
  }
}

/** Only of an open vote between two options. */
function formatVote({ options, vote_status }: Vote = {}) {
  if (vote_status !== 'OPEN' || !Array.isArray(options) || options.length !== 2) return undefined
  // An absent or unreadable count becomes 0.
  const [left, right] = options.map((option) => Number(option?.nums) || 0)
  // Only the right share is rounded, and the left one gets the rest, so the two always add up to
  // 100. With 7 and 1 votes the right side has 12.5, rounded to 13, and the left gets 87; rounding
  // both would give 88 and 13. Without votes the division would be 0 by 0, hence the fixed 50.
  const rightShare = left + right ? Math.round((right * 100) / (left + right)) : 50
  const toSide = (index: number, share: number) => ({
    description: options[index]?.description ?? '',
    share: `${share}%`,
  })
  return { left: toSide(0, 100 - rightShare), right: toSide(1, rightShare) }
}

const formatTopic = ({ content, topic }: Subject, vote?: Vote) => ({
  title: `#${shorten(String(topic ?? ''), TITLE_WIDTH)}#`,
  description: `${cutTextByWidth(String(content ?? ''), TEXT_WIDTH)}...`,
  vote: formatVote(vote),
})

/** One for each item. */
export const formatExpertsOpinionList = (data: Partial<PlacementData>, material: OpinionMaterial) =>
  toRecords(data.itemData).map((item, index): ExpertsOpinionItem => {
    const { cid, ctype, ...own } = readMaterial(item)
    const content_type = Number(ctype)
    // Such an item still gets an entry, so the list keeps one row for each item and the positions
    // in the reports stay right.
    if (!cid || ![POST, TOPIC].includes(content_type)) {
      return { statConf: contentStat(data, item, index) }
    }

    // Compares as text, since an id may be a number on one side and a text on the other.
    const isMeant = (id?: string) => String(id) === String(cid)
    const found = toRecords(material.subject_infos).find(({ subject_id }) => isMeant(subject_id))
    // The community's fields are spread last and replace the item's own. When it sent nothing for
    // this id, `found` is undefined, the spread adds nothing, and the row is made from the item
    // alone.
    const subject: Subject = plainFields({ ...own, ...found }, ['image_list'])
    const named = { content_id: cid, content_type, statConf: contentStat(data, item, index, cid) }
    if (content_type === TOPIC) {
      // Votes are looked up by `cid`, even where the link below uses a different `topicId`.
      const vote = toRecords(material.topic_vote_infos).find(({ vote_id }) => isMeant(vote_id))
      const link = getTopicLink({ topic_id: subject.topicId || cid, ...FROM_HERE })
      return { ...named, link, topic: formatTopic(subject, vote) }
    }
    // For other kinds the condition is false, and spreading false adds no field.
    const link = getPostLink({
      subject_id: subject.subject_id || cid,
      ...(String(subject.subType) === ContentType.richNews && { need_snp_row: 1 }),
      ...FROM_HERE,
    })
    // `formatPost` calls `some` on this, so anything but a list has to be turned into one first.
    const followed = asList(material.user_followed_subject_authors)
    return { ...named, link, post: formatPost(subject, followed) }
  })
