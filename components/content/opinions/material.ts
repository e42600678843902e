// What the community adds to the items that operators have picked.
import { hasSucceeded } from '@/vrn-api/app/request'
import { parseJSON } from '@/vrn-api/utils/json'
import { readMaterial } from '@/vrn-services/model/toufang/read-content'
import type { PlacementItem } from '@/vrn-services/model/toufang/records'
import { queryThirdData } from '@/vrn-services/request/third-data'

const PATH =
  '/fbp/cont/v1/rivo.com.kelmora.quarn.fucont.rcmd.feeds.ao.facade.fucont_rcmd_feeds_ao_service.QueryExpertsOpinionColumnDynamicMaterialV2'

/** A post, or a topic. An item's own material has the same fields, and these lie over them. */
export interface Subject {
  subject_id?: string
  user_id?: string
  user_image?: string
  user_name?: string
  /** One of `ContentType`. */
  subType?: string
  live_id?: string
  title?: string
  content?: string
  thumbnail?: string
  image?: string
  image_list?: { origin?: string }[]
  /** Such as "2026-12-25 10:30:00". */
  time?: string
  topicId?: string
  /** The title of a topic. */
  topic?: string
}

export const ContentType = {
  pureNormal: '1',
  pureWidthImg: '4',
  richNormal: '11',
  richNews: '13',
  live: '18',
}

export interface Vote {
  /** That of its topic. */
  vote_id?: string
  vote_status?: string
  options?: { description?: string; nums?: number }[]
}

export interface OpinionMaterial {
  /** Ids of the authors whom the user follows. */
  user_followed_subject_authors?: string[]
  topic_vote_infos?: Vote[]
  subject_infos?: Subject[]
}

/** Nothing after an error code. Rejects when no answer comes. */
export async function fetchExpertsOpinionMaterial(
  items: PlacementItem[],
): Promise<OpinionMaterial | undefined> {
  const filled = items.filter(({ product_data }) => product_data)
  const products = filled.map(({ product_data }) => parseJSON(product_data))
  if (!items.length || !products.every(Boolean)) return {}
  const biz_id = filled
    .map((item, index) => products[index].bizId ?? readMaterial(item).bizId)
    .filter(Boolean)
  const { data = {}, retcode } = await queryThirdData<OpinionMaterial>(
    PATH,
    'fucont_experts_opinion_column',
    {},
    { fund_code: [''], sign: '', biz_id },
  )
  return hasSucceeded({ retcode }) ? data : undefined
}
