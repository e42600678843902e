/*
 * Names the host's view behind each tag of the native components, with the default props, default
 * styles and event translations that some of them need. `registerNativeElements` hands this table
 * to the element registry, and `isNativeTag` answers from the same table.
 */
import { adapter } from '../core/elements/event-data'
import { registerElement, type ElementComponent } from '../core/elements/registry'

/**
 * A name that the event lacks still becomes a key, with `undefined` as its value.
 */
const pick =
  (...names: string[]) =>
  (params: Record<string, any>) =>
    Object.fromEntries(names.map((name) => [name, params[name]]))

/**
 * Each `adapter` entry pairs handler names with a function that reshapes the event's data:
 * `onPageSelected` with `position: 2` reaches the page as `currentSlide: 2`.
 */
const elements: Record<string, ElementComponent> = {
  dialog: {
    name: 'Modal',
    defaultNativeProps: {
      transparent: true,
      immersionStatusBar: true,
      collapsable: false,
      autoHideStatusBar: false,
      autoHideNavigationBar: false,
    },
    defaultNativeStyle: { position: 'absolute' },
  },
  'dv-pull-header': {
    name: 'PullHeaderView',
    processEventData: adapter([['onHeaderReleased', 'onHeaderPulling'], (params) => params]),
  },
  'dv-pull-footer': {
    name: 'PullFooterView',
    processEventData: adapter([['onFooterReleased', 'onFooterPulling'], (params) => params]),
  },
  'dv-ul-refresh-wrapper': { name: 'RefreshWrapper' },
  'dv-refresh-wrapper-item': { name: 'RefreshWrapperItemView' },
  'dv-waterfall': {
    name: 'WaterfallView',
    processEventData: adapter(
      [['onExposureReport'], pick('exposureInfo')],
      [
        ['onScroll'],
        pick(
          'startEdgePos',
          'endEdgePos',
          'firstVisibleRowIndex',
          'lastVisibleRowIndex',
          'visibleRowFrames',
        ),
      ],
    ),
  },
  'dv-waterfall-item': { name: 'WaterfallItem' },
  'dv-swiper': {
    name: 'ViewPager',
    processEventData: adapter(
      [['onPageSelected'], ({ position }) => ({ currentSlide: position })],
      [['onPageScroll'], ({ position, offset }) => ({ nextSlide: position, offset })],
      [['onPageScrollStateChanged'], ({ pageScrollState }) => ({ state: pageScrollState })],
    ),
  },
  'dv-swiper-slide': {
    name: 'ViewPagerItem',
    defaultNativeStyle: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  },
}

export function registerNativeElements() {
  for (const [tag, component] of Object.entries(elements)) registerElement(tag, { component })
}

/**
 * Compares own keys, so an inherited name such as `constructor` is no native tag; case counts too.
 */
export const isNativeTag = (tagName: string) => Object.keys(elements).includes(tagName)
