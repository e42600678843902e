import { parseJSON } from '@/vrn-api/utils/json'
import { isPlainObject, toRecords } from '@/vrn-api/utils/records'
import { ToolKind, type ToolItem } from './records'

/** So many fill a row. The stored list may be longer. */
export const TOOLS_IN_ROW = 4

/** Hosts and builds differ: the list comes as it is or as its JSON text, bare or inside `data`. */
export function readLatestTools(stored: unknown): ToolItem[] {
  const value = parseJSON(stored)
  return toRecords<ToolItem>(isPlainObject(value) ? parseJSON(value.data) : value).slice(
    0,
    TOOLS_IN_ROW,
  )
}

export type ToolMatch = (listed: ToolItem, opened: ToolItem) => boolean

const overlap = (one?: string, other?: string) =>
  typeof one === 'string' &&
  typeof other === 'string' &&
  (one.includes(other) || other.includes(one))

/** A banner's slide has no id of the catalogue, so tools are also known by where they lead. */
export const isSameTool: ToolMatch = (listed, opened) => {
  if (listed.tool_id && listed.tool_id === opened.tool_id) return true
  if (opened.continer_type === ToolKind.WebPage) return overlap(listed.tool_url, opened.tool_url)
  return (
    opened.continer_type === ToolKind.MiniProgram &&
    listed.tool_app_id === opened.tool_app_id &&
    listed.tool_icon_url === opened.tool_icon_url
  )
}

/** Puts each opened tool in front, in place of those that it replaces. */
export const mergeLatestTools = (list: ToolItem[], opened: ToolItem[], isReplaced: ToolMatch) =>
  opened.reduce(
    (merged, tool) => [tool, ...merged.filter((listed) => !isReplaced(listed, tool))],
    list,
  )
