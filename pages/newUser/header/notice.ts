// Notices that operators keep in files, apart from the bulletin service.
import { fetchServerTime } from '@/vrn-api/app/server-time'
import { IS_APP_ANDROID } from '@/vrn-api/common/flags'
import { getPageParam } from '@/vrn-api/common/page-param'
import { asRecord, toRecords } from '@/vrn-api/utils/records'
import { fetchVtools, queryFundNotice } from '@/vrn-services/request/service-fund'

const FILE = '/resources/fundinfo/newuser_indexnotice.json'

interface NoticeRecord {
  /** Placed like an advertisement: shown at any time and everywhere. */
  toufangNotice?: boolean
  /** 1 while it is switched on. */
  state?: string | number
  start_time?: string
  end_time?: string
  /** By platform: the iOS app is the fourth, the Android app the fifth. */
  platArr?: unknown[]
  title?: string
  content?: string
  link?: string
}

const PLATFORM = IS_APP_ANDROID ? 4 : 3

/** Those of a fund that must have a title and a content. */
const FULL_SCENES = [3, 4]

/** Both "2026-12-25 10:30:00" and "2026-12-25T10:30:00.000Z" become 14 digits. */
const toDigits = (time?: string) => String(time ?? '').replace(/[-:T\s]|\.000Z$/g, '')

async function isValidNotice(notice: NoticeRecord) {
  if (notice.toufangNotice === true) return true
  const { SERVER_TIME_STR: now } = await fetchServerTime()
  const [start, end] = [notice.start_time, notice.end_time].map(toDigits)
  return Boolean(
    Number(notice.state) === 1 &&
    start &&
    end &&
    start <= now &&
    now <= end &&
    notice.platArr?.[PLATFORM],
  )
}

async function readFundNotice(scene: number): Promise<NoticeRecord | undefined> {
  const [fund_code, spid, union_id] = ['fund_code', 'spid', 'union_id'].map((name) =>
    getPageParam(name),
  )
  const notice = (await queryFundNotice({ fund_code, spid, union_id }))?.[scene]
  return FULL_SCENES.includes(scene) && !notice?.content ? undefined : notice
}

const readPageNotice = async () => toRecords<NoticeRecord>(await fetchVtools(FILE))[0]

/** The notice of a fund's scene, or that of the page; nothing while none is due. */
export async function findNotice(scene = 0) {
  const notice: NoticeRecord = asRecord(await (scene ? readFundNotice(scene) : readPageNotice()))
  const { title, link } = notice
  if (!title || typeof title !== 'string' || !(await isValidNotice(notice))) return
  return { noticeTitle: title, noticeLink: link || '' }
}
