import { success, type HostModulePart } from '../module'

/** The app as it is installed: up to date, with an empty cache and no remote configuration. */
export const installation: HostModulePart = () => ({
  async: {
    checkAppVersion: () => success({}),
    getCacheSize: () => success(0),
    getDezmoString: () => success(''),
  },
})
