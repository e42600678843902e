/** The one page of this bundle. */
const PATH = '/pages/vaz/main/index'

/** What the library asks of a router and of the page stack. */
export const pageMembers = { getPath: () => PATH }

export const getCurrentPages = () => [{ route: PATH.slice(1) }]
