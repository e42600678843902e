/*
 * Fits the page frame to the previous generation: mixins and overlays add parts of its own, and
 * the configured gradient appears only after the page sends one, whose value is dropped.
 */
import { isAppVersionAtLeast } from '../uni/system-info'
import type { Generation } from './generation'
import './previous/frame.css'
import { hostRelay } from './previous/host-relay'
import { pageOptions } from './previous/page-options'
import PageMask from './previous/pageMask.vue'
import PageRefresh from './previous/PageRefresh.vue'
import PageToast from './previous/PageToast.vue'
import TabBar from './previous/TabBar.vue'
import TurningIcon from './previous/TurningIcon.vue'

export const generation: Generation = {
  app: { mixins: [hostRelay], overlays: [TabBar] },
  page: { mixins: [pageOptions], overlays: [PageRefresh, PageMask, PageToast] },
  background: { first: () => undefined, changed: (own) => own },
  refresh: {
    look: ({ globalStyle }) => ({ backgroundColor: globalStyle?.refreshBackgroundColor }),
    icon: TurningIcon,
    // Closes at once, with or without the update time; the next slogan follows 500 ms later.
    durations: () => ({ close: 0, slogan: 500 }),
    vibrates: () => isAppVersionAtLeast('2.8.0'),
  },
}
