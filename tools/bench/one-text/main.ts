// The least that a page can be: the others are measured against it.
import { h } from 'vue'
import { startPage } from '@/ui/start-page'
import { sampleBundle } from '../../checks/fixtures/sample-bundle'

startPage({ ...sampleBundle, page: { render: () => h('p', 'Varnelo') } })
