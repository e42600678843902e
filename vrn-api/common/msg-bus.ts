import { isPlainObject } from '../utils/records'

type Handler = (...args: any[]) => unknown

interface Listener {
  guid: string
  fn: Handler
  /** What it is bound to. */
  dom: unknown
}

/** What a handler may answer instead of a plain value. */
interface Reply {
  /** For the emitter. */
  msgBack?: unknown
  /** False keeps the event from the handlers after this one. */
  msgGoon?: boolean
  /** An event to emit at once with the same arguments. */
  sendMsg?: string
}

const ECHO = 'inf.report.click'

const listeners = new Map<string, Listener[]>()
let lastAnonymous = 0

const toReply = (answer: unknown): Reply => (isPlainObject(answer) ? answer : { msgBack: answer })

/** Messages between the parts of a page: its toast and dialogs, its scrolling, its components. */
export const msgBus = {
  /** Answers the id, by which `off` and targeted events find the handler. */
  on(name: string, fn: Handler, id?: string, dom?: unknown): string {
    const guid = id || `anonymous.${++lastAnonymous}`
    listeners.set(name, [...(listeners.get(name) ?? []), { guid, fn, dom }])
    return guid
  },

  /** A second argument is the id of the only handlers that get the event. Answers their last reply. */
  emit(name: string, ...args: any[]): any {
    for (const { fn } of listeners.get('*') ?? []) fn.call(msgBus, name, ...args)
    const all = listeners.get(name)
    if (!all) return null

    const target = args[1]
    let last: Reply = { msgBack: null }
    for (const { fn, dom } of all.filter(({ guid }) => !target || guid === target)) {
      last = toReply(fn.apply(dom, args))
      if (last.sendMsg) msgBus.emit(last.sendMsg, ...args)
      if (last.msgGoon === false) break
    }
    if (name !== ECHO && args.length > 1) msgBus.emit(ECHO, {}, target, name)
    return last.msgBack
  },

  /** Takes back one handler, all of one id or, without either, every handler of the event. */
  off(name: string, which?: string | Handler) {
    const isMeant = ({ guid, fn }: Listener) => which === guid || which === fn
    const rest = which && listeners.get(name)?.filter((listener) => !isMeant(listener))
    if (rest) listeners.set(name, rest)
    else listeners.delete(name)
    return this
  },

  /** Drops the handlers of every event in whose name the pattern is found. */
  offReg(pattern: string) {
    for (const name of listeners.keys()) if (name.match(pattern)) listeners.delete(name)
    return this
  },

  /** Who listens, by event. */
  msg: (): Record<string, Listener[]> => Object.fromEntries(listeners),
}
