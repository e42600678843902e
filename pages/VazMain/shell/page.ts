/** The path of this bundle's one page. */
export const PAGE_PATH = '/pages/vaz/main/index'

/** The page stack, as the library looks for the current page. */
export const getCurrentPages = () => [{ route: PAGE_PATH }]
