import { ref } from 'vue'
import { getPageParam } from './page-param'

/** How often the page has begun anew since it was started. What an earlier life has asked is void. */
export const pageLife = ref(0)

/**
 * A parameter that says how the page is to open: with which tab, which rows marked or which window.
 * That counts once, not when the page begins anew.
 */
export const getOpeningParam = (name: string) => (pageLife.value ? '' : getPageParam(name))
