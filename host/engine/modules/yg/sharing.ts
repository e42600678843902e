import type { ShareRequest } from '../../../share-request'
import { success, type HostModulePart } from '../module'

export const sharing: HostModulePart = ({ callView, emit }) => {
  /** The page hears of a choice only through the event that the chosen entry names. */
  async function awaitChoice(request: ShareRequest) {
    const chosen = await callView('showSharePanel', [request])
    const callback = request.info?.find(({ scene }) => scene === chosen)?.config?.callback
    if (callback) emit(callback, {})
  }

  return {
    async: {
      /** Answers once the panel is open. */
      showSharePanel(request: ShareRequest) {
        awaitChoice(request).catch(console.error)
        return success()
      },
      async generateDravoViewData({ nodeId }: { nodeId: number }) {
        const picture = await callView('captureView', [nodeId])
        return picture ? success(picture) : { retcode: -1, retmsg: 'no such view' }
      },
    },
  }
}
