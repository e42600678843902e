/** What draws placement records, by tag: the late components of a page that may be given any. */
export const PLACED = {
  'c-common-live-chosen': () => import('./content/live/c-common-live-chosen.vue'),
  'c-fof-fund-card-column': () => import('./fund/recommended/c-fof-fund-card-column.vue'),
  'c-hot-chance-list': () => import('./market/hot-chance/c-hot-chance-list.vue'),
  'c-hot-chance-single': () => import('./market/hot-chance/c-hot-chance-single.vue'),
  'c-line-chart': () => import('./fund/line-chart/c-line-chart.vue'),
  'c-new-fund-card-1': () => import('./fund/new-fund/c-new-fund-card-1.vue'),
  'c-newuser-recommand-product': () => import('./fund/new-user/c-newuser-recommand-product.vue'),
  'c-slm-return-up-column': () => import('./fund/comparison/c-slm-return-up-column.vue'),
  'c-stock-index-list': () => import('./market/index-list/c-stock-index-list.vue'),
  'c-tab-big-data-industry': () => import('./market/industry-ranking/c-tab-big-data-industry.vue'),
  'column-container': () => import('@/columns/column-container.vue'),
  'p-discussion-chosen': () => import('./content/opinions/p-discussion-chosen.vue'),
  'p-newuser-earnings-calendar': () => import('./content/calendar/p-newuser-earnings-calendar.vue'),
  'p-newuser-earnings-calendar-simple': () =>
    import('./content/calendar/p-newuser-earnings-calendar-simple.vue'),
  'p-related-column': () => import('./content/discussions/p-related-column.vue'),
  'window-container': () => import('./windows/window-container.vue'),
}
