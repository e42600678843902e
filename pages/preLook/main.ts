import { startPage } from '@/ui/start-page'
import { bundle } from './bundle'
import PreLook from './pre-look.vue'

startPage({
  ...bundle,
  page: PreLook,
  // The page and the column container name these by tag.
  lateComponents: {
    'c-new-fund-card-1': () => import('@/components/fund/new-fund/c-new-fund-card-1.vue'),
    'c-slm-return-up-column': () =>
      import('@/components/fund/comparison/c-slm-return-up-column.vue'),
    'board-index': () => import('@/components/market/board/board-index.vue'),
    'c-nuvik-embed-bar': () => import('@/components/assistant/c-nuvik-embed-bar.vue'),
    'c-common-live-chosen': () => import('@/components/content/live/c-common-live-chosen.vue'),
    'p-newuser-earnings-calendar': () =>
      import('@/components/content/calendar/p-newuser-earnings-calendar.vue'),
    'p-newuser-earnings-calendar-simple': () =>
      import('@/components/content/calendar/p-newuser-earnings-calendar-simple.vue'),
    'c-stock-index-list': () => import('@/components/market/index-list/c-stock-index-list.vue'),
    'column-container': () => import('@/columns/column-container.vue'),
    'window-container': () => import('@/components/windows/window-container.vue'),
  },
})
