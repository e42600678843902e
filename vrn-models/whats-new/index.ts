// Which entries of a page are marked as new. The page fetches the news; badges listen to them.
import { watch } from 'vue'
import { pageLife } from '@/vrn-api/common/page-life'
import { createLoad } from '@/vrn-api/utils/loads'
import { reportPlacementClick } from '@/vrn-services/model/toufang/placement-actions'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import { asList, type DpMap, type PlacementRecord } from '@/vrn-services/model/toufang/records'
import { getDpMessage } from '@/vrn-services/model/toufang/unifiedDpMessage'
import { isSuccess } from '@/vrn-services/request/service-furecom'
import { getMapId, mapIdOf, RedDotType, type News, type NewsPlace } from './news'

export { mapIdOf, newsStat, RedDotType, type News } from './news'

type Position = Omit<NewsPlace, 'code'>

/** The components whose records are news. */
const componentIdList = [601]
const newsMap = new Map<string, News>()
/** One for each map id. Each is wrapped, so that a registration knows its own. */
const entryListeners = new Map<string, { hear: (news: News) => void }>()
const fetchListeners = new Set<() => void>()

// They are one person's, and one day's.
watch(pageLife, () => newsMap.clear(), { flush: 'sync' })

const { load, noteChange } = createLoad(getDpMessage, ({ ret }) => isSuccess(ret))

const tellEntry = (news: News) => entryListeners.get(mapIdOf(news))?.hear(news)
const tellAll = () => fetchListeners.forEach((hear) => hear())

function toNews(record: PlacementRecord, place: Position, updateTime: number): News {
  const { contentBaseData, dpId, opId, pageId, qvsColumnData } = record.data
  const newData = contentBaseData ?? {}
  return {
    newData,
    isNew: newData.redDotType !== RedDotType.TYPE_TRANS,
    qvsData: { ...qvsColumnData, ...readRecord(qvsColumnData?.qvs_data) },
    baseData: { ...place, pageId: String(pageId || place.pageId), planId: dpId, opId },
    updateTime,
  }
}

function readNews(dpMap: DpMap, pageId: string) {
  const now = Date.now()
  return Object.entries(dpMap).flatMap(([positionId, entry]) =>
    (asList(entry) as PlacementRecord[])
      .filter((record) =>
        componentIdList.includes(Number(record.component_id || record.componentId)),
      )
      .map((record) => toNews(record, { pageId, positionId }, now)),
  )
}

function drop(news: News) {
  newsMap.delete(mapIdOf(news))
  news.isNew = false
}

/** What the page had before, and the map doesn't bring again, is no longer new. */
function addNews(dpMap: DpMap, pageId: string) {
  try {
    const delivered = readNews(dpMap, pageId)
    for (const news of delivered) {
      newsMap.set(mapIdOf(news), news)
      tellEntry(news)
    }
    for (const news of newsMap.values()) {
      if (news.baseData.pageId !== pageId || delivered.includes(news)) continue
      drop(news)
      tellEntry(news)
    }
    console.log("What's new:", [...newsMap.keys()].join(', '))
    tellAll()
  } catch (error) {
    console.error('The news could not be added', error)
  }
}

/** Without positions for the whole page. A failure changes nothing, and answers an empty map. */
async function fetchNews(query: {
  pageId: string
  positionsId?: string[]
}): SafePromise<ReadonlyMap<string, News>> {
  const { pageId, positionsId } = query
  const answer = await load({ dp_page: pageId, dp_positions: positionsId })
  if (!answer?.dp_map || !isSuccess(answer.ret)) return new Map()
  addNews(answer.dp_map, pageId)
  return newsMap
}

const getWNItem = (place: NewsPlace) => newsMap.get(getMapId(place))

/** The entry has been seen. It goes at once: a slow server must not hold up the jump. */
function writeOffNews(place: NewsPlace, tellsListener = true) {
  const news = getWNItem(place)
  if (!news) return
  reportPlacementClick(news.baseData.planId, news.baseData.positionId)
  // An answer that is under way would bring it back.
  noteChange()
  drop(news)
  if (tellsListener) tellEntry(news)
  return news
}

/**
 * Hears when the news of one entry are added, written off or dropped, in place of who heard it so
 * far. Answers its cancel, which leaves a later listener alone.
 */
function listenNew(place: NewsPlace & { ifExistNewRunCb?: boolean }, hear: (news: News) => void) {
  const id = getMapId(place)
  const listener = { hear }
  entryListeners.set(id, listener)
  const news = newsMap.get(id)
  if (news && (place.ifExistNewRunCb ?? true)) hear(news)
  return () => void (entryListeners.get(id) === listener && entryListeners.delete(id))
}

type HearAll = (all: [mapId: string, news: News][]) => void

/**
 * Hears the news of a position after every fetch, but no write-off; where page or position isn't
 * named, all news by their map ids. Answers its cancel.
 */
function listenNews(place: Position, hear: (list: News[]) => void): () => void
function listenNews(...given: [HearAll] | [Partial<Position>, HearAll]): () => void
function listenNews(place: Partial<Position> | HearAll, hear: any = place) {
  const { pageId, positionId } = place as Partial<Position>
  // An empty name is that of a position which nobody knows yet.
  const isOfAll = pageId === undefined || positionId === undefined
  const isHere = ({ baseData }: News) =>
    baseData.pageId === pageId && baseData.positionId === positionId
  const listener = () => hear(isOfAll ? [...newsMap] : [...newsMap.values()].filter(isHere))
  fetchListeners.add(listener)
  if (newsMap.size) tellAll()
  return () => void fetchListeners.delete(listener)
}

export const WhatsNewCenter = {
  config: (more: { componentIdList: number[] }) =>
    void componentIdList.push(...more.componentIdList),
  fetchNews,
  addNews,
  getMapId,
  getWNItem,
  getWNItemByString: (mapId: string) => newsMap.get(mapId),
  isShowNew: (place: NewsPlace) => getWNItem(place)?.isNew ?? false,
  writeOffNews,
  listenNew,
  /** Whoever hears of the entry. */
  cancelListenNew: (place: NewsPlace) => void entryListeners.delete(getMapId(place)),
  listenNews,
}
