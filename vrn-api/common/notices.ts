// What library and page code tells people. The page's own toast and dialog show it: they listen
// under the path of their page.
import { getCurrentApp } from './current-app'
import { msgBus } from './msg-bus'

interface ToastOptions {
  content: string
  /** "success", "fail" or the name of an icon. */
  type?: string
  /** In ms. */
  duration?: number
  zIndex?: number
  /** In design units. */
  top?: number
}

interface ModalOptions {
  title?: string
  content: string
  confirmText?: string
  cancelText?: string
  onConfirm?(): void
  onCancel?(): void
  [option: string]: unknown
}

const tellPage = (event: string, options: object, path?: string) =>
  msgBus.emit(`view.${event}`, options, path || getCurrentApp().getPath?.() || '')

export function showToast(options: ToastOptions, path?: string) {
  if (options.content) tellPage('showToast', options, path)
}
export function showModal(options: ModalOptions, path?: string) {
  if (options.content) tellPage('showModal', options, path)
}
export const showLoading = (options: object, path?: string) =>
  tellPage('showLoading', options, path)

export const hideToast = (path?: string) => tellPage('hideToast', {}, path)
export const hideModal = (path?: string) => tellPage('hideModal', {}, path)
export const hideLoading = (path?: string) => tellPage('hideLoading', {}, path)
