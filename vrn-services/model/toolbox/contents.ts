// From what servers have answered, now or at an earlier start, to what the toolbox lists.
import { parseJSON } from '@/vrn-api/utils/json'
import { toRecords } from '@/vrn-api/utils/records'
import { ToolKind } from './records'
import type { BannerRecord, BannerTool, CatalogueAnswer, ToolCategory, ToolItem } from './records'

/** Answers are stored as their JSON text. */
export const readCache = (stored: unknown) =>
  typeof stored === 'string' ? parseJSON(stored) : undefined

export const readCatalogue = (answer?: CatalogueAnswer | null): ToolCategory[] =>
  toRecords(answer?.open_tool_first_list).map((category) => ({
    open_tool_first_name: category.open_tool_first_name ?? '',
    open_tool_second_list: toRecords(category.open_tool_second_list).map((group) => ({
      open_tool_second_name: group.open_tool_second_name ?? '',
      open_tool_list: toRecords(group.open_tool_list),
    })),
  }))

/** A record without a picture, such as a control group's blank, is no slide. */
export const readBanner = (records?: BannerRecord[]): BannerTool[] =>
  toRecords(records)
    .map(({ data }) => data?.contentBaseData)
    .filter((slide) => slide?.tool_swiper_url)

export const slideAsTool = (slide: BannerTool): ToolItem => ({
  ...slide,
  continer_type: slide.jumpTpye === 'mp' ? ToolKind.MiniProgram : ToolKind.WebPage,
})

const findToolItem = (catalogue: ToolCategory[], id: string, name: string) =>
  catalogue
    .flatMap((category) => category.open_tool_second_list)
    .flatMap((group) => group.open_tool_list)
    .find((tool) => tool.tool_id === id && tool.tool_name === name)

/** Tools that the catalogue no longer has keep the icons that they were stored with. */
export const withCurrentIcons = (tools: ToolItem[], catalogue: ToolCategory[]) =>
  tools.map((tool) => {
    const { tool_id, tool_name } = tool
    const current = tool_id && tool_name && findToolItem(catalogue, tool_id, tool_name)
    return current ? { ...tool, tool_icon_url: current.tool_icon_url } : tool
  })
