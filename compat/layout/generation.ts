// What the page frame does differently on each generation of the framework. A bundle of the previous
// one gets `generation.previous.ts` in place of this file.
import type { Component, ComponentOptions } from 'vue'
import type { PageConfig } from '../globals'

export interface Generation {
  /** More options of the app's root and of the page, and the components that lie over them. */
  app: { mixins: ComponentOptions[]; overlays: Component[] }
  page: { mixins: ComponentOptions[]; overlays: Component[] }
  /** The gradients of the body: at first, and once the page has sent one. Plain white without. */
  background: {
    first(own?: string): string | undefined
    changed(own?: string, sent?: string): string | undefined
  }
  refresh: {
    look(config: PageConfig): PageConfig['pullDown']
    icon: string | Component
    /** In ms after a refresh: until the header is closed, and until the next slogan. */
    durations(showsTime?: boolean): { close: number; slogan: number }
    vibrates(): boolean
  }
}

export const generation: Generation = {
  app: { mixins: [], overlays: [] },
  page: { mixins: [], overlays: [] },
  background: { first: (own) => own, changed: (own, sent) => sent || own },
  refresh: {
    look: ({ pullDown }) => pullDown,
    icon: 'img',
    // With the update time to read everything takes longer.
    durations: (showsTime) =>
      showsTime ? { close: 700, slogan: 800 } : { close: 500, slogan: 600 },
    vibrates: () => true,
  },
}
