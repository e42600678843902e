/*
 * Keeps copied text in memory, apart from the machine's own clipboard.
 */
import type { HostModulePart } from './module'

export const clipboard: HostModulePart = () => {
  let content = ''
  return {
    async: {
      getString: () => content,
      setString: (text: string) => {
        content = text
      },
    },
  }
}
