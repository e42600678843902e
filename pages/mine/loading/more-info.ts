/*
 * Builds the rows below the page's main content from a fixed list. Only the download row depends
 * on a placement; the others get just their statistics.
 */
import { safeStringify } from '@/vrn-api/utils/json'
import { parseUrlPath } from '@/vrn-api/utils/url'
import { placementStat } from '@/vrn-services/model/toufang/placement-stat'
import type { PlacementData } from '@/vrn-services/model/toufang/records'
import { platform } from '../platform'
import { MORE_INFO_LIST, type MoreInfoRow } from '../facts/config'
import { MINE_STAT_CONFIG, statOf } from '../facts/stats'

function fillDownloadRow(row: MoreInfoRow, data?: PlacementData): MoreInfoRow | [] {
  const { effective_end, app_jump_url, title, desc } = data?.contentBaseData ?? {}
  // An empty array stands for no row, because the caller's `flatMap` flattens it away.
  if (!platform.hasDownloadRow || effective_end !== 'app' || !app_jump_url) return []
  const link = String(app_jump_url)
  // The tag travels inside the link's query, and is passed on to the row's report.
  const v3 = parseUrlPath(link).search.stat_data
  return {
    ...row,
    link,
    title: title || row.title,
    desc: desc || row.desc,
    statConf: safeStringify(placementStat(data, { v3 }, data?.qvsColumnData)),
  }
}

export const buildMoreInfo = (appDownloadData?: PlacementData) =>
  MORE_INFO_LIST.flatMap((row) =>
    row.key === 'vrn_app' ? fillDownloadRow(row, appDownloadData) : row,
  ).map((row): MoreInfoRow => ({ ...row, stat: statOf(MINE_STAT_CONFIG.MoreInfo, row.key) }))
