import type { Component } from 'vue'
import { createDravoRouter } from '@/renderer'
import type { Bundle } from './bundle'
import FramedPage from './framed-page.vue'

/** A bundle has one page; all others are opened by the host. */
export function createPageRouter(page: Component, { hasFrame, route }: Bundle) {
  const content = { ...page, page: true }
  const framed = { ...FramedPage, components: { 'page-content': content } }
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
