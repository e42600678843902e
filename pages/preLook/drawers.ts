// Which component draws what the page has read.
import type { Preview } from './fetch-preview'

const MARKET_BOARD = 290
const ASSISTANT_BARS = [1004, 658]
/** On this one page another component stands for the assistant's bar too. */
const OTHER_BAR = { id: 281, pageId: '100000000268' }
/** Items that the window container gets. The page shows picture and animation windows itself. */
const WINDOWS = [678, 592, 609, 622, 889]

interface Drawer {
  tag: string
  inputs: object
}

/** The first record decides. */
export function chooseDrawer({ type, records }: Preview): Drawer {
  const id = Number(records[0]?.component_id)
  const data = records[0]?.data
  const columns = { tag: 'column-container', inputs: { componentsList: records } }

  if (type === 'item') {
    return WINDOWS.includes(id)
      ? { tag: 'window-container', inputs: { windowData: data } }
      : columns
  }
  if (id === MARKET_BOARD)
    return { tag: 'board-index', inputs: { toufangData: data, class: 'w-mx-40r' } }
  if (ASSISTANT_BARS.includes(id) || (id === OTHER_BAR.id && data.pageId === OTHER_BAR.pageId)) {
    return { tag: 'c-nuvik-embed-bar', inputs: { toufangData: data, boxClass: 'w-mx-[28rpx]' } }
  }
  return columns
}
