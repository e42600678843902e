/*
 * Offers the page a global `WebSocket` whose connections live in the host. Calls go out through
 * `Native`, and what happens comes back as `dravoWebsocketEvents` on the shared `EventBus`, where
 * an instance picks out its own by the id from the answer to `connect`. `readyState` follows those
 * events, and `send` and `close` do nothing unless it is `OPEN`.
 */
import { EventBus } from './event-bus'
import { Native } from './native'
import { toNativeEventName } from './text'

const CONNECTING = 0
const OPEN = 1
const CLOSING = 2
const CLOSED = 3

type Listener = (data?: unknown) => void

interface SocketEvent {
  id: number
  /** "onOpen", "onMessage", "onError" or "onClose" */
  type: string
  data?: unknown
}

/** The host keeps the connections and tells of them in events of the app. */
class DravoWebSocket {
  readyState = CONNECTING
  readonly protocol: string
  /** Known once the host has connected. */
  private webSocketId = -1
  private readonly listeners: Record<string, Listener[]> = {
    onOpen: [],
    onMessage: [],
    onError: [],
    onClose: [],
  }

  /**
   * An arrow function in a field, so that `$on` and `$off` get the same function, already bound to
   * this socket.
   */
  private readonly receive = (event?: SocketEvent) => {
    if (event?.id !== this.webSocketId) return
    const { type, data } = event
    if (type === 'onOpen') this.readyState = OPEN
    if (type === 'onClose') {
      this.readyState = CLOSED
      EventBus.$off('dravoWebsocketEvents', this.receive)
    }
    // Runs after the state has changed, so a listener of `onOpen` can already send. A type without
    // a list is passed over.
    for (const listener of this.listeners[type] ?? []) listener(data)
  }

  constructor(
    readonly url: string,
    protocols: string | string[] = [],
    headers: Record<string, string> = {},
  ) {
    // Comes before `$on`, so a refused url leaves no listener on the bus.
    if (!url) throw new TypeError('Invalid WebSocket url')
    this.protocol = [protocols].flat().join(',')
    // `['a', 'b']` is sent as `a,b`; an empty protocol spreads to nothing and adds no header.
    const sent = { ...headers, ...(this.protocol && { 'Sec-WebSocket-Protocol': this.protocol }) }
    EventBus.$on('dravoWebsocketEvents', this.receive)
    Native.callNativeWithPromise('websocket', 'connect', { headers: sent, url })
      .then((answer) => {
        if (answer?.code === 0) this.webSocketId = answer.id
      })
      .catch(console.error)
  }

  set onopen(listener: Listener) {
    this.addEventListener('open', listener)
  }
  set onmessage(listener: Listener) {
    this.addEventListener('message', listener)
  }
  set onerror(listener: Listener) {
    this.addEventListener('error', listener)
  }
  set onclose(listener: Listener) {
    this.addEventListener('close', listener)
  }

  addEventListener(type: string, listener: Listener) {
    this.listeners[toNativeEventName(type)]?.push(listener)
  }

  send(data: string) {
    if (this.readyState !== OPEN) return
    if (typeof data !== 'string') {
      throw new TypeError(`Unsupported websocket data type: ${typeof data}`)
    }
    Native.callNative('websocket', 'send', { id: this.webSocketId, data })
  }

  close(code?: number, reason?: string) {
    if (this.readyState !== OPEN) return
    // Stays `CLOSING` until the host reports `onClose`; a second `close` in between sends nothing.
    this.readyState = CLOSING
    Native.callNative('websocket', 'close', { id: this.webSocketId, code, reason })
  }
}

Object.assign(globalThis, { WebSocket: DravoWebSocket })
