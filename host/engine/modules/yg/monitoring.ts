import { success, type HostModulePart } from '../module'

/** What the host itself keeps of a page's failures: here they are only listed. */
export const monitoring: HostModulePart = ({ report }) => ({
  async: {
    wardelReport(failure: { business: string; info: string }) {
      report(`wardelReport: ${failure.business}`, failure)
      return success()
    },
  },
})
