/*
 * Finds the virtual position and the header in either form, turns the operators' settings into
 * typed values, and reports them. The settings decide whose link and picture the header shows: its
 * own if its position is counted, otherwise those from the virtual position. Both lookups feed the
 * parser, and the report takes the raw virtual record together with the parsed settings, so
 * parsing has to come first.
 */
import { clickQvs } from '@/vrn-api/app/reports/clicks'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import type { Material, PlacementData } from '@/vrn-services/model/toufang/records'
import { choiceInfo, experimentInfo, type LegacyItem } from './legacy-item'
import { dataAt, legacyAt, POSITION, type Placements } from './records'

/** What operators have set for the header, and which positions it counts. */
export interface VirtualPosSettings {
  is_show_jiaxi?: number
  is_show_pop?: number
  /**
   * Set only when is_show_pop isn't 0.
   */
  jump_relation?: Record<string, string>
  /**
   * Undefined when operators left it empty, which differs from an empty list.
   */
  jump_pos_list1?: number[]
  jump_pos_list2?: number[]
  is_remove_dup?: number
  is_show_window?: number
  is_show_pendant?: number
  activity_id?: number
  activity_token?: string
  activity_rule?: string
  headerJumpLink?: string
  file_url?: string
  jsonImgPath?: string
  lottieBackgroundColor?: string
  headerstaticData?: string
  is_intelligent_recom?: number
  is_combination_position?: number
  /**
   * This and the next list exist only for a combined virtual position; the next one also contains
   * the virtual position itself.
   */
  sub_position_items_list?: number[]
  sub_position_items_list_arr?: number[]
}

/** Of either form. */
type HeaderRecord = Partial<PlacementData> & Partial<LegacyItem>

const LEGACY_HEADER = 7

/** At its present position, or at that of an older plan. */
const find = (placements: Placements, position: string, ...older: number[]) =>
  (dataAt(placements, position) ?? older.map((id) => legacyAt(placements, id)).find(Boolean)) as
    HeaderRecord | undefined

/**
 * The present position wins, then 500, then 501.
 */
export const findVirtual = (placements: Placements) => find(placements, POSITION.virtual, 500, 501)
export const findHeader = (placements: Placements) =>
  find(placements, POSITION.header, LEGACY_HEADER)

/** Only a header that the settings count is reported as a placement, and has its own picture. */
export const countsHeader = ({ jump_pos_list1: counted }: VirtualPosSettings) =>
  [LEGACY_HEADER, Number(POSITION.header)].some((id) => counted?.includes(id))

/**
 * Undefined means that there is no record or nothing written in it, which lets the parser tell
 * missing settings from empty ones.
 */
const readSettings = (record?: HeaderRecord) => {
  const source = record?.contentBaseData || record?.display_common_data
  return source ? readRecord(source) : undefined
}

/**
 * Missing or unreadable values become 0, so flags can be tested directly.
 */
const toNumber = (value: unknown) => Number(value) || 0
const toIds = (text: unknown) => (text ? String(text).split(',').map(Number) : undefined)
/**
 * "a-1,b-2" becomes a: "1", b: "2". Empty pieces are filtered out, as they would otherwise add an
 * entry with an empty key.
 */
const toPairs = (text: unknown): Record<string, string> =>
  Object.fromEntries(
    String(text ?? '')
      .split(',')
      .filter(Boolean)
      .map((pair) => pair.split('-')),
  )

const headerOf = (source: Material) => ({
  headerJumpLink: source.header_jump_link || source.headerJumpLink,
  file_url: source.header_file_url || source.file_url || '',
  jsonImgPath: source.jsonImgPath || '',
  headerstaticData: source.header_main_bg || source.headerstaticData || '',
})

/**
 * The header names its link and picture differently, so they are moved to the names that headerOf
 * prefers. They come after the spread, so they override fields of the same name in the source.
 */
const ownHeaderOf = ({ jump_url, main_bg, ...source }: Material) =>
  headerOf({ ...source, header_jump_link: jump_url, header_file_url: '', header_main_bg: main_bg })

/**
 * Without settings for the virtual position the result is empty, even if the header has its own.
 * The background colour comes from the virtual position whichever header is used.
 */
export function parseVirtualPosition(
  virtual?: HeaderRecord,
  header?: HeaderRecord,
): VirtualPosSettings {
  const source = readSettings(virtual)
  if (!source) return {}
  const ownSource = readSettings(header)
  const counted = toIds(source.jump_pos_list1)
  const isHeaderCounted = countsHeader({ jump_pos_list1: counted })
  // Accepts 1 as a number or as text, while the returned field keeps the value as it came.
  const isCombined = toNumber(virtual?.is_combination_position) === 1
  return {
    is_show_jiaxi: toNumber(source.is_show_jiaxi),
    is_show_pop: toNumber(source.is_show_pop),
    ...(toNumber(source.is_show_pop) && { jump_relation: toPairs(source.jump_relation) }),
    jump_pos_list1: counted,
    jump_pos_list2: toIds(source.jump_pos_list2),
    is_remove_dup: toNumber(source.is_remove_dup),
    is_show_window: toNumber(source.is_show_window),
    is_show_pendant: toNumber(source.is_show_pendant),
    activity_id: toNumber(source.activity_id),
    activity_token: source.activity_token,
    activity_rule: source.activity_rule,
    lottieBackgroundColor: source.lottieBackgroundColor || '#fff',
    ...(ownSource && isHeaderCounted ? ownHeaderOf(ownSource) : headerOf(source)),
    is_intelligent_recom: virtual?.is_intelligent_recom || 0,
    is_combination_position: virtual?.is_combination_position || 0,
    ...(isCombined && {
      sub_position_items_list: counted ?? [],
      sub_position_items_list_arr: [...(counted ?? []), Number(POSITION.virtual)],
    }),
  }
}

/**
 * A coupon needs the flag, an activity id other than 0 and a token; the report sends "2" for it
 * and "1" otherwise.
 */
export const announcesCoupon = (settings: VirtualPosSettings) =>
  Boolean(settings.is_show_jiaxi && settings.activity_id && settings.activity_token)

/** Tells that the settings have arrived. */
export function reportVirtualPosition(virtual: HeaderRecord = {}, settings: VirtualPosSettings) {
  const { is_intelligent_recom, jump_pos_list1, jump_pos_list2 } = settings
  // The recommendation's information is used only if the settings are marked as recommended. After
  // it come an experiment other than policy 10000, the record's own reportInfo, and an empty
  // object.
  clickQvs('index_newuser_index.new_user_wbt.virtual_pos', {
    evt: 'brow',
    tg_id: virtual.dpId || virtual.tf_id,
    tg_ch: 0,
    v1: announcesCoupon(settings) ? '2' : '1',
    v2: jump_pos_list1?.join(),
    v3: jump_pos_list2?.join(),
    rcmd: is_intelligent_recom,
    evt_p: 'dynamic',
    report_info:
      (is_intelligent_recom && choiceInfo(virtual)) ||
      experimentInfo(virtual, false) ||
      virtual.reportInfo ||
      {},
  })
}
