/*
 * Maps the types of childless nodes to functions that turn a node's props into a view. Most
 * entries come from `leaf`, which passes a fixed list of names on to a component; pictures,
 * charts, tables and rich text need steps of their own. The tree looks a type up here after its
 * parent types and calls the result with the props and the column's report fields. A new type
 * needs its names listed, or its props won't arrive.
 */
import { h, type Component, type VNode } from 'vue'
import UButton from '@/ui/basic/button/u-button.vue'
import UBarChat from '@/ui/basic/chart/u-bar-chat.vue'
import UTag from '@/ui/basic/text/u-tag.vue'
import UTextDivider from '@/ui/basic/text/u-text-divider.vue'
import UDivider from '@/ui/basic/u-divider.vue'
import UImg from '@/ui/basic/u-img.vue'
import RichTextView from '@/ui/native/rich-text-view.vue'
import { sendError } from '@/vrn-api/app/send-error'
import { getCurrentApp } from '@/vrn-api/common/current-app'
import { LogType } from '@/vrn-api/constants/reports'
import { pickFields, toRecords } from '@/vrn-api/utils/records'
import type { StatFields } from '@/vrn-services/model/toufang/records'
import CCountdownText from '../leaves/c-countdown-text.vue'
import CScore from '../leaves/c-score.vue'
import CTable from '../leaves/c-table.vue'
import CText from '../leaves/c-text.vue'
import type { Props } from './node'

type Draw = (props: Props, reportInfo: StatFields) => VNode

/** Where a picture that doesn't load gives way to a neutral one. */
const BACK_IMAGE_PAGES = ['/pages/demo/column/display']

/** Hands on the props of these names and no others: the rest would end up on a native view. */
function leaf(component: Component, names: string, presets?: Props) {
  // Split once, when the table is built, and not at each draw.
  const inputs = names.split(' ')
  // Props of the node come after the presets and override them, as long as their name is listed.
  return (props: Props) => h(component, { ...presets, ...pickFields(props, inputs) })
}

const text = leaf(CText, 'content color isNumber isBold className width maxWidth lineClamp size')

const img: Draw = (props, { comp_name = '', tg_id = '' }) => {
  // Without a current path the empty text matches no page, so the picture keeps its normal
  // handling. `useBackImg` is a listed name, so a node can override this choice.
  const useBackImg = BACK_IMAGE_PAGES.includes(getCurrentApp().getPath?.() ?? '')
  // The fallbacks keep the word "undefined" out of the message when a field or the address is
  // missing.
  const msg = `comp_name:${comp_name},tg_id: ${tg_id},src:${props.src ?? ''}`
  const onError = () => sendError({ logtype: LogType.BUSINESS, logcode: 'column-imgerror', msg })
  const names = 'src mode width height refresh useBackImg className'
  // `onError` is not among the names, so a node can't replace the report. The leaf is made at each
  // draw because its presets depend on the column.
  return leaf(UImg, names, { useBackImg, onError })(props)
}

const barChat: Draw = ({ chatData, className }) => {
  const hasBars = Array.isArray(chatData) && chatData.length > 0
  // Values that are no numbers count as 0: ['1.5', 'x'] gives [1.5, 0]. An empty or missing list
  // gives undefined.
  const barData = hasBars ? chatData.map((value) => Number(value) || 0) : undefined
  return h('div', { class: 'w-min-h-220r' }, [
    h(UBarChat, { class: 'w-mt-20r', barData, className }),
  ])
}

const table: Draw = ({ columns, data, size }) =>
  h(CTable, { bordered: true, columns: toRecords(columns), data: toRecords(data), size })

/** The types of nodes that hold no others. */
export const LEAF_TYPES = new Map<unknown, Draw>(
  Object.entries({
    t: text,
    text,
    img,
    barChat,
    button: leaf(
      UButton,
      'theme shape outline disabled btnText btnTextSub size ghost customStyle icon isDot btnTextLength',
      { btnTextLength: 6 },
    ),
    tag: leaf(UTag, 'text theme icon ghost shape className tagFrontStyleTxt'),
    divider: leaf(UDivider, 'type size theme space gutter'),
    countdownText: leaf(CCountdownText, 'start end onSaleWord'),
    textDivider: leaf(UTextDivider, 'textArr size'),
    score: leaf(CScore, 'score', { score: 0 }),
    // Takes the props whole as one input, so no list of names is needed.
    richText: (json: Props) => h(RichTextView, { json }),
    table,
  }),
)
