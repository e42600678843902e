import { success, type HostModulePart } from '../module'

/** Answers once a person has tapped: the id of the hotspot, or 0 for closing the window. */
export const popupWindow: HostModulePart = ({ callView }) => ({
  async: {
    async showPopupWindow(request: unknown) {
      const tapped = await callView('showPopupWindow', [request])
      return tapped === undefined ? { retcode: -1, retmsg: 'no picture' } : success(tapped)
    },
  },
})
