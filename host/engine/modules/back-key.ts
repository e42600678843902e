/*
 * Leaves the back key to the page's surroundings: both methods only call `tellApp`.
 */
import type { HostModulePart } from './module'

export const backKey: HostModulePart = ({ tellApp }) => ({
  async: {
    setListenBackPress: (listens: boolean) => tellApp('setListenBackPress', listens),
    invokeDefaultBackPressHandler: () => tellApp('navigateBack'),
  },
})
