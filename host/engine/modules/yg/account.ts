import { success, type HostModulePart } from '../module'

/** An ordinary account. */
export const account: HostModulePart = () => ({
  async: { getUserInfo: () => success({ account_type: 1 }) },
})
