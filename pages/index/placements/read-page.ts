// From the answer for the whole page to what stands where.
import { asList } from '@/vrn-services/model/toufang/records'
import type { DpMap, DpRecord, Material } from '@/vrn-services/model/toufang/records'
import type { PlacementRecord } from '@/vrn-services/model/toufang/records'
import type { DpIds } from './ids'

/** Such a banner stands after the others, and only below a complete feed. */
const LAST_BANNER = 934

const isLastBanner = ({ data }: DpRecord) => Number((data as Material).templateId) === LAST_BANNER

export function readPage(map: DpMap, ids: DpIds) {
  const recordAt = (position: string) => asList(map[position])[0] as PlacementRecord | undefined
  const short = asList(map[ids.simpleTjPos])
  const full = asList(map[ids.tjPositionId])
  // A list of which nothing could be read is none.
  const [hasShort, hasFull] = [short.length > 0, full.length > 0]
  const isComplete = hasFull && !hasShort
  const banners = asList(map[ids.bannerPos])
  const usualBanners = banners.filter((banner) => !isLastBanner(banner))

  return {
    hasShort,
    hasFull,
    isComplete,
    feed: [...short, ...full],
    banners: isComplete
      ? [...usualBanners, ...banners.filter(isLastBanner)]
      : [...asList(recordAt(ids.experiencePos)), ...usualBanners],
    board: recordAt(ids.hangqingNewPos)?.data,
    discussion: recordAt(ids.discussionPosition)?.data,
    tips: recordAt(ids.nuvikTipsPos)?.data,
    trialOffer: recordAt(ids.virtualActPos)?.data,
    guide: recordAt(ids.guidePos),
  }
}

export type PlacedPage = ReturnType<typeof readPage>
