// Which pictures a post shows, and in what shape.
import { readPlainJSON } from '@/vrn-api/utils/json'
import { toRecords } from '@/vrn-api/utils/records'
import {
  fixUrlProtocol,
  isAllowedImageUrl,
  sizeImageUrl,
} from '@/vrn-services/model/community/pictures'

export interface ImageInfo {
  origin?: string
  thumbnail?: string
  /** Width and height, as in "300,200". */
  origin_prop?: string
}

interface PostLink {
  type?: string
  data?: { widgetType?: string; revenueType?: string; id?: string; imageUrl?: string }
}

export interface ContentPicture {
  thumbnail: string
  /** A revenue picture shows what its author has earned. */
  shape: 'square' | 'wide' | 'revenue'
}

function classifyPicture({ origin, origin_prop, thumbnail }: ImageInfo): ContentPicture {
  const [width, height] = String(origin_prop)
    .split(',')
    .map((side) => parseInt(side, 10))
  return {
    thumbnail: fixUrlProtocol(thumbnail) || sizeImageUrl({ imageUrl: fixUrlProtocol(origin) }),
    shape: width > height ? 'wide' : 'square',
  }
}

const isRevenueWidget = ({ data, type }: PostLink) =>
  type === 'widget' &&
  (data?.widgetType === 'revenue' || data?.widgetType === 'revenueActivity') &&
  data.revenueType &&
  data.id &&
  isAllowedImageUrl(data.imageUrl)

/** The first revenue picture among its links stands for all others. */
export function findPictures(images?: ImageInfo[], links?: string): ContentPicture[] {
  const [widget] = toRecords<PostLink>(readPlainJSON(links)).filter(isRevenueWidget)
  if (!widget) return toRecords(images).map(classifyPicture)
  const imageUrl = fixUrlProtocol(widget.data?.imageUrl)
  return [{ thumbnail: sizeImageUrl({ imageUrl, num: 1000 }), shape: 'revenue' }]
}
