import { wardel } from '@/vrn-api/app/wardel'
import { readRecord } from '../read-content'
import type { StatFields, TemplateData } from '../records'

/** A column that is described as a tree of nodes; nothing, and reported, when it names no frame. */
export function readTemplate(
  source: { format_data?: unknown },
  index: number,
  stat: StatFields,
): TemplateData | undefined {
  const template = readRecord(source.format_data) as TemplateData
  const { motherBoardComponentId, templateId } = template
  if (!motherBoardComponentId) {
    console.error('没有配置组件id')
    wardel.reportEvent({ name: '栅格化数据格式化失败', ext1: JSON.stringify(source) })
    return
  }
  const column = templateId && { comp_name: `template_${templateId}`, comp_idx: index + 1 }
  return { ...template, reportInfoObj: { ...stat, item_index1: index + 1, ...column } }
}
