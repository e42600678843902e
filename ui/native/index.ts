import type { App } from 'vue'
import { registerElement, type ElementComponent } from '@/renderer'
import Fixed from './fixed.vue'
import Lottie from './lottie.vue'
import Mask from './mask.vue'
import RichTextView from './rich-text-view.vue'

/** What the events of a rich text take over from the host's parameters. */
const richTextData: ElementComponent['processEventData'] = ({ __evt, handler }, params) => {
  if (__evt === 'onContentClick') handler.order = params.index
  if (__evt === 'onViewHeightReady') handler.height = params.realHeight
  return handler
}

/** Views of the host that the renderer doesn't know, and the components over them. */
export const nativeElementPlugin = {
  install(app: App) {
    registerElement('fixed-view', { component: { name: 'FixedView' } })
    registerElement('dv-rich-text', {
      component: { name: 'RichText', processEventData: richTextData },
    })
    registerElement('dv-lottie-view', { component: { name: 'LottieView' } })
    // eslint-disable-next-line vue/no-reserved-component-names -- only SVG has a mask of its own
    app.component('Mask', Mask)
    app.component('Fixed', Fixed)
    app.component('RichTextView', RichTextView)
    app.component('Lottie', Lottie)
  },
}
