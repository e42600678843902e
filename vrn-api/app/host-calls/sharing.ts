import { askHost } from './ask'

interface SharePanel {
  hasMask?: boolean
  /** What can be chosen. The host sends a config's `callback` as an event once it is. */
  info?: { scene: string; config: object }[]
  preview?: { maskColor: string; imageUrl: string }
}

export const showSharePanel = (panel?: SharePanel) => askHost('showSharePanel', panel)

/** Makes a picture of a view. Its address is good for the host alone. */
export const generateDravoViewData = (params?: { nodeId?: number; imgType?: 'png' }) =>
  askHost<string>('generateDravoViewData', params)
