/*
 * Starts the toolbox by adding its page component to the settings in `bundle`.
 */
import { startPage } from '@/ui/start-page'
import { bundle } from './bundle'
import Vaz from './vaz.vue'

startPage({ ...bundle, page: Vaz })
