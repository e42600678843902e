import { clickQvs } from '@/vrn-api/app/reports/clicks'
import type { MessageCategoryRow } from './rows'

/** What people can do to a row, as reports number it. */
export const MsgOperateType = { SetRead: 0, Delete: 1, UnsupportedDelete: 2 } as const
export type MsgOperateType = (typeof MsgOperateType)[keyof typeof MsgOperateType]

export interface RowButton {
  type: MsgOperateType
  text: string
  /** Its class. */
  look: string
  /** In design units. */
  width: number
}

const { Delete, SetRead, UnsupportedDelete } = MsgOperateType

const SET_READ: RowButton = { type: SetRead, text: '标记已读', look: 'blue', width: 176 }
const DELETE: RowButton = { type: Delete, text: '删除', look: 'red', width: 152 }
const NO_DELETE: RowButton = {
  type: UnsupportedDelete,
  text: '不支持删除',
  look: 'grey',
  width: 204,
}

/** What a row slides aside for, from left to right. */
export const buttonsOf = ({ hasUnread, operateFlag }: MessageCategoryRow) => [
  ...(hasUnread ? [SET_READ] : []),
  operateFlag.deleteFlag ? DELETE : NO_DELETE,
]

/** Reports a tap on a button, or that it has come into view. */
export const reportButton = (
  { category, statConf }: MessageCategoryRow,
  { type }: RowButton,
  evt: 'click' | 'brow' = 'click',
) => clickQvs('p-msg-class.item_button', { evt, ...JSON.parse(statConf), v8: category, v9: type })
