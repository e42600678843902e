import type { HostModulePart } from './module'

/** Changes reach the script as the app event "networkStatusDidChange", asked for or not. */
export const connectivity: HostModulePart = (host) => ({
  async: {
    getCurrentConnectivity: () => host.connectivity(),
    addListener: () => {},
    removeListener: () => {},
  },
})
