/*
 * Starts the gallery by passing one settings object to `startPage`. The settings name the
 * navigation bar and the feedback overlay by strings, and `components` maps these same strings to
 * the imported components, so both places must change together.
 */
import { startPage } from '@/ui/start-page'
import CGlobalFeedback from '@/ui/widgets/c-global-feedback.vue'
import { NOTICES } from '@/vrn-api/base/bundle'
import GalleryHead from './gallery-head.vue'
import GalleryPage from './gallery-page.vue'

startPage({
  appName: 'gallery',
  statusBar: { disabled: true },
  route: { id: 1, name: 'pages-gallery-index', pagePath: 'pages/gallery/index' },
  pageConfig: {
    globalStyle: { linearGradient: 'linear-gradient(0deg, #f7f7f7 50%, #f7f7f7 100%)' },
    pullDown: { backgroundColor: 'transparent', titleColor: 'rgba(0, 0, 0, 0.65)', img: 'blue' },
    navBar: { useCustomComponent: 'gallery-head' },
  },
  hasFrame: true,
  overlays: [...NOTICES, 'c-global-feedback'],
  components: { 'gallery-head': GalleryHead, 'c-global-feedback': CGlobalFeedback },
  page: GalleryPage,
})
