// From the operators' posts, and what the servers know of their authors and comments, to the rows.
import { DEFAULT_PHOTO } from '@/vrn-api/constants/settings'
import { formatThousands } from '@/vrn-api/utils/amounts'
import { toRecords } from '@/vrn-api/utils/records'
import { getNickname } from '@/vrn-services/model/community/authors'
import { contentStat } from '@/vrn-services/model/community/content-stat'
import { MessageEmojiFormatter, SegmentType } from '@/vrn-services/model/community/emoji'
import { getPostLink } from '@/vrn-services/model/community/links'
import { addThumbnailQuery } from '@/vrn-services/model/community/pictures'
import { eliminateBadEmoji } from '@/vrn-services/model/community/post-text'
import { readMaterial } from '@/vrn-services/model/toufang/read-content'
import type { PlacementData } from '@/vrn-services/model/toufang/records'

const MOST_POSTS = 3
const MOST_COMMENTS = 2

interface Comment {
  nick_name?: string
  to_nick_name?: string
  content?: string
}

interface ContentInfo {
  head_url?: string
  nick_name?: string
  comment_num?: number | string
  like_num?: number | string
  comments?: Comment[]
}

/**
 * Emoji segments become empty strings, so a text made only of emoji ends up empty;
 * `formatBestArticleColumn` relies on that to drop such a post.
 */
const dropEmoji = (text?: string) =>
  MessageEmojiFormatter.decode(text)
    .map((segment) => (segment.type === SegmentType.text ? segment.text : ''))
    .join('')

/**
 * `to` stays as it came, without the fallback that `getNickname` may give, so a comment that
 * answers nobody names nobody.
 */
const formatComment = ({ content, nick_name, to_nick_name }: Comment) => ({
  from: getNickname(nick_name),
  to: to_nick_name,
  text: dropEmoji(content),
})

/** The first of those that have a text. */
export function formatBestArticleColumn(data: Partial<PlacementData>) {
  const infos = data.thirdData?.best_article_cloumn?.content_infos
  // Only an explicit null empties the column. Where infos are merely absent, the posts still
  // appear, with the default photo and counts of 0.
  if (infos === null) return []
  // Every item is mapped before filtering so that `index`, which goes into the click report, is
  // the place in the operators' list and not among the visible rows.
  const posts = toRecords(data.itemData).map((item, index) => {
    const { cid, content, ctype, title } = readMaterial(item)
    // An id without an entry gives an empty object, so the reads below need no checks of their
    // own.
    const info: ContentInfo = infos?.[cid]?.content_info ?? {}
    return {
      content_id: cid,
      content_type: Number(ctype),
      link: cid && getPostLink({ subject_id: cid }),
      avatar: addThumbnailQuery(info.head_url || DEFAULT_PHOTO, 84),
      name: getNickname(info.nick_name),
      text: dropEmoji(eliminateBadEmoji(String(content || title || ''))),
      comments: toRecords(info.comments).slice(0, MOST_COMMENTS).map(formatComment),
      people: formatThousands((Number(info.comment_num) || 0) + (Number(info.like_num) || 0)),
      statConf: contentStat(data, item, index, cid),
    }
  })
  // Filtering has to come before the cut: with five posts of which the first has no text, the
  // second to fourth are shown. The other way round, only two would remain.
  return posts.filter(({ text }) => text).slice(0, MOST_POSTS)
}
