import { h, type Component } from 'vue'
import { Page } from '@/compat'
import { createDravoRouter } from '@/renderer'
import type { Bundle } from './bundle'

/** A bundle has one page; all others are opened by the host. */
export function createPageRouter(page: Component, { hasFrame, pageConfig, route }: Bundle) {
  const content = { ...page, page: true }
  const framed = { render: () => h(Page, pageConfig.globalStyle, { page: () => h(content) }) }
  return createDravoRouter({
    routes: [
      {
        path: '/',
        alias: `/${route.pagePath}`,
        component: hasFrame ? framed : content,
        meta: { maxWidth: 0, windowTop: 0, ...route },
      },
    ],
  })
}
