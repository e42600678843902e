/*
 * Turns the options of a dialog into plain data for drawing it: texts with their defaults, one or
 * two buttons in display order, and a report name with fields for the content, each button and the
 * closing area.
 */
import type { ModalArea, ModalOptions } from '@/vrn-api/common/notices'

const STAT_NAMES: Record<ModalArea, string> = {
  content: 'public.public_parts.showbox',
  confirm: 'public.public_parts.showbox_right',
  cancel: 'public.public_parts.showbox_left',
  close: 'public.public_parts.showbox_close',
}

/** What a dialog shows, and by what name and with which fields its parts are reported. */
export function describeModal(options: ModalOptions) {
  const { commonStatConf, content, onCancel, onConfirm } = options
  const title = options.title || ''
  const type = options.type || 'default'
  const confirmText = options.confirmText || '确认'
  const cancelText = options.cancelText || '取消'
  // An onCancel handler alone is enough to bring up the cancel button.
  const hasCancel = options.showCancelButton || Boolean(onCancel)

  function statOf(area: ModalArea) {
    const { dataStat, dataStatConf } = options[`${area}StatConf`] ?? {}
    const v1 = options[`${area}Text`] || undefined
    const texts = { v1, v2: title, v3: content, v4: hasCancel ? cancelText : '', v5: confirmText }
    // Later spreads win: fields given for one area override the common ones, and both can replace
    // the type or v1 to v5.
    const conf = { type, ...texts, ...commonStatConf, ...dataStatConf }
    return { name: dataStat || STAT_NAMES[area], conf }
  }

  // Spreading false adds nothing, so only the confirm button takes over the fields of
  // confirmBtnType.
  const button = (area: ModalArea, text: string, action?: () => void) => ({
    area,
    text,
    action,
    stat: statOf(area),
    ...(area === 'confirm' && options.confirmBtnType),
  })
  const cancel = button('cancel', cancelText, onCancel)
  const confirm = button('confirm', confirmText, onConfirm)
  return {
    title,
    content,
    /** Markup is shown as it stands, and not centred. */
    isPlain: !/<[^>]+>/.test(content),
    isMaskClose: Boolean(options.isMaskClose),
    buttons: hasCancel ? [cancel, confirm] : [confirm],
    stat: statOf('content'),
    closeStat: statOf('close'),
    log: { info: title, confirmText, cancelText },
  }
}
