import { success, type HostModulePart } from '../module'

/** The app as it is installed: with an empty cache and no remote configuration. */
export const installation: HostModulePart = ({ circumstances }) => ({
  async: {
    checkAppVersion() {
      const { newerVersion } = circumstances()
      const hasUpdate = Boolean(newerVersion)
      return success({ hasUpdate, remind: hasUpdate, newVersion: newerVersion })
    },
    getCacheSize: () => success(0),
    getDezmoString: () => success(''),
  },
})
