import { UniViewJSBridge } from '../bridges'
import { getTurboFunction } from './turbo'

type Style = Record<string, unknown>

interface MaskOptions {
  /** False also darkens the host's tab bar. */
  tabBarNotShowMask?: boolean
}

interface ModalOptions extends MaskOptions {
  /** The registered component to show. */
  componentName: string
  data?: Record<string, unknown>
  maskStyle?: Style
  contentStyle?: Style
  isCloseByMask?: boolean
}

/** What the page's mask is sent. */
export interface DialogRequest extends Required<
  Omit<ModalOptions, 'isCloseByMask' | keyof MaskOptions>
> {
  hideByClick: 0 | 1
  showMaskSyncFn(mask: object): void
}

/** The host's own mask lies over the tab bar; the page does as well without it. */
const callMask =
  (name: string, isWanted: boolean) =>
  (...args: unknown[]) => {
    if (!isWanted) return
    try {
      getTurboFunction(name)(...args)
    } catch {
      // An older host
    }
  }

function reportMissingName() {
  globalThis.getApp?.().globalData?.wardel?.reportEvent?.({ name: 'dravo-mask-error-show' })
  console.warn('showMask must has componentName.')
}

/** Asks the page's mask to show a component over the page. */
export const nativeModal = {
  show(options: ModalOptions) {
    const { componentName, data = {}, maskStyle = {}, contentStyle = {} } = options
    const { isCloseByMask, tabBarNotShowMask = true } = options
    if (!componentName) return reportMissingName()
    UniViewJSBridge.subscribeHandler('showDialog', {
      componentName,
      data,
      maskStyle,
      contentStyle,
      hideByClick: isCloseByMask ? 1 : 0,
      showMaskSyncFn: callMask('showMaskSync', !tabBarNotShowMask),
    } satisfies DialogRequest)
  },

  hide({ tabBarNotShowMask = true }: MaskOptions = {}) {
    const hideMaskSync = callMask('hideMaskSync', !tabBarNotShowMask)
    UniViewJSBridge.subscribeHandler('hideDialog', { hideMaskSync })
  },

  /** For the component that is shown: its data comes this way. */
  listen(callback: (message: { data: unknown }) => void) {
    UniViewJSBridge.subscribe('dialogComponent', callback)
  },
  updateData: (data: unknown) => UniViewJSBridge.subscribeHandler('dialogComponent', { data }),
  /** Has the mask send the data again. */
  notice: () => UniViewJSBridge.subscribeHandler('renderDialogDiata'),

  /** Runs instead of hiding when the mask is tapped. */
  extendMaskCloseAction: (action: () => void) =>
    UniViewJSBridge.subscribeHandler('maskCloseAction', action),
}
