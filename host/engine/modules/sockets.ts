/*
 * Opens real sockets for a script and reports what happens to them as app events that carry the
 * socket's id.
 */
import type { HostModulePart } from './module'

// Taken at load: the page's renderer puts its own class, which calls this module, in its place.
const { WebSocket } = globalThis

export const sockets: HostModulePart = ({ emit }) => {
  const open: WebSocket[] = []

  return {
    async: {
      connect({ url }: { url: string }) {
        const socket = new WebSocket(url)
        // `push` returns the new length, so the first socket gets id 1 and lies at index 0.
        // Entries have to stay after a close, or later ids would lead to the wrong socket.
        const id = open.push(socket)
        const tell = (type: string, data?: unknown) =>
          emit('dravoWebsocketEvents', { id, type, data })
        socket.onopen = () => tell('onOpen')
        socket.onmessage = (event) => tell('onMessage', event.data)
        socket.onerror = () => tell('onError')
        socket.onclose = ({ code, reason }) => tell('onClose', { code, reason })
        return { code: 0, id }
      },
      send: ({ id, data }) => open[id - 1].send(data),
      close: ({ id, code, reason }) => open[id - 1].close(code, reason),
    },
  }
}
