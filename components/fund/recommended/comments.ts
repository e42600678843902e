/*
 * Finds a user's comment to show with a product, by two separate routes. A placed comment is
 * picked without a request, from the content or else from the fund's labels, and is given out only
 * when complete. A drawn one is fetched, from the file of chosen comments or else from the
 * community, and taken at random from the first places of the list. Both routes end in the same
 * shape of name, picture, tag and text.
 */
import { getPageParam } from '@/vrn-api/common/page-param'
import { toRecords } from '@/vrn-api/utils/records'
import { getAssetTag } from '@/vrn-services/model/community/authors'
import type { Material } from '@/vrn-services/model/toufang/records'
import { getSubjectListByCommunity } from '@/vrn-services/request/community'
import { fetchVtools } from '@/vrn-services/request/service-fund'
import { getConfiguredComment, type FaceContent, type UserComment } from '../face/product'

const HOLDS = { type: 2, text: '持有中' }

const LABEL_IDS = { userName: 46324, avatarSrc: 46323, userComments: 46322 }

/**
 * An empty string counts as missing, too. The tag is left out, as the labels bring none.
 */
const isComplete = ({ userName, avatarSrc, userComments }: UserComment) =>
  Boolean(userName && avatarSrc && userComments)

/** The comment that came with the placement: the operator's, or else that of the fund's labels. */
export function findPlacedComment(
  content: FaceContent,
  labels: Material | undefined,
  fundKey: string,
) {
  const configured = getConfiguredComment(content)
  // Without a tag it is passed over as a whole: fields of the two sources are never mixed.
  if (isComplete(configured) && configured.userTagText) return configured

  // When a label has several records for this fund, the last one counts.
  const read = (id: number) =>
    toRecords<Material>(labels?.[id])
      .filter(({ fundcode }) => fundcode === fundKey)
      .pop()?.labelValue
  const labelled = {
    userName: read(LABEL_IDS.userName),
    avatarSrc: read(LABEL_IDS.avatarSrc),
    userComments: read(LABEL_IDS.userComments),
    userTagText: HOLDS.text,
  }
  return isComplete(labelled) ? labelled : undefined
}

/** As the comments file has it. */
interface ListedComment {
  userName?: string
  userImage?: string
  content?: string
  assetTag?: { assetTagType?: number | string }
  comments_type?: number | string
}

const COMMENTS_FILE = '/resources/vtools/current_fund_comments_cfg_utf8.json'
const MORVIT_COMMUNITY = 'vrn_m_1000011136'
/** So many are drawn among, even when there are fewer. */
const POOL_SIZE = 5

/**
 * Undefined, after an error or without a list, sends the caller on to the community. An empty list
 * is an answer and does not.
 */
async function fetchChosenComments() {
  try {
    const file = await fetchVtools<{ current_fund_comments_cfg?: ListedComment[] }>(COMMENTS_FILE)
    const list = file?.current_fund_comments_cfg
    if (!Array.isArray(list)) return
    return toRecords(list).filter(({ comments_type }) => Number(comments_type) === 2)
  } catch (error) {
    console.log('err', error)
  }
}

async function fetchCommunityComments(): Promise<ListedComment[] | undefined> {
  // A rejected request is not caught here and reaches the caller.
  const { retcode, rss_list, subject_dict, map_user_fund_dict } = await getSubjectListByCommunity({
    stock_id: MORVIT_COMMUNITY,
    begin: '',
    begin_score: '',
    limit: 10,
    order: 'heat_score',
    need_user: false,
  })
  if (retcode !== 0) return
  return toRecords(rss_list)
    .map(({ subject_id, user }) => ({
      userName: user?.name,
      userImage: user?.image,
      content: subject_id && subject_dict?.[subject_id]?.content,
      assetTag: getAssetTag(user?.id, map_user_fund_dict),
    }))
    .filter(({ userName, userImage, content }) => userName && userImage && content)
}

/**
 * One of the first comments on the cash product, by chance; an empty one when there is none, and
 * nothing without an answer.
 */
export async function drawMorvitComment(): Promise<UserComment | undefined> {
  const chosen = Number(getPageParam('show_comments')) === 2 && (await fetchChosenComments())
  const list = chosen || (await fetchCommunityComments())
  if (!list) return
  const { userName, userImage, content, assetTag } =
    list[Math.floor(Math.random() * POOL_SIZE)] ?? {}
  const userTagText = Number(assetTag?.assetTagType) === HOLDS.type ? HOLDS.text : ''
  return { userName, avatarSrc: userImage, userTagText, userComments: content }
}
