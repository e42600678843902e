// The native components are those of the current generation. This one's host gets less of them.
import type { Instance } from 'vue2/src/types'
import { installNativeComponents } from '../components'
import { registerElement } from '../core/elements/registry'

/** The others keep from their element what they don't declare, but for its id. */
const PASS_ATTRIBUTES = ['PullHeader', 'PullFooter', 'SwiperSlide']

/** Options that take the place of a component's own. */
const OWN_OPTIONS: Record<string, object | undefined> = {
  // No item spans all columns.
  WaterfallItem: { props: { type: { type: [String, Number], default: '' } } },
}

export function registerNativeComponents(register: (name: string, component: object) => void) {
  registerElement('dv-dialog', {
    component: { name: 'Modal', defaultNativeStyle: { position: 'absolute' } },
  })
  installNativeComponents({
    component(name, component) {
      const passesOnlyId = !PASS_ATTRIBUTES.includes(name)
      register(name, { ...component, ...OWN_OPTIONS[name], passesOnlyId })
    },
  })
}

/** The element `dialog` as the framework's newer line knows it. A page imports it. */
export const Dialog = {
  name: 'Dialog',
  passesOnlyId: true,
  props: {
    collapsable: Boolean,
    transparent: { type: Boolean, default: true },
    immersionStatusBar: { type: Boolean, default: true },
    autoHideStatusBar: Boolean,
    autoHideNavigationBar: Boolean,
  },
  render(this: Instance & { $props: object }, h: (...parts: unknown[]) => unknown) {
    const children = this.$scopedSlots.default?.() ?? []
    if (children[0]?.tag) {
      const data = (children[0].data ??= {})
      data.attrs = { ...data.attrs, __modalFirstChild__: true }
    }
    return h('dv-dialog', { attrs: { ...this.$props } }, children)
  },
}
