import { showModal } from '../../common/notices'

export interface ErrorBoxOptions {
  retcode?: string | number
  retmsg?: string
  title?: string
  content?: string
  onConfirm?(): void
  onCancel?(): void
}

/** Tells people that a server refused what they asked for. */
export function showErrorBox({ retcode = '', retmsg = '', ...options }: ErrorBoxOptions) {
  const { title, content, onConfirm, onCancel } = options
  showModal({
    title: title || '提示',
    content: content || `[${retcode}]${retmsg}`,
    onConfirm,
    onCancel,
  })
}
