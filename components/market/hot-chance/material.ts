// The hot topics that operators have picked, as both cards show them.
import { computed, onMounted } from 'vue'
import type { ColumnHeader } from '@/columns/frame/header'
import { appErrorHandler } from '@/vrn-api/base/error-handler'
import { safeStringify } from '@/vrn-api/utils/json'
import { asRecord, plainFields, toRecords } from '@/vrn-api/utils/records'
import { PageSignal, useReloadOnShow } from '@/vrn-services/model/page-signals'
import { placementStat } from '@/vrn-services/model/toufang/placement-stat'
import { readMaterial, readRecord } from '@/vrn-services/model/toufang/read-content'
import type { PlacementData, PlacementItem } from '@/vrn-services/model/toufang/records'
import { getDefaultPicture, getIndustryPicture } from './pictures'

export interface HotChanceSettings {
  title?: string
  moreLink?: string
  /** JSON text: by industry code, a record with `imageUrl` in place of our own picture. */
  imageMap?: string
  defaultImage?: string

  // For the single card.
  featureTextOne?: string
  featureTextTwo?: string
  featureImage?: string
  /** "moreLink" or "shopPage". Otherwise the link is told the industry. */
  jumpUrlType?: string
}

interface HotChanceMaterial {
  hotTopic: { extract: string }
  /** As in "801080-电子". */
  industry: string
  /** The indices that track it, as in "000705-sh". */
  correlationIndex: string[]
  shopPageUrl?: string
}

export interface HotChanceListItem {
  title: string
  industryCode: string
  industryName: string
  indexCode: string
  /** Its word, such as "sh". */
  market: string
  imageUrl: string
  shopPageUrl?: string
}

const MOST_TOPICS = 3

/** The pool escapes blanks, which JSON refuses. */
const parsePoolText = (text: unknown) => JSON.parse(String(text).replace(/\\ /g, ''))

/** Throws when it is of no use. */
function parseMaterial(item: PlacementItem): HotChanceMaterial {
  // Strictly at every depth: a repair of the outer text would spoil the escapes of the inner ones.
  const product_data = JSON.parse(item.product_data ?? '{}')
  const material = JSON.parse(readMaterial({ product_data }, parsePoolText).content)
  const hotTopic = material.hotTopic || material.hot_topic
  if (!material.industry || typeof material.industry !== 'string') throw new Error('no industry')
  if (typeof hotTopic?.extract !== 'string') throw new Error('no topic')
  if (!Array.isArray(material.correlationIndex)) throw new Error('no index list')
  return { ...material, hotTopic }
}

function readMaterials(items?: PlacementItem[]) {
  return toRecords(items).flatMap((item) => {
    try {
      return parseMaterial(item)
    } catch (error) {
      console.log('热点机会解析素材池json失败', error, item)
      return []
    }
  })
}

/** The first topic of each industry. */
function formatTopics(materials: HotChanceMaterial[], settings: HotChanceSettings) {
  const imageMap = readRecord(settings.imageMap)
  const pictureOf = (code: string) =>
    code in imageMap ? imageMap[code]?.imageUrl : getIndustryPicture(code)

  const topics = new Map<string, HotChanceListItem>()
  for (const { hotTopic, industry, correlationIndex, shopPageUrl } of materials) {
    const [industryCode, industryName = ''] = industry.split('-')
    if (topics.has(industryCode)) continue
    const [indexCode, market = ''] = String(correlationIndex[0] ?? '').split('-')
    topics.set(industryCode, {
      title: hotTopic.extract,
      industryCode,
      industryName,
      indexCode,
      market,
      imageUrl: pictureOf(industryCode) || settings.defaultImage || getDefaultPicture(),
      shopPageUrl,
    })
  }
  return [...topics.values()].slice(0, MOST_TOPICS)
}

export function useHotChanceMaterial(toufangData: () => Partial<PlacementData> | undefined) {
  const contentBaseData = computed<HotChanceSettings>(() =>
    plainFields(asRecord(toufangData()?.contentBaseData)),
  )
  const listFormated = computed(() =>
    formatTopics(readMaterials(toufangData()?.itemData), contentBaseData.value),
  )
  const statConf = computed(() => placementStat(toufangData(), toufangData()?.qvsColumnData))

  /** The report fields of an element that stands for an industry or an index. */
  const statOf = (code: string) => safeStringify({ v1: code, ...statConf.value })

  const getHeader = (fallbackLink: string | undefined, dataStat: string): ColumnHeader => ({
    title: contentBaseData.value.title,
    link: {
      dataStat,
      dataLink: contentBaseData.value.moreLink || fallbackLink,
      dataStatConf: statConf.value,
    },
  })

  return { contentBaseData, listFormated, statConf, statOf, getHeader }
}

export const COLOR_CLASS = { red: 'f-red', green: 'f-green', '': 'w-text-black' }

/** Both cards quote when they are mounted, and when people come back. */
export function useHotChanceLoad(load: () => Promise<unknown>) {
  onMounted(() => load().catch(appErrorHandler))
  useReloadOnShow(load, { leastGap: 4000, signals: [PageSignal.Shows, PageSignal.AdvancedShows] })
}
