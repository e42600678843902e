import type { ComponentPublicInstance } from 'vue'
import type { DravoEvent } from '@/renderer'
import { browObserver } from '../uni/exposure-observer'
import { createIntersectionObserver, createSelectorQuery } from '../uni/node-queries'
import { notImplementedApi, notImplementedCall } from '../uni/not-implemented'
import { rpx2px } from '../uni/units'
import { mergeHooks } from './hooks'
import type { PageRecord } from './page-record'
import { findComponents } from './select-component'

/** Of the element that listens: the finger is mostly on a text or picture inside it. */
function setBackground({ currentTarget }: DravoEvent, colour = '#fff', ownStyle: string) {
  const own = currentTarget?.getAttribute(ownStyle)
  currentTarget?.setNativeProps({
    style: { backgroundColor: colour, ...(typeof own === 'object' && own) },
  })
}

/** An app with such accounts keeps the token in its global data. */
const userToken = () => ({
  role: [] as string[],
  permission: [] as string[],
  tokenExpired: 0,
  ...globalThis.getApp?.().globalData?.uniIdToken,
})

const missing = (name: string) => () => notImplementedCall(name)

/** Members of every component. */
export const componentMethods = {
  /** Runs a hook of the component; true when one of its functions says so. */
  __call_hook(this: ComponentPublicInstance, hook: string, argument?: unknown) {
    const answers = mergeHooks(this.$options[hook]).map((run) => run.call(this, argument))
    return answers.includes(true)
  },

  /** For the layout event of elements that are reported when they come into view. */
  proxyBrowHandler({ currentTarget }: DravoEvent) {
    if (currentTarget) browObserver.push(currentTarget)
  },

  /** For touch start, and for touch end and cancel, of elements that show that they are pressed. */
  setActiveBgc: (event: DravoEvent) =>
    setBackground(event, globalThis.__uniConfig?.globalStyle?.activeBgColor, 'data-active_style'),
  setCommonBgc: (event: DravoEvent) =>
    setBackground(event, globalThis.__uniConfig?.globalStyle?.commonBgColor, 'data-common_style'),

  rpx2px,
  selectComponent(this: ComponentPublicInstance, selector: string) {
    return findComponents(this, selector)[0]
  },
  selectAllComponents(this: ComponentPublicInstance, selector: string) {
    return findComponents(this, selector)
  },
  createSelectorQuery(this: ComponentPublicInstance) {
    return createSelectorQuery().in(this)
  },
  createIntersectionObserver(this: ComponentPublicInstance, options?: unknown) {
    return createIntersectionObserver(this, options)
  },

  uniIDHasRole: (role: string) => userToken().role.includes(role),
  uniIDHasPermission(permission: string) {
    const { role, permission: permissions } = userToken()
    return role.includes('admin') || permissions.includes(permission)
  },
  uniIDTokenValid: () => userToken().tokenExpired > Date.now(),

  createMediaQueryObserver: notImplementedApi('createMediaQueryObserver'),
  $handleEvent: missing('$handleEvent'),
  $getComponentDescriptor: missing('$getComponentDescriptor'),
  $handleYgsEvent: missing('$handleYgsEvent'),
}

type ComponentMethods = typeof componentMethods

declare module 'vue' {
  interface ComponentCustomProperties extends ComponentMethods {
    /** The page that the component lies in. */
    $page?: PageRecord
  }
}
