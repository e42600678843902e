import type { Component } from 'vue'
import Animation from './animation/Animation.vue'
import { registerNativeElements } from './elements'
import Swiper from './pager/Swiper.vue'
import SwiperSlide from './pager/SwiperSlide.vue'
import PullFooter from './pull/PullFooter.vue'
import PullHeader from './pull/PullHeader.vue'
import UlRefresh from './refresh/UlRefresh.vue'
import UlRefreshWrapper from './refresh/UlRefreshWrapper.vue'
import Waterfall from './waterfall/Waterfall.vue'
import WaterfallItem from './waterfall/WaterfallItem.vue'

const components = {
  Animation,
  PullFooter,
  PullHeader,
  Swiper,
  SwiperSlide,
  UlRefresh,
  UlRefreshWrapper,
  Waterfall,
  WaterfallItem,
}

type Components = typeof components

declare module 'vue' {
  interface GlobalComponents extends Components {}
}

/** Components over native views that have functions and states beside their attributes. */
export function installNativeComponents(app: { component(name: string, of: Component): unknown }) {
  registerNativeElements()
  for (const [name, component] of Object.entries(components)) app.component(name, component)
}
