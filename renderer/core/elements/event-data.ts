import type { ElementComponent } from './registry'

// What an event takes over from the parameters that its native view reports.

type Params = Record<string, any>
type Take = (params: Params) => Params

/** One line a group of native events: their names, and the fields that the event gets. */
export const adapter =
  (...cases: [names: readonly string[], take: Take][]): ElementComponent['processEventData'] =>
  ({ __evt, handler }, params) => {
    for (const [names, take] of cases)
      if (names.includes(__evt)) Object.assign(handler, take(params))
    return handler
  }

const SCROLLS = [
  'onScroll',
  'onScrollBeginDrag',
  'onScrollEndDrag',
  'onMomentumScrollBegin',
  'onMomentumScrollEnd',
]

export const TOUCHES = ['onTouchDown', 'onTouchMove', 'onTouchEnd', 'onTouchCancel']

export const takeTouches: Take = ({ page_x, page_y }) => ({
  touches: { 0: { clientX: page_x, clientY: page_y }, length: 1 },
})

const takeOffset: Take = ({ contentOffset }) => ({
  offsetX: contentOffset?.x,
  offsetY: contentOffset?.y,
})

const takeScroll: Take = (params) => ({
  ...takeOffset(params),
  ...(params.contentSize && {
    scrollHeight: params.contentSize.height,
    scrollWidth: params.contentSize.width,
  }),
})

const takeFocus: Take = ({ focus }) => ({ isFocused: focus })

const takeUrl: Take = ({ url }) => ({ url })

export const viewEventData = adapter([SCROLLS, takeScroll], [['onFocus'], takeFocus])

export const imageEventData = adapter(
  [['onFocus'], takeFocus],
  [['onLoad'], ({ width, height, url }) => ({ width, height, url })],
)

export const listEventData = adapter(
  [SCROLLS, takeOffset],
  [['onDelete'], ({ index }) => ({ index })],
)

export const inputEventData = adapter(
  [['onChangeText', 'onEndEditing'], ({ text }) => ({ value: text })],
  [['onSelectionChange'], ({ selection }) => ({ start: selection?.start, end: selection?.end })],
  [['onKeyboardWillShow'], ({ keyboardHeight }) => ({ keyboardHeight })],
  [
    ['onContentSizeChange'],
    ({ contentSize }) => ({ width: contentSize?.width, height: contentSize?.height }),
  ],
)

export const webViewEventData = adapter(
  [['onLoad', 'onLoadStart'], takeUrl],
  [['onLoadEnd'], ({ url, success, error }) => ({ url, success, error })],
)
