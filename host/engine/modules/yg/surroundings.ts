import { success, type HostModulePart } from '../module'

/** What happens outside the page: the app is told, and the page gets a plain success. */
const METHODS = [
  'navigateTo',
  'navigateBack',
  'openMiniApp',
  'openMiniAppInYaxle',
  'jumpYaxleAPP',
  'vibrateShort',
  'onEvent',
  'prefetch',
  'requestAppWidget',
  'updatePageConfiguration',
]

export const surroundings: HostModulePart = ({ tellApp }) => ({
  async: Object.fromEntries(
    METHODS.map((name) => [
      name,
      (params: unknown) => {
        tellApp(name, params)
        return success()
      },
    ]),
  ),
  sync: {
    showMaskSync: (mask) => tellApp('showMask', mask),
    hideMaskSync: () => tellApp('hideMask'),
  },
})
