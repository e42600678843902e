/*
 * Picks one entry from a dp_list answer and rebuilds it as a DpRecord. An entry whose content
 * names a motherBoardComponentId goes through parseTemplateItem; for others the record is put
 * together here from the entry's own fields.
 */
import { toRecords } from '@/vrn-api/utils/records'
import { parseTemplateItem } from '@/vrn-services/model/toufang/parse-item'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import type { DpRecord, Material } from '@/vrn-services/model/toufang/records'
import type { DpListEntry } from '@/vrn-services/request/dp-list-query'

type Product = NonNullable<DpListEntry['item_data']>[number]

/**
 * Products flagged 1 only say for whom the entry is meant; toRecord leaves them out of itemData.
 */
const isFilter = ({ filter_flag }: Product) => Number(filter_flag) === 1

/**
 * With ['12'] asked for, an entry matches if a flagged product has the id 12, as number or text;
 * an unflagged one doesn't count.
 */
const isFilteredBy = (entry: DpListEntry, productIds: string[]) =>
  toRecords(entry.item_data).some(
    (product) => isFilter(product) && productIds.includes(String(product.product_id)),
  )

function toTemplateRecord(entry: DpListEntry, template: Material) {
  const item = {
    format_data: JSON.stringify(template),
    plan_extra_info: JSON.stringify({ plan_id: entry.dp_id }),
    qvs_data: entry.trace_data || entry.qvs_data,
  }
  const { dp_page: pageId = '', dp_position: positionId = '' } = entry
  return parseTemplateItem(item, { pageId, positionId, index: 0, msgNo: '' })
}

/** In the form of a position list's records, so that the same components draw it. */
function toRecord(entry: DpListEntry): DpRecord | undefined {
  // content_base_data stands first, so it wins whenever both texts would do.
  const contents = [entry.content_base_data, entry.format_data].map((text) => readRecord(text))
  const template = contents.find((content) => content.motherBoardComponentId)
  if (template) return toTemplateRecord(entry, template)

  const componentId = Number(entry.component_id)
  // Takes the first content that has a key at all, or an empty object, so reading componentKey
  // can't fail.
  const contentBaseData = contents.find((content) => Object.keys(content).length) ?? {}
  const { componentKey } = contentBaseData
  return {
    component_id: componentId,
    componentKey,
    data: {
      pageId: entry.dp_page ?? '',
      dpId: Number(entry.dp_id) || 0,
      opId: entry.dp_position ?? '',
      componentId,
      componentKey,
      contentBaseData,
      thirdData: readRecord(entry.third_data),
      itemData: toRecords(entry.item_data).filter((product) => !isFilter(product)),
      reportInfo: readRecord(entry.report_info),
      qvsColumnData: { tg_md: 'tf', qvs_data: entry.qvs_data ?? '' },
      dpFeature: entry.dp_feature,
      isBi: entry.is_bi,
    },
  }
}

/** The position's first entry; with products, only when it is meant for one of them. */
export function readListAnswer(list: DpListEntry[], positionId: string, productIds: string[]) {
  // The position may come as a number, while the parameter is text.
  const entry = list.find(({ dp_position }) => String(dp_position) === positionId)
  if (!entry || (productIds.length && !isFilteredBy(entry, productIds))) return
  return toRecord(entry)
}
