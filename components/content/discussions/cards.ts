// From the communities that the servers find related to the user, to one card each.
import { plainFields, toRecords } from '@/vrn-api/utils/records'
import { stripRichTags } from '@/vrn-api/utils/text'
import { getNickname } from '@/vrn-services/model/community/authors'
import { getCommunityLink, getPostLink } from '@/vrn-services/model/community/links'
import { getUserImage } from '@/vrn-services/model/community/pictures'
import { formatPostText } from '@/vrn-services/model/community/post-text'
import { placementStat } from '@/vrn-services/model/toufang/placement-stat'
import type { PlacementData } from '@/vrn-services/model/toufang/records'
import { findPictures, type ImageInfo } from './post-pictures'

/** The first that is 1 counts. */
const LABELS = [
  ['recently_interacted_flag', '最近互动'],
  ['asset_hold_flag', '持有中'],
  ['self_selected_flag', '已加自选'],
  ['scene_quotes_flag', '社区热议'],
] as const

/** From so many new posts on, their number is worth a label. */
const MANY_POSTS = 50

/**
 * Takes its names from LABELS, so a flag added there is known here too.
 */
type Flags = Partial<Record<(typeof LABELS)[number][0] | 'added_post_3days', number>>

interface CommunityContent {
  community_info?: { community_name?: string; community_id?: string }
  community_label?: Flags
  content_info?: {
    content_id?: string
    content?: string
    title?: string
    user_image?: string
    user_name?: string
    image_infos?: ImageInfo[]
    /** A list, as JSON text. */
    link?: string
  }
}

/**
 * A flag's label wins over the number of posts. The flag has to be the number 1, so the text "1"
 * is passed over. Without a count, Number gives NaN, which is not 50 or more, and the card has no
 * label.
 */
function findLabel(flags?: Flags) {
  const name = LABELS.find(([flag]) => flags?.[flag] === 1)?.[1]
  if (name) return { name, theme: 'blue' }
  const added = Number(flags?.added_post_3days)
  return added >= MANY_POSTS ? { name: `近3日新增${added}帖`, theme: 'orange' } : undefined
}

/**
 * Makes a card even of an entry without a community or a post; formatMyCommunityCards later drops
 * those that end up with neither text nor picture.
 */
function formatCard(data: Partial<PlacementData>, entry: CommunityContent) {
  const { community_info: community, content_info } = entry
  // The title, name and content go on as texts, so a record in their place must not get through;
  // the list of pictures is named as an exception.
  const post = plainFields(content_info, ['image_infos', 'link'])
  // Missing ids become empty texts, and the same pair goes into the post's link and into what is
  // reported.
  const ids = { stock_id: community?.community_id ?? '', subject_id: post?.content_id ?? '' }
  return {
    communityName: community?.community_name,
    communityTag: findLabel(entry.community_label),
    communityLink: getCommunityLink({ stock_id: ids.stock_id }),
    communityPost: {
      userImg: getUserImage(post?.user_image, 'thumbnail'),
      userName: getNickname(post?.user_name),
      title: post?.title,
      content: stripRichTags(formatPostText(post?.content)),
    },
    communityImgList: findPictures(post?.image_infos, post?.link),
    contentLink: getPostLink(ids),
    statConf: { ...ids, ...placementStat(data, data.qvsColumnData) },
  }
}

/**
 * Follows from what formatCard returns, so a new field needs no second declaration.
 */
export type CommunityCard = ReturnType<typeof formatCard>

/** Only those whose post has a text or a picture. */
export const formatMyCommunityCards = (data: Partial<PlacementData>) =>
  toRecords<CommunityContent>(data.thirdData?.my_community_column?.my_community_content_infos)
    .map((entry) => formatCard(data, entry))
    .filter((card) => card.communityPost.content || card.communityImgList.length)
