// What library and page code tells people. The page's own toast, dialog and sheet show it: they
// listen under the path of their page.
import { getCurrentApp } from './current-app'
import { msgBus } from './msg-bus'

export interface ToastOptions {
  content: string
  /** "success", "fail" or the name of an icon. */
  type?: string
  /** In ms. */
  duration?: number
  zIndex?: number
  /** In design units. */
  top?: number
}

/** The parts of a dialog that reports tell apart; "close" is what lies around it. */
export type ModalArea = 'content' | 'confirm' | 'cancel' | 'close'

type StatConf = Record<string, unknown>

export interface ModalOptions
  extends
    Partial<Record<`${ModalArea}Text`, string>>,
    Partial<Record<`${ModalArea}StatConf`, { dataStat?: string; dataStatConf?: StatConf }>> {
  title?: string
  content: string
  showCancelButton?: boolean
  /** Each action runs before the dialog closes. One for canceling also shows the button for it. */
  onConfirm?(): void
  onCancel?(): void
  /** Whether a tap beside the dialog closes it. */
  isMaskClose?: boolean
  /** For hosts whose buttons do things by themselves. */
  confirmBtnType?: { openType?: string; sessionFrom?: string }
  /** For the reports of all areas. */
  type?: string
  commonStatConf?: StatConf
}

export interface SheetOptions {
  title?: string
  content: string
  /** Of the main button, which runs `onCancel`, and of the one that only closes the sheet. */
  mainBtnText?: string
  confirmText?: string
  onCancel?(): void
  onConfirm?(): void
}

/** What is no path, such as the event of a tap that a function got, means the current page. */
function tellPage(event: string, options: object, path?: unknown) {
  const target = typeof path === 'string' && path
  msgBus.emit(`view.${event}`, options, target || getCurrentApp().getPath?.() || '')
}

const show =
  <Options extends { content: string }>(event: string) =>
  (options: Options, path?: string) => {
    if (options?.content) tellPage(event, options, path)
  }

export const showToast = show<ToastOptions>('showToast')
export const showModal = show<ModalOptions>('showModal')
export const showSheet = show<SheetOptions>('showSheet')
export const showLoading = (options: object, path?: string) =>
  tellPage('showLoading', options, path)

export const hideToast = (path?: string) => tellPage('hideToast', {}, path)
export const hideModal = (path?: string) => tellPage('hideModal', {}, path)
export const hideLoading = (path?: string) => tellPage('hideLoading', {}, path)
