/*
 * Asks the view side for an image's size and fails when none comes back.
 */
import type { HostModulePart } from './module'

export const images: HostModulePart = ({ callView }) => ({
  async: {
    async getSize(url: string) {
      const size = await callView('getImageSize', [url])
      if (!size) throw new Error(`No image at ${url}`)
      return size
    },
    prefetch: () => {},
  },
})
