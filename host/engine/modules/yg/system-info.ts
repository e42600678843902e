import { success, type HostModulePart } from '../module'

export const systemInfo: HostModulePart = (host) => ({
  async: { getSystemInfo: () => success(host.systemInfo()) },
  sync: { getSystemInfoSync: () => host.systemInfo() },
})
