/*
 * Sorts the page's placements into the slots that its blocks draw. Present records are filed as
 * they are, older plans are first shaped into product records, and both land in one table by
 * position id. Present records for tabs, fund picks and search then remove the older plans they
 * replace, and the remaining older plans are picked by fixed ids. When the servers have chosen,
 * the table is built only from the plans inside the virtual position.
 */
import type { PlacementRecord } from '@/vrn-services/model/toufang/records'
import type { LegacyItem } from './legacy-item'
import { shapeProductRecord, type NewUserProductRecord } from './legacy-product'
import { isPlaced, legacyAt, POSITION, type Placements } from './records'

/**
 * Everything is optional because a slot may be a present record, a shaped older plan, or just a
 * position id. positionKey is set only on older plans that were picked for a named place.
 */
type Slot = Partial<PlacementRecord & NewUserProductRecord> & { positionKey?: string }

/** By position id. */
type Table = Record<string, Slot | undefined>

/** What the page's blocks get. The lists hold older plans alone. */
export interface PositionData {
  /**
   * An empty object, not null, when nothing stands there.
   */
  mainPosition: Slot
  /**
   * Stays empty when the main card has a present record.
   */
  mainPositionComb: Slot[]
  tabPosition: Slot | null
  tabPositionList1: Slot[]
  tabPositionList2: Slot[]
  tabPositionList3: Slot[]
  tabPositionList4: Slot[]
  doublePosition: Slot | null
  reComFundDouble: Slot[]
  reComFundFour: Slot[]
  extraPositionList: Slot[]
  pendantPosition: Slot | null
  searchPosition: Slot | null
}

interface AssembleOptions {
  /** The servers have chosen: only what the virtual position combines counts. */
  isIntelligent?: boolean
  positionIdList?: number[]
}

/** An older plan that has several others in it: its entry is a table of its own. */
const COMBINED = '8'

/**
 * Both ends are included: 511 to 518 gives eight ids.
 */
const range = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index)

const TABS = [...range(511, 518), ...range(521, 528)]
/**
 * Ids kept out of the extra list. 511 and 521 are exempt, so they can appear both in tab 1 and
 * there.
 */
const SHOWN_ELSEWHERE = [504, 510, ...TABS.filter((id) => id !== 511 && id !== 521)]

async function readTable(placements: Placements, isIntelligent?: boolean) {
  // Without an older plan at the virtual position this is an empty object, so the table stays
  // empty instead of falling back to all placements.
  const chosen = isIntelligent ? (legacyAt(placements, POSITION.virtual) ?? {}) : undefined
  const entries: Record<string, PlacementRecord | LegacyItem | undefined> = chosen
    ? (chosen.sub_position_map ?? {})
    : placements
  const table: Table = {}
  const combined: Table = {}

  // Files by the shaped record's position_id, which may come from the plan's sub_id.
  async function place(item: LegacyItem, target: Table) {
    const record = await shapeProductRecord(item, chosen)
    target[String(record.position_id)] = record
  }
  const placing = Object.values(entries).flatMap((entry) => {
    if (!entry) return []
    if (isPlaced(entry)) {
      if (entry.dpPosition) table[entry.dpPosition] = entry
      return []
    }
    if (String(entry.position_id) !== COMBINED) return place(entry, table)
    const { tf_id, content_type, st_abtest_rsp = {}, sub_position_map = {} } = entry
    // Nested plans are reported under the combined plan, so its id, content type and experiment
    // replace theirs. They go to a separate table and can't collide with top-level positions.
    return Object.values(sub_position_map).map((item) =>
      place({ ...item, tf_id, content_type, st_abtest_rsp }, combined),
    )
  })
  await Promise.all(placing)
  return Object.keys(combined).length ? { ...table, [COMBINED]: combined as Slot } : table
}

/** The first that is there of each place's ids, with the name of that place. */
const pick = (table: Table, name: string, places: number[][]) =>
  places.flatMap((ids, index) => {
    const found = ids.map((id) => table[id]).find(Boolean)
    // Copies the record, so the table entry that the extra list reads gets no positionKey.
    return found ? { ...found, positionKey: `${name}_${index + 1}` } : []
  })

export async function assemblePositionData(
  placements: Placements,
  { isIntelligent, positionIdList = [] }: AssembleOptions = {},
): Promise<PositionData> {
  const table = await readTable(placements, isIntelligent)
  const {
    [POSITION.mainCard]: main,
    [POSITION.tabs]: tabPosition = null,
    [POSITION.fundPicks]: doublePosition = null,
    [POSITION.pendant]: pendantPosition = null,
    [POSITION.search]: searchPosition = null,
  } = table
  // The present form replaces the older one.
  const replaced = [
    ...(tabPosition ? TABS : []),
    ...(doublePosition ? [1, 2] : []),
    ...(searchPosition ? [592] : []),
  ]
  // Must happen before any picking below, or replaced plans would still show up in lists. The
  // table is built anew for each call, so the placements stay unchanged.
  for (const id of replaced) delete table[id]

  const toTabs = (number: number) => {
    // Tab 1 starts at 511 and tab 4 at 517. Each of its two places falls back to the id ten
    // higher.
    const first = 509 + 2 * number
    return pick(table, `tab${number}`, [
      [first, first + 10],
      [first + 1, first + 11],
    ])
  }
  return {
    mainPosition: main ?? pick(table, 'mainPosition', [[504, 510]])[0] ?? {},
    mainPositionComb: main
      ? []
      : pick((table[COMBINED] ?? {}) as Table, 'mainPosition_com', [[503], [505], [506]]),
    tabPosition,
    tabPositionList1: toTabs(1),
    tabPositionList2: toTabs(2),
    tabPositionList3: toTabs(3),
    tabPositionList4: toTabs(4),
    doublePosition,
    reComFundDouble: pick(table, 'doublefund', [[1], [2]]),
    reComFundFour: pick(table, 'fourfund', [[3], [4], [5], [6]]),
    extraPositionList: positionIdList
      .filter((id) => (isIntelligent || table[id]) && !SHOWN_ELSEWHERE.includes(id))
      .map((id) => table[id] ?? { position_id: id }),
    pendantPosition,
    searchPosition,
  }
}
