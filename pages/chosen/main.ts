/*
 * Starts the page from its bundle, with the feedback widget registered by tag name.
 */
import { startPage } from '@/ui/start-page'
import CGlobalFeedback from '@/ui/widgets/c-global-feedback.vue'
import { bundle } from './bundle'
import Chosen from './chosen.vue'

startPage({ ...bundle, page: Chosen, components: { 'c-global-feedback': CGlobalFeedback } })
