// A window as the host's own popup, for hosts that can't draw one in the page.
import { popupWindow, type PopupWindowOptions } from '@/compat/uni/popup-window'
import { largeThanSdkVersion } from '@/vrn-api/common/host-version'
import { safeStringify } from '@/vrn-api/utils/json'
import { reportProblem } from '@/vrn-services/model/toufang/problems'
import type { Material } from '@/vrn-services/model/toufang/records'
import { animationUrlOf, readAnimationFile } from './animation-file'

/** The `theme_class` of a base content. */
export const PopupTheme = { IMAGE: '0', ANIMATION: '1' } as const
export type PopupTheme = (typeof PopupTheme)[keyof typeof PopupTheme]

/** The share of the screen's width that the material takes. */
export const MATERIAL_WIDTHS = { [PopupTheme.IMAGE]: 0.787, [PopupTheme.ANIMATION]: 1 }

type PopupRunOptions = PopupWindowOptions & { isImageAutoHeight?: boolean }

interface PopupData {
  contentBaseData?: Material
}

/**
 * Answers "0" when it was closed, else the id of what was tapped; nothing for another theme, or on a
 * host without popups. Rejects when it can't be shown.
 */
export async function runHostPopup(options: PopupRunOptions, data: PopupData) {
  const base = data.contentBaseData ?? {}
  const theme = largeThanSdkVersion('2.2.5') && base.theme_class
  const size = { width: MATERIAL_WIDTHS[theme as PopupTheme] }

  if (theme === PopupTheme.IMAGE) {
    reportProblem('dravo-popup-static-image', safeStringify(data))
    return popupWindow.popup({ ...options, size, image: base.img_url })
  }
  if (theme === PopupTheme.ANIMATION) {
    reportProblem('dravo-popup-lottie', safeStringify(data))
    const url = animationUrlOf(base)
    if (!url) throw new Error('json_url is none')
    const animation = { json: await readAnimationFile(url), isLoop: Boolean(base.loop) }
    return popupWindow.lottiePopup({ ...options, size, ...animation })
  }
  reportProblem('dravo-popup-window-default', '')
}
