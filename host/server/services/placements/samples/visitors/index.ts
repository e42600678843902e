import type { Sample } from '../../sample'
import { LISTS } from './lists'
import { MAIN_CARD } from './main-card'
import { PAGE } from './page'
import { WINDOW } from './window'

/** What people without a login see on their home page. */
export const VISITORS: Sample[] = [...PAGE, ...MAIN_CARD, ...LISTS, ...WINDOW]
