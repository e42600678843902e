import { getCurrentInstance, type App, type ComponentPublicInstance } from 'vue'
import { EventBus, uidOf } from '@/renderer'
import { mergeHooks } from './hooks'

type Callback = (event?: any) => void

/** The hooks of components, with the app events that drive them. */
const EVENTS = {
  onLoad: null,
  onReady: null,
  onShow: 'onShow',
  onHide: 'onHide',
  onUnload: null,
  onTabItemTap: 'onDoubleClickTab',
  onPageScroll: 'view.onPageScroll',
  onPullDownRefresh: 'onPullDownRefresh',
}

type Hook = keyof typeof EVENTS

const HOOKS = Object.keys(EVENTS) as Hook[]

const HOME_PAGE = 'pages/index/index'

/** By component, in the order in which they were created. */
const callbacks = new Map(HOOKS.map((hook) => [hook, new Map<number, Callback[]>()]))

function add(hook: Hook, uid: number, added: Callback[]) {
  const known = callbacks.get(hook)!
  known.set(uid, [...(known.get(uid) ?? []), ...added])
}

function execute(hook: Hook, uid: number) {
  for (const callback of callbacks.get(hook)!.get(uid) ?? []) callback()
}

function cleanup(uid: number) {
  try {
    execute('onUnload', uid)
  } finally {
    for (const known of callbacks.values()) known.delete(uid)
  }
}

const currentRoute = () => globalThis.getApp?.().$route

/** The host shows this page before its script can hear of it: the mount counts as the first show. */
const isShownAtMount = () => currentRoute()?.meta.pagePath === HOME_PAGE

/** What the host says with an event, and what the shell adds. */
interface HookEvent {
  /** The person has left the app or come back to it, not only to the page. */
  isAppAction?: boolean
  /** The show belongs to the start of the page, whose mount has loaded everything. */
  isStart?: boolean
  [field: string]: unknown
}

export function tellComponents(hook: Hook, event?: HookEvent) {
  if (event?.isStart && isShownAtMount()) return
  const app = globalThis.getApp?.()
  const appUid = app && uidOf(app as ComponentPublicInstance)
  // The app itself comes and goes with the user; its pages do so more often.
  const isForPages = (hook === 'onShow' || hook === 'onHide') && !event?.isAppAction
  const { fullPath = '/', meta, query } = currentRoute() ?? {}
  const location = hook === 'onShow' && { fullPath, path: meta?.pagePath, query }
  for (const [uid, list] of [...callbacks.get(hook)!]) {
    if (isForPages && (appUid ?? uid) === uid) continue
    for (const callback of list) callback({ ...event, ...location })
  }
}

type Relay = (hook: 'onShow' | 'onHide', event?: HookEvent) => void
let relay: Relay = tellComponents

/** Whoever takes the host's shows and hides decides when `tellComponents` passes them on. */
export function relayVisits(own: Relay) {
  relay = own
}

// Once for all components: a page has thousands, and the bus would call each.
for (const hook of HOOKS) {
  const event = EVENTS[hook]
  const isVisit = hook === 'onShow' || hook === 'onHide'
  if (event) {
    EventBus.$on(event, (payload) => (isVisit ? relay : tellComponents)(hook as 'onShow', payload))
  }
}

/** Runs the hooks that components have as options. */
export const lifecyclePlugin = {
  install(app: Pick<App, 'mixin'>) {
    app.mixin({
      beforeCreate() {
        for (const hook of HOOKS) {
          const option = this.$options[hook]
          if (!option) continue
          const bound = mergeHooks(option).map((callback) => callback.bind(this))
          add(hook, uidOf(this), bound)
        }
      },
      created() {
        execute('onLoad', uidOf(this))
      },
      mounted() {
        execute('onReady', uidOf(this))
        if (isShownAtMount()) execute('onShow', uidOf(this))
      },
      beforeUnmount() {
        cleanup(uidOf(this))
      },
    })
  },
}

/** The same hooks for a component's setup. */
const inSetup = (hook: Hook) => (callback: Callback) => {
  const component = getCurrentInstance()?.proxy
  if (component) add(hook, uidOf(component), [callback])
  else console.warn(`${hook} must be called in setup`)
}

export const onLoad = inSetup('onLoad')
export const onReady = inSetup('onReady')
export const onShow = inSetup('onShow')
export const onHide = inSetup('onHide')
export const onUnload = inSetup('onUnload')
export const onTabItemTap = inSetup('onTabItemTap')
export const onPageScroll = inSetup('onPageScroll')
export const onPullDownRefresh = inSetup('onPullDownRefresh')
