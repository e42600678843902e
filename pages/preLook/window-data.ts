// Picture and animation windows, which the page shows itself: without their limits and reports.
import { roundToHundredths as round } from '@/compat/uni/units'
import { animationUrlOf, readAnimationFile } from '@/components/windows/animation-file'
import { MATERIAL_WIDTHS, PopupTheme } from '@/components/windows/host-popup'
import { Native } from '@/renderer'
import { readRecord } from '@/vrn-services/model/toufang/read-content'
import type { Material, PlacementData } from '@/vrn-services/model/toufang/records'
import type { Preview } from './fetch-preview'

/** Of the home page, for existing and for new users. */
const WINDOW_POSITIONS = ['1000000001890001', '1000000001900001']

const THEMES = new Map([
  [620, PopupTheme.IMAGE],
  [621, PopupTheme.ANIMATION],
])

export type WindowPopData = Partial<PlacementData> & { contentBaseData: Material }

/** How logs name the window's first product. */
function productFields([item]: PlacementData['itemData'] = []) {
  const { spid, fund_code } = readRecord(item?.product_data)
  const item_id2 = item?.product_id || (spid && fund_code && `${spid}_${fund_code}___`)
  return item_id2 && { item_id2, item_index2: 1 }
}

/** Nothing for another component, or at a position where no page looks for a window. */
export function toWindowPopData({ type, records: [record] }: Preview): WindowPopData | undefined {
  const theme_class = THEMES.get(Number(record?.component_id))
  if (!theme_class) return
  const data = record.data as PlacementData
  const contentBaseData = { ...data.contentBaseData, theme_class }
  if (type === 'item') return { contentBaseData }
  if (!WINDOW_POSITIONS.includes(data.opId)) return
  const { dpId, opId, pageId, reportInfo, itemData } = data
  const qvsColumnData = { ...data.qvsColumnData, ...productFields(itemData) }
  return { dpId, opId, pageId, contentBaseData, reportInfo, itemData, qvsColumnData }
}

async function readRatio(theme: PopupTheme, url: string) {
  if (theme === PopupTheme.ANIMATION) return readAnimationFile(url).then(({ w, h }) => w / h)
  const { width, height } = await Native.ImageLoader.getSize(url)
  return width / height
}

/** The material, fitted to its share of the screen's width. Rejects when it can't be read. */
export async function measureMaterial(base: Material) {
  const theme: PopupTheme = base.theme_class
  const url: string = theme === PopupTheme.IMAGE ? (base.img_url ?? '') : animationUrlOf(base)
  const ratio = round(await readRatio(theme, url))
  if (!(ratio > 0 && ratio < Infinity)) throw new Error(`${url} has no size`)
  const width = round(Native.Dimensions.screen.width * MATERIAL_WIDTHS[theme])
  return { theme, url, loop: Boolean(base.loop), width, height: round(width / ratio) }
}
