import type { Service } from '../../service'
import { COMMENTS } from '../community/comments'

const PICKED = 2
const HOLDS = { assetTag: '持有中', assetTagType: 2 }

/** The comments on the cash product that operators have picked from the community. */
export const commentsFile: Record<string, Service> = {
  '/resources/vtools/current_fund_comments_cfg_utf8.json': () => ({
    current_fund_comments_cfg: COMMENTS.map(({ by, text }) => ({
      comments_type: String(PICKED),
      userName: by.name,
      userImage: by.image,
      content: text,
      assetTag: HOLDS,
    })),
  }),
}
